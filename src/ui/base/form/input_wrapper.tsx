/*
 * Draws the frame around an input and keeps the state that the two share. `InputWrapper` hands its
 * input a ref, a focus setter and its flags through context; the input reports focus back, and the
 * frame derives one visual state from that, its props and whether the pointer can hover. That
 * state picks the borders, fills and the caller's extra classes and styles. Presses on the frame's
 * bare parts go to the input through `useClickToFocusInput`.
 */
import * as stylex from "@stylexjs/stylex";
import {
  type ComponentProps,
  createContext,
  type MouseEvent,
  type ReactNode,
  type RefObject,
  use,
  useMemo,
  useRef,
  useState,
} from "react";
import { checkExists } from "#base/preconditions.ts";
import { useIsKeyboardAccessMode } from "../a11y/access_mode_state.ts";
import { useCanHover } from "../a11y/pointer_input_state.ts";
import { useKitFlags } from "../provider/kit_flags.tsx";
import { useKitSettings } from "../provider/kit_settings.ts";
import { joinClassNames, mergeStyleProps, type StyleList, type StyleProps } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import { fontSize, lineHeight } from "../tokens/font.stylex.ts";
import { duration } from "../tokens/motion.stylex.ts";
import { radius, space, unit } from "../tokens/shape.stylex.ts";

const styles = stylex.create({
  frame: {
    display: "flex",
    alignItems: "center",
    width: "100%",
    minWidth: 0,
    borderStyle: "solid",
    borderWidth: 1,
    borderColor: color.borderControl,
    outlineStyle: "none",
    backgroundColor: color.control,
    color: color.content,
    textAlign: "start",
    cursor: "text",
    transitionProperty: "background-color, border-color",
    transitionDuration: duration.fast,
  },
  filled: { backgroundColor: color.neutralSubtle },
  quiet: { borderColor: "transparent", backgroundColor: "transparent" },
  focusRing: { outlineColor: color.focusRing, outlineOffset: -1, outlineStyle: "solid", outlineWidth: 2 },
});

/**
 * These lie over `frame`, so a state names only what it changes: "resting" is empty and keeps the
 * frame's own border and fill.
 */
const states = stylex.create({
  resting: {},
  hoverable: { borderColor: { default: color.borderControl, ":hover": color.borderControlHover } },
  active: { borderColor: color.borderControlFocus },
  error: { borderColor: color.borderControlCritical },
  disabled: {
    borderColor: color.borderControlDisabled,
    backgroundColor: color.controlDisabled,
    color: color.contentDisabled,
    cursor: "not-allowed",
  },
});

export const inputSizeStyles = stylex.create({
  medium: {
    height: `calc(${unit.u} * 5)`,
    paddingInline: space.u1_5,
    fontSize: fontSize.medium,
    lineHeight: lineHeight.medium,
  },
  large: {
    height: `calc(${unit.u} * 6)`,
    paddingInline: space.u2,
    fontSize: fontSize.large,
    lineHeight: lineHeight.large,
  },
});

const corners = stylex.create({
  sharpest: { borderRadius: radius.elementSharpest },
  sharp: { borderRadius: radius.elementSharp },
  standard: { borderRadius: radius.elementStandard },
  soft: { borderRadius: radius.elementSoft },
  softest: { borderRadius: radius.elementSoftest },
  round: { borderRadius: radius.elementRound },
});

export type InputSize = keyof typeof inputSizeStyles;

/** A frame is in one at a time. "hoverable" is at rest where the pointer can hover. */
export type InputFrameState = keyof typeof states;

export interface InputFrameProps extends StyleProps {
  size?: InputSize;
  borderRadius?: keyof typeof corners;
  /** Has neither border nor fill, unless it is in error. */
  quiet?: boolean;
  error?: boolean;
  disabled?: boolean;
  /** Enter takes the focus out of the input, which commits it. */
  blurOnEnter?: boolean;
  /** Added while the frame is in that state, as are `stateStyles`. */
  stateClassNames?: Partial<Record<InputFrameState, string>>;
  stateStyles?: Partial<Record<InputFrameState, StyleList>>;
  /** Draws the frame from its finished attributes, in place of the plain element. */
  renderFrame?: (
    attributes: ComponentProps<"div">,
    look: { state: InputFrameState; hasFocusRing: boolean },
  ) => ReactNode;
}

interface InputWrapperValue extends Pick<InputFrameProps, "error" | "disabled" | "blurOnEnter"> {
  /**
   * Attached by the input and read by the frame, which focuses it on a press.
   */
  inputRef: RefObject<HTMLInputElement | null>;
  setFocused(isFocused: boolean): void;
  focusWrapper(): void;
}

const InputWrapperContext = createContext<InputWrapperValue | undefined>(undefined);

