import { type ComponentType, type SyntheticEvent, useState } from "react";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import { getTooltipText, type TooltipShortcut } from "#ui/base/overlay/tooltip/tooltip_content.tsx";
import type { TooltipPlacement } from "#ui/base/overlay/tooltip/tooltip_placement.ts";
import { TooltipPopup } from "#ui/base/overlay/tooltip/tooltip_popup.tsx";
import { useTooltipState } from "#ui/base/overlay/tooltip/use_tooltip_state.ts";
import type { PressProps } from "./pressable_props.ts";

export interface PressableTooltipProps {
  /** Also names a control that has no text. */
  tooltipLabel?: string;
  tooltipDescription?: string;
  tooltipDisabled?: boolean;
  tooltipPlacement?: TooltipPlacement;
  tooltipLineClamp?: number;
  tooltipShortcut?: TooltipShortcut;
  tooltipCloseOnMouseDown?: boolean;
}

type TargetAriaProps = Pick<PressProps, "children" | "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy">;
type TargetProps = TargetAriaProps &
  Pick<PressProps, "expandable" | "pressed" | "active"> &
  Pick<PressProps, "onMouseEnter" | "onMouseLeave" | "onMouseDown" | "onFocus" | "onBlur">;

/** A tooltip names a target that has no name, and describes one whose name says something else. */
export function getTooltipAriaProps(
  target: TargetAriaProps,
  tooltip: { label: string; description?: string; tooltipId: string },
): TargetAriaProps {
  const { children, ariaLabel } = target;
  if (typeof children !== "string" && !ariaLabel && !target.ariaLabelledBy)
    return { ariaLabel: getTooltipText(tooltip) };
  const isSaidAlready = children === tooltip.label || ariaLabel === tooltip.label;
  return isSaidAlready || target.ariaDescribedBy ? {} : { ariaDescribedBy: tooltip.tooltipId };
}

/**
 * Gives a control the tooltip properties. The tooltip stands beside the control rather than around it, so
 * the control keeps its element, and with it the focus, when a label comes or goes.
 */
/*#__NO_SIDE_EFFECTS__*/
export function withPressableTooltip<Props extends TargetProps>(Control: ComponentType<Props>) {
  return function PressableWithTooltip(props: Props & PressableTooltipProps) {
    const { tooltipLabel: label, tooltipDescription: description } = props;
    // It would cover what the control has opened, and take the Escape that is meant for that.
    const isExpanded = props.expandable && (props.pressed ?? props.active);
    const { isOpen, trigger } = useTooltipState({
      disabled: props.tooltipDisabled || isExpanded || !label,
      closeOnMouseDown: props.tooltipCloseOnMouseDown,
    });
    // Unknown until the control is first hovered or focused, and so far there is no popup to pay for.
    const [anchor, setAnchor] = useState<HTMLElement>();
    if (!label) return <Control {...props} />;

    const chain =
      <Event extends SyntheticEvent<HTMLElement>>(own?: (event: Event) => void, tooltips?: () => void) =>
      (event: Event) => {
        own?.(event);
        setAnchor(event.currentTarget);
        tooltips?.();
      };
    const aria = getTooltipAriaProps(props, { label, description, tooltipId: trigger.tooltipId });
    return (
      <>
        <Control
          {...props}
          {...aria}
          onMouseEnter={chain(props.onMouseEnter, trigger.onMouseEnter)}
          onMouseLeave={chain(props.onMouseLeave, trigger.onMouseLeave)}
          onMouseDown={chain(props.onMouseDown, trigger.onMouseDown)}
          onFocus={chain(props.onFocus, trigger.onFocus)}
          onBlur={chain(props.onBlur, trigger.onBlur)}
        />
        {aria.ariaDescribedBy && (
          <LiveRegion ariaHidden id={trigger.tooltipId}>
            {getTooltipText({ label, description })}
          </LiveRegion>
        )}
        {anchor && (
          <TooltipPopup
            open={isOpen}
            anchor={anchor}
            label={label}
            description={description}
            shortcut={props.tooltipShortcut}
            placement={props.tooltipPlacement}
            lineClamp={props.tooltipLineClamp}
          />
        )}
      </>
    );
  };
}
