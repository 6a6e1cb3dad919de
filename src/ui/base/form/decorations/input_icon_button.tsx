/*
 * Presets the kit's button for use within an input, and wraps it in a badge if one is given.
 */
import { Button, type ButtonProps } from "#ui/base/button/button.tsx";
import { Badge, type BadgeProps } from "#ui/base/feedback/badge/badge.tsx";

export interface InputIconButtonProps extends Pick<ButtonProps, "icon" | "onClick" | "disabled" | "testId"> {
  label: string;
  /** For a frame with round ends. */
  round?: boolean;
  badge?: Omit<BadgeProps, "children">;
}

/** An icon button that fits inside an input's frame. */
export function InputIconButton({ label, round, badge, ...props }: InputIconButtonProps) {
  // An icon has no text, so the label serves as both accessible name and tooltip. The presets
  // follow the spread and therefore win.
  const button = (
    <Button
      {...props}
      variant="tertiary"
      shape={round ? "circle" : "regular"}
      size={round ? "xsmall" : "small"}
      ariaLabel={label}
      tooltipLabel={label}
      tooltipPlacement="top"
    />
  );
  return badge ? <Badge {...badge}>{button}</Badge> : button;
}
