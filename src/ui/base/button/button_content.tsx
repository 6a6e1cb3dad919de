/*
 * Lays out what is inside a button: icon, label, text for screen readers and the loading state.
 * The layout it receives decides the icon's place and margins and whether a label is shown. While
 * loading, the icon and the wrapped label stay in place but are dimmed and hidden from assistive
 * technology, and an overlay brings the loading label and, if asked for, a spinner.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode, Ref } from "react";
import { LiveRegion } from "../a11y/live_region.tsx";
import { AnimatedSpinnerIcon } from "../icons/animated_spinner.ts";
import type { Icon } from "../icons/create_icon.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import { duration } from "../tokens/motion.stylex.ts";
import { space } from "../tokens/shape.stylex.ts";
import { textAlignmentStyles, textWrapStyles } from "../typography/text_styles.ts";
import type { ButtonLayout, ButtonSize } from "./button_layout.ts";

/** How far an icon stands from the label, and reaches into the button's padding. */
const ICON_GAPS: Record<ButtonSize, number> = {
  tiny: 4,
  xsmall: 8,
  small: 4,
  medium: 8,
  large: 8,
  xlarge: 12,
};

const styles = stylex.create({
  icon: { display: "inline-flex", flexShrink: 0 },
  stretched: { flexGrow: 1 },
  fading: { transitionProperty: "opacity", transitionDuration: duration.standard },
  overlay: {
    position: "absolute",
    inset: 0,
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
});

const iconMargins = stylex.create({
  // The two margins cancel out, so the icon adds only its own width. At `medium` it moves 8px into
  // the padding and keeps 8px from the label; at `xlarge` both are 12px.
  start: (gap: number) => ({ marginInlineStart: -gap, marginInlineEnd: gap }),
  end: (gap: number) => ({ marginInlineStart: gap, marginInlineEnd: -gap }),
  top: { marginBottom: space.u0_5 },
  unpadded: { marginInline: space.u0_25 },
});

/**
 * Opacity keeps the content's space, so the button does not change width when the spinner covers
 * it.
 */
const whileLoading = stylex.create({
  shimmer: { opacity: 0.6 },
  spinner: { opacity: 0 },
});

export interface ButtonContentProps {
  icon?: Icon;
  /** Refuses presses, but keeps the focus and its colours. */
  loading?: boolean;
  loadingIndicator?: "shimmer" | "spinner";
  spinnerIcon?: Icon;
  /** Receives the element around the label. */
  contentRef?: Ref<HTMLElement>;
  /** Places the children without an element around them. */
  rawChildren?: boolean;
  /** For screen readers alone, as the value of a combobox that shows only an icon. */
  hiddenText?: ReactNode;
  children?: ReactNode;
}

function iconMarginStyles({ hasLabel, iconPosition = "start", size }: ButtonLayout) {
  // An icon alone gets no margins, since shifting it towards the padding would take it off centre.
  if (!hasLabel) return null;
  if (iconPosition === "top") return iconMargins.top;
  // Without a size there is no gap to look up, and a small even margin on both sides is used
  // instead.
  return size ? iconMargins[iconPosition](ICON_GAPS[size]) : iconMargins.unpadded;
}

export function ButtonContent({
  layout,
  loadingLabel,
  ...props
}: ButtonContentProps & { layout: ButtonLayout; loadingLabel: string }) {
  const {
    icon: ButtonIcon,
    loading,
    loadingIndicator = "shimmer",
    spinnerIcon: Spinner = AnimatedSpinnerIcon,
  } = props;
  // The hook has to stand first in its condition: behind `loading &&` it would run in some renders
  // and not in others, which React forbids.
  const dimming = [useAnimationsEnabled() && styles.fading, loading && whileLoading[loadingIndicator]];
  // Outside loading this is undefined rather than false, so the attribute is left out altogether.
  const isHidden = loading || undefined;

  const icon = ButtonIcon && (
    <span aria-hidden={isHidden} {...stylex.props(styles.icon, iconMarginStyles(layout), dimming)}>
      <ButtonIcon size={layout.iconSize} />
    </span>
  );
  // Raw children appear even when the layout has no label, and they get neither the ref, the
  // dimming nor `aria-hidden`; whoever passes them takes care of that. A wrapped label grows to
  // fill the button only if it is stretched and not centred.
  const label = props.rawChildren
    ? props.children
    : layout.hasLabel && (
        <span
          ref={props.contentRef}
          aria-hidden={isHidden}
          {...stylex.props(
            layout.variant !== "basic" && textWrapStyles(1),
            layout.stretch &&
              layout.alignment !== "center" && [
                styles.stretched,
                textAlignmentStyles(layout.alignment, true),
              ],
            dimming,
          )}
        >
          {props.children}
        </span>
      );

  // A top icon, or one with no position given, comes before the label in the markup. The overlay
  // is also rendered for the shimmer, where it holds only the hidden loading label, and it lets
  // the pointer through to the button.
  return (
    <>
      {layout.iconPosition !== "end" && icon}
      {label}
      {layout.iconPosition === "end" && icon}
      {props.hiddenText && <LiveRegion tagName="span">{props.hiddenText}</LiveRegion>}
      {loading && (
        <span {...stylex.props(styles.overlay)}>
          {loadingIndicator === "spinner" && <Spinner size={layout.iconSize} />}
          <LiveRegion tagName="span">{loadingLabel}</LiveRegion>
        </span>
      )}
    </>
  );
}
