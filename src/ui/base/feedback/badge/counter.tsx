/*
 * Renders a count over its maximum as text hidden from assistive technology, beside a live region
 * that carries the same facts in words. `CharsRemaining` builds those words from the translated
 * template and hands everything else to `Counter`.
 */
import * as stylex from "@stylexjs/stylex";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { useAnnounceOnChange } from "#ui/base/a11y/announcer/announcer_hooks.ts";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text, type TextProps } from "#ui/base/typography/text.tsx";

const ANNOUNCE_DEBOUNCE_MS = 200;

const Messages = defineMessages({
  charactersUsed: ["n89B7A", "{0, number} out of {1, number} characters used"],
});

/**
 * Digits of equal width keep the text from shifting as the count changes.
 */
const styles = stylex.create({
  counter: { position: "relative", fontVariantNumeric: "tabular-nums", whiteSpace: "nowrap" },
});

const paddings = stylex.create({
  default: { padding: space.u1 },
  none: {},
  vertical: { paddingBlock: space.u1 },
  horizontal: { paddingInline: space.u1 },
});

export interface CounterProps extends Pick<TextProps, "id" | "size"> {
  count: number;
  max: number;
  counterLayout?: keyof typeof paddings;
}

/** Shows "12/40", and says `message` in its place whenever the count comes to rest. */
export function Counter({
  count,
  max,
  message,
  counterLayout = "default",
  id,
  size = "small",
}: CounterProps & { message: string }) {
  // Strictly greater: 40 of 40 still looks subtle, while 41 of 40 turns critical and is announced
  // with high priority.
  const isOver = count > max;
  useAnnounceOnChange(message, count, {
    priority: isOver ? "high" : "medium",
    debounce: ANNOUNCE_DEBOUNCE_MS,
  });
  return (
    <Text
      id={id}
      size={size}
      alignment="end"
      tone={isOver ? "critical" : "subtlest"}
      styles={[styles.counter, paddings[counterLayout]]}
    >
      <LiveRegion tagName="span">{message}</LiveRegion>
      <span aria-hidden>
        {count}/{max}
      </span>
    </Text>
  );
}

/**
 * The message gives the characters used, not those left: a count of 12 and a maximum of 40 read
 * "12 out of 40 characters used".
 */
export function CharsRemaining(props: CounterProps) {
  return <Counter {...props} message={Messages.charactersUsed(props.count, props.max)} />;
}
