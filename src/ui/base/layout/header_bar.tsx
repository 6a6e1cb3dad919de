/*
 * Renders a title and description between a start and an end slot, in a three-column grid. A
 * surrounding surface can supply an alignment and an end slot through a context, and the bar's own
 * properties take precedence over these.
 */
import * as stylex from "@stylexjs/stylex";
import { createContext, isValidElement, type ReactNode, use, useMemo } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button, type ButtonProps } from "../button/button.tsx";
import { CloseIcon } from "../icons/icons.ts";
import { space } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";
import { Title } from "../typography/title.tsx";
import { Box, type BoxProps } from "./box/box.tsx";

const Messages = defineMessages({
  close: ["i1CppA", "Close"],
});

/**
 * Both slots are rendered even without content, so that the text stays in the middle grid column.
 * `:empty` then removes the slot's minimum height, and an unused slot does not make the bar
 * taller.
 */
const styles = stylex.create({
  row: { display: "grid" },
  text: {
    display: "flex",
    flexDirection: "column",
    justifyContent: "center",
    minHeight: 32,
    paddingBlock: space.u0_25,
    paddingInline: space.u1,
  },
  slot: { display: "flex", alignItems: "center", gap: space.u0_5, minHeight: { default: 40, ":empty": 0 } },
  start: { justifySelf: "start" },
  end: { alignSelf: "start", justifySelf: "end", paddingInlineStart: space.u0_5 },
});

/**
 * Equal `1fr` tracks on both sides keep a centred title in the middle of the bar even when only
 * one slot has buttons. With "start", the slots take just their own width and the text gets the
 * rest.
 */
const alignments = stylex.create({
  start: { gridTemplateColumns: "auto minmax(0, 1fr) auto" },
  center: { gridTemplateColumns: "1fr minmax(0, auto) 1fr", textAlign: "center" },
});

export interface HeaderBarProps extends Pick<BoxProps, "padding" | "paddingX" | "paddingY"> {
  title?: ReactNode;
  titleId?: string;
  description?: ReactNode;
  descriptionId?: string;
  alignment?: keyof typeof alignments;
  start?: ReactNode;
  /** "none" leaves out the default. */
  end?: ReactNode;
}

type Defaults = Pick<HeaderBarProps, "alignment" | "end">;

const DefaultsContext = createContext<Defaults>({});

/** Lets a surface give the header bar that its content brings a close button and an alignment. */
export function HeaderBarDefaults({ alignment, end, children }: Defaults & { children?: ReactNode }) {
  // Memoised so that the bars reading the context do not render again each time the surface does.
  // An inner provider replaces the outer one entirely: a default it leaves out is not inherited.
  const defaults = useMemo(() => ({ alignment, end }), [alignment, end]);
  return <DefaultsContext value={defaults}>{children}</DefaultsContext>;
}

/** A title between two slots for buttons. */
export function HeaderBar({
  title,
  titleId,
  description,
  descriptionId,
  start,
  padding = "1u",
  ...props
}: HeaderBarProps) {
  const defaults = use(DefaultsContext);
  const alignment = props.alignment ?? defaults.alignment ?? "start";
  // Null and `undefined` both fall back to the surface's default, so a caller has to pass "none"
  // to get an empty slot.
  const end = props.end === "none" ? undefined : (props.end ?? defaults.end);
  // The padding remains even when there is nothing to show; only the row inside is left out.
  // Elements passed as title or description keep their own typography and are merely wrapped to
  // carry the id.
  return (
    <Box padding={padding} paddingX={props.paddingX} paddingY={props.paddingY}>
      {(title || description || start || end) && (
        <div {...stylex.props(styles.row, alignments[alignment])}>
          <div {...stylex.props(styles.slot, styles.start)}>{start}</div>
          <div {...stylex.props(styles.text)}>
            {isValidElement(title) ? (
              <div id={titleId}>{title}</div>
            ) : (
              <Title id={titleId} alignment={alignment} size="xsmall" lineClamp={1}>
                {title}
              </Title>
            )}
            {isValidElement(description) ? (
              <div id={descriptionId}>{description}</div>
            ) : (
              <Text id={descriptionId} alignment={alignment} size="small" tone="subtlest">
                {description}
              </Text>
            )}
          </div>
          <div {...stylex.props(styles.slot, styles.end)}>{end}</div>
        </div>
      )}
    </Box>
  );
}

/**
 * The label is read at render time, not when the module loads. The spread comes last, so callers
 * can replace the variant and the icon.
 */
export function HeaderCloseButton({ ariaLabel = Messages.close(), ...props }: ButtonProps) {
  return <Button variant="tertiary" icon={CloseIcon} ariaLabel={ariaLabel} {...props} />;
}
