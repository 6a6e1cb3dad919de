/*
 * Draws a one-line field as a frame around an input, with an optional decoration on each side. The
 * text is held by the caller when it gives `value` and by the component otherwise; typing and the
 * controls both go through the same `change`. Whatever sits within the frame can reach the text
 * and the controls through two contexts, kept apart so that a reader of the controls alone is not
 * rendered again for each new text.
 */
import * as stylex from "@stylexjs/stylex";
import { useMemo, useRef, useState } from "react";
import { mergeRefs } from "../hooks/merge_refs.ts";
import { useControllableState } from "../hooks/use_controllable_state.ts";
import { useStableCallback } from "../hooks/use_stable_callback.ts";
import { flattenChildren } from "../layout/flatten_children.ts";
import { renderSlot, type Slot } from "../layout/slot.ts";
import type { StyleList } from "../styles/style_list.ts";
import { space } from "../tokens/shape.stylex.ts";
import { type InputControls, InputControlsContext, InputValueContext } from "./input_controls.ts";
import { InputElement, type InputElementProps } from "./input_element.tsx";
import { type InputFrameProps, type InputSize, InputWrapper } from "./input_wrapper.tsx";

/**
 * `medium` and `large` only set `--slotGap`, which `start` and `end` read for the margin that
 * faces the text, so a slot needs both a side and a size.
 */
const slots = stylex.create({
  slot: {
    "--iconInset": space.u0_25,
    display: "flex",
    flexShrink: 0,
    alignItems: "center",
    alignSelf: "stretch",
    justifyContent: "center",
    gap: space.u0_5,
    minWidth: 32,
  },
  // Into the frame's padding, so that a button is as far from the side as from the top.
  start: { marginInlineStart: -9, marginInlineEnd: "var(--slotGap)" },
  end: { marginInlineStart: "var(--slotGap)", marginInlineEnd: -9 },
  medium: { "--slotGap": space.u0_5 },
  large: { "--slotGap": space.u1 },
});

/** `className`, `style` and `styles` go to the frame. */
export interface TextInputProps extends InputFrameProps, Omit<InputElementProps, "render"> {
  /** The first text of an input that holds its own. */
  defaultValue?: string;
  start?: Slot;
  end?: Slot;
  inputClassName?: string;
  inputStyles?: StyleList;
  renderInput?: InputElementProps["render"];
}

/** One line of text, with room for decorations on both sides. */
export function TextInput({ start, end, ...ownProps }: TextInputProps) {
  const [override, setOverride] = useState<Pick<TextInputProps, "type" | "disabled">>();
  const props = { ...ownProps, ...override };
  const { size = "medium" } = props;

  const input = useRef<HTMLInputElement>(null);
  // `onChange` is left out here because `change` reports to the caller itself, with the event;
  // passing it too would report each text twice. The empty default keeps the element's value
  // defined when the caller gives neither value nor default.
  const [value = "", storeValue] = useControllableState({
    value: props.value,
    defaultValue: props.defaultValue,
  });
  // Keeps one identity across renders, so that `controls` is not rebuilt, yet calls the `onChange`
  // of the latest render.
  const change = useStableCallback<Parameters<NonNullable<TextInputProps["onChange"]>>, void>(
    (text, event) => {
      // Stores nothing while the caller holds the value: the text shown then changes only when a
      // new `value` comes in.
      storeValue(text);
      props.onChange?.(text, event);
    },
  );

  const controls = useMemo<InputControls>(
    () => ({
      focus: () => input.current?.focus(),
      setValue: change,
      // `undefined` drops the record altogether, since a stored `{ type: undefined }` would still
      // hide the caller's `type` in the spread above.
      setType: (type) => setOverride(type === undefined ? undefined : { type }),
      setDisabled: (disabled) => setOverride({ disabled }),
    }),
    [change],
  );

  // Frame and input get the same props, but the input's own class, styles and cleared `style`
  // follow the spread; placed before it, they would lose to those meant for the frame.
  return (
    <InputWrapper {...props}>
      <InputControlsContext value={controls}>
        <InputValueContext value={value}>
          <DecorationSlot side="start" size={size} decoration={start} />
          <InputElement
            {...props}
            ref={mergeRefs(input, props.ref)}
            value={value}
            onChange={change}
            className={props.inputClassName}
            style={undefined}
            styles={props.inputStyles}
            render={props.renderInput}
          />
          <DecorationSlot side="end" size={size} decoration={end} />
        </InputValueContext>
      </InputControlsContext>
    </InputWrapper>
  );
}

function DecorationSlot({
  side,
  size,
  decoration,
}: {
  side: "start" | "end";
  size: InputSize;
  decoration: Slot;
}) {
  // Counting the flattened items means that an empty decoration leaves no box, and so neither its
  // 32-pixel minimum width nor its gap.
  const items = flattenChildren(renderSlot(decoration));
  return items.length > 0 && <div {...stylex.props(slots.slot, slots[side], slots[size])}>{items}</div>;
}