/**
 * The context has no default value, so a use outside an `InputWrapper` fails this check with a
 * message that names the cause.
 */
export function useInputWrapperContext(): InputWrapperValue {
  return checkExists(use(InputWrapperContext), "useInputWrapperContext must be used within a InputWrapper");
}

/** Makes a press anywhere in a frame focus its input, except on what has a use of its own for the press. */
export function useClickToFocusInput() {
  const inputRef = useRef<HTMLInputElement>(null);
  function onPress(event: MouseEvent): void {
    const { target, currentTarget: frame } = event;
    // React also delivers the presses in layers that were opened from within.
    if (!(target instanceof Element) || !frame.contains(target)) return;
    // Finds the nearest interactive element from the pressed one outwards. This can be the frame
    // itself, which has a tabindex when `blurOnEnter` is set, or something outside the frame.
    const control = target.closest("a, button, input, textarea, [tabindex]");
    // Only a control strictly within the frame keeps its press, such as a clear button or the
    // input. If the search ended at the frame, beyond it or at null, the press counts as one on
    // bare space and goes on to focus the input.
    if (control !== frame && frame.contains(control)) return;
    event.stopPropagation();
    event.preventDefault();
    inputRef.current?.focus();
  }
  return { inputRef, onPress };
}

/**
 * Picks the first state that applies, so the order is the priority. With `error` set, a focused
 * input is "active" and turns to "error" once it loses the focus; with `disabled` as well it is
 * "disabled" throughout. A quiet frame never becomes "hoverable".
 */
function visualStateOf(
  { disabled, error, quiet }: InputFrameProps,
  isFocused: boolean,
  canHover: boolean,
): InputFrameState {
  if (disabled) return "disabled";
  if (isFocused) return "active";
  if (error) return "error";
  return canHover && !quiet ? "hoverable" : "resting";
}

/** The frame around an `InputElement` and its decorations. */
export function InputWrapper(props: InputFrameProps & { children: ReactNode }) {
  // The default corners depend on the size: "large" gets "soft" and "medium" gets "standard",
  // unless the caller names a radius.
  const {
    size = "medium",
    borderRadius = size === "large" ? "soft" : "standard",
    error,
    disabled,
    blurOnEnter,
  } = props;
  const frame = useRef<HTMLDivElement>(null);
  const { inputRef, onPress } = useClickToFocusInput();
  // The input sets this through the context, from its focus and blur handlers.
  const [isFocused, setFocused] = useState(false);
  // An input that is disabled loses the focus without a word.
  if (disabled && isFocused) setFocused(false);

  // Memoized so that a render of the frame alone, as when its focus changes, doesn't render every
  // reader of the context. `frame` and `setFocused` keep their identity, so they aren't among the
  // dependencies.
  const context = useMemo(
    () => ({
      inputRef,
      setFocused,
      // Works only with `blurOnEnter`, which gives the frame its tabindex of -1; a plain `div`
      // can't take the focus. The -1 also keeps the frame out of the Tab order.
      focusWrapper: () => frame.current?.focus(),
      error,
      disabled,
      blurOnEnter,
    }),
    [inputRef, error, disabled, blurOnEnter],
  );

  const state = visualStateOf(props, isFocused, useCanHover());
  const { highContrastControls } = useKitFlags();
  const isFilled = useKitSettings().enableHighColorContrast || highContrastControls;
  // The ring is for keyboard users. In other modes a focused frame shows only the border colour of
  // "active".
  const hasFocusRing = useIsKeyboardAccessMode() && isFocused;

  // The order of the styles matters, since in StyleX the later one wins. `filled` applies only at
  // rest or on hover and goes before `states`; `quiet` goes after, so it hides even the "active"
  // border but gives way to an error. The caller's `styles` come near the end, and those for the
  // current state last.
  const attributes: ComponentProps<"div"> = {
    ref: frame,
    tabIndex: blurOnEnter ? -1 : undefined,
    onMouseUp: onPress,
    ...mergeStyleProps(
      { className: joinClassNames(props.className, props.stateClassNames?.[state]), style: props.style },
      styles.frame,
      inputSizeStyles[size],
      corners[borderRadius],
      isFilled && (state === "resting" || state === "hoverable") && styles.filled,
      states[state],
      props.quiet && !error && styles.quiet,
      hasFocusRing && styles.focusRing,
      props.styles,
      props.stateStyles?.[state],
    ),
    children: <InputWrapperContext value={context}>{props.children}</InputWrapperContext>,
  };
  // `attributes` holds the children inside their context provider, as well as the ref and the
  // press handler, so `renderFrame` has to apply all of them.
  return props.renderFrame ? props.renderFrame(attributes, { state, hasFocusRing }) : <div {...attributes} />;
}
