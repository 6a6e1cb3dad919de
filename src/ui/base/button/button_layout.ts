import type { ReactNode } from "react";
import type { Icon, IconSize } from "../icons/create_icon.tsx";

export type ButtonVariant =
  | "basic"
  | "primary"
  | "secondary"
  | "tertiary"
  | "contrast"
  | "critical"
  | "linkButton"
  | "subtleLinkButton"
  | "primaryNeutral"
  | "secondaryNeutral"
  | "tertiaryNeutral";

export type ButtonSize = "tiny" | "xsmall" | "small" | "medium" | "large" | "xlarge";
export type ButtonShape = "regular" | "circle";
export type ElevationLevel = "none" | "resting" | "raised";

export interface ButtonLayoutProps {
  /** "basic" has no look at all; the neutral variants are for pictures and dark surfaces. By default "secondary". */
  variant?: ButtonVariant;
  /** By default "medium", or for a lone icon whatever suits its size. */
  size?: ButtonSize | "default";
  shape?: ButtonShape;
  icon?: Icon;
  iconPosition?: "start" | "end" | "top";
  iconSize?: IconSize;
  alignment?: "start" | "center" | "end";
  /** Takes the full width. */
  stretch?: boolean;
  displayMode?: "inline" | "block";
  elevation?: ElevationLevel;
  raised?: boolean;
  /** Makes the area that takes presses at least 44 pixels square. */
  expandTouchTarget?: boolean;
  children?: ReactNode;
}

export type ButtonLayout = ReturnType<typeof resolveButtonLayout>;

/** Settles every default that decides a button's shape. */
export function resolveButtonLayout(props: ButtonLayoutProps) {
  const { variant = "secondary", iconPosition = "start", icon } = props;
  const hasLabel = props.children != null && props.children !== false && props.children !== "";
  const isCircle = props.shape === "circle";
  const stretch = !!props.stretch && !isCircle;
  const isIconOnly = icon !== undefined && !hasLabel && !stretch && variant !== "subtleLinkButton";
  const size = resolveButtonSize(props, hasLabel);
  return {
    variant,
    size,
    isCircle,
    stretch,
    hasLabel,
    isIconOnly,
    iconPosition: icon && iconPosition,
    iconSize: props.iconSize ?? (size === "xlarge" ? "large" : "medium"),
    alignment: isIconOnly ? "center" : (props.alignment ?? "center"),
    elevation: props.elevation ?? (props.raised ? "raised" : defaultElevation(variant)),
    isBlock: props.displayMode === "block",
    expandTouchTarget: !!props.expandTouchTarget,
  };
}

function resolveButtonSize(
  { variant, size = "default", iconSize }: ButtonLayoutProps,
  hasLabel: boolean,
): ButtonSize | undefined {
  if (variant === "subtleLinkButton") return undefined;
  if (size !== "default") return size;
  if (variant === "basic") return undefined;
  if (hasLabel || iconSize === undefined) return "medium";
  return iconSize === "large" ? "xlarge" : iconSize;
}

function defaultElevation(variant: ButtonVariant): ElevationLevel {
  return ["primary", "critical", "contrast", "primaryNeutral"].includes(variant) ? "resting" : "none";
}
