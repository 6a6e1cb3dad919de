/*
 * Renders an anchor that takes its attributes, content and elevation from the hook it shares with
 * buttons. The tooltip for a cut-off label is worked out first, outside the tooltip wrapper, which
 * then hands the props on to the anchor.
 */
import type { Ref } from "react";
import type { NativeAnchorProps } from "../interaction/pressable/pressable_props.ts";
import { withPressableTooltip } from "../interaction/pressable/with_pressable_tooltip.tsx";
import { NewTabHint, relFor } from "../link/new_tab_hint.tsx";
import { ButtonElevation } from "./button_elevation.tsx";
import { type SharedButtonProps, useButton, useTruncationTooltip } from "./use_button.tsx";

export interface LinkButtonProps extends Omit<SharedButtonProps, "ariaPressed">, NativeAnchorProps {
  elementRef?: Ref<HTMLAnchorElement>;
}

const NOT_WHILE_BLOCKED = {
  rel: undefined,
  draggable: undefined,
  onDragStart: undefined,
  onDragEnd: undefined,
  onContextMenu: undefined,
};

const TooltipTriggerLinkButton = withPressableTooltip(
  ({ href, target, rel, download, ...props }: LinkButtonProps) => {
    // The link attributes are held back from useButton and set on the anchor itself, where rel
    // also depends on target.
    const { attributes, content, elevation } = useButton(props, "a");
    return (
      <ButtonElevation {...elevation}>
        <a
          {...attributes}
          href={href}
          target={target}
          rel={relFor(target, rel)}
          download={download}
          {...((props.disabled || props.loading) && NOT_WHILE_BLOCKED)}
        >
          {content}
          <NewTabHint target={target} />
        </a>
      </ButtonElevation>
    );
  },
);

/** A link that looks like a `Button`. */
export function LinkButton(props: LinkButtonProps) {
  // The hook's result must come last: it already takes account of the caller's tooltipLabel and
  // contentRef.
  return <TooltipTriggerLinkButton {...props} {...useTruncationTooltip(props)} />;
}
