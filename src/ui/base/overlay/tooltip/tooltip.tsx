import * as stylex from "@stylexjs/stylex";
import type { MouseEvent, ReactNode } from "react";
import { useAnnouncer } from "#ui/base/a11y/announcer/announcer_hooks.ts";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import { getTooltipText } from "./tooltip_content.tsx";
import { type TooltipLookProps, TooltipPopup } from "./tooltip_popup.tsx";
import { type TooltipBehaviorProps, type TooltipTriggerProps, useTooltipState } from "./use_tooltip_state.ts";

const styles = stylex.create({
  fill: { width: "100%", height: "100%" },
});

export interface TooltipProps extends TooltipLookProps, TooltipBehaviorProps {
  /** Makes the wrapper of plain children as large as its parent. */
  fillParent?: boolean;
  /** Plain children get the tooltip on hover only; a function can wire up focus and a description too. */
  children: ReactNode | ((trigger: TooltipTriggerProps) => ReactNode);
}

/** A short text next to any target. Buttons and pressables have their own: see `tooltipLabel`. */
export function Tooltip({ children, fillParent, ...props }: TooltipProps) {
  const { isOpen, trigger } = useTooltipState(props);
  const { onMouseEnter, onMouseLeave, onMouseDown } = trigger;
  return (
    <TooltipPopup {...props} open={isOpen}>
      {typeof children === "function" ? (
        <>
          {children(trigger)}
          <LiveRegion ariaHidden id={trigger.tooltipId}>
            {getTooltipText(props)}
          </LiveRegion>
        </>
      ) : (
        <div {...{ onMouseEnter, onMouseLeave, onMouseDown }} {...stylex.props(fillParent && styles.fill)}>
          {children}
        </div>
      )}
    </TooltipPopup>
  );
}

export interface ToggletipProps extends TooltipLookProps, Pick<TooltipBehaviorProps, "disabled"> {
  children: (trigger: { onClick(event: MouseEvent<HTMLElement>): void; onBlur(): void }) => ReactNode;
}

/** The same bubble, opened by a click and read out. */
export function Toggletip({ children, ...props }: ToggletipProps) {
  const { isOpen, open, close } = useTooltipState(props);
  const announcer = useAnnouncer();

  function onClick({ currentTarget }: MouseEvent<HTMLElement>): void {
    if (props.disabled) return;
    // Only a target that has the focus can lose it, which is what closes the bubble.
    currentTarget.focus({ preventScroll: true });
    open();
    announcer.announce(getTooltipText(props));
  }

  return (
    <TooltipPopup {...props} mode="toggletip" open={isOpen}>
      {children({ onClick, onBlur: close })}
    </TooltipPopup>
  );
}
