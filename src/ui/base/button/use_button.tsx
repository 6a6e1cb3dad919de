/*
 * Gathers what buttons and link buttons share, leaving the tag itself to each component. One hook
 * settles the layout, joins it with the drawn state and returns attributes, content and elevation,
 * announcing the start and end of loading on the way. The other works out the tooltip for a
 * cut-off label, and its result has to be among the props before the tooltip wrapper sees them.
 */
import type { MouseEvent, Ref } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { accessModeState } from "../a11y/access_mode_state.ts";
import { useAnnounceWhen } from "../a11y/announcer/announcer_hooks.ts";
import type { InteractionState } from "../a11y/aria_attributes.ts";
import { useCanHover } from "../a11y/pointer_input_state.ts";
import { createElementHandle } from "../hooks/handles.ts";
import { mergeRefs } from "../hooks/merge_refs.ts";
import { useHandleRef } from "../hooks/use_handle_ref.ts";
import { getPressAttributes, type PressProps } from "../interaction/pressable/pressable_props.ts";
import type { PressableTooltipProps } from "../interaction/pressable/with_pressable_tooltip.tsx";
import { useKitFlags } from "../provider/kit_flags.tsx";
import { useAnimationsEnabled } from "../provider/kit_settings.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { mergeStyleProps, type StyleList } from "../styles/style_list.ts";
import { useOverflowDetection } from "../typography/use_overflow_detection.ts";
import { ButtonContent, type ButtonContentProps } from "./button_content.tsx";
import { type ButtonLayoutProps, resolveButtonLayout } from "./button_layout.ts";
import { buttonShimmerStyles, buttonVariantStyles } from "./button_styles.ts";

const ButtonMessages = defineMessages({
  loading: ["2I+oCQ", "Loading"],
  loadingFinished: ["zE3GEA", "Loading finished"],
});

/** What `Button` and `LinkButton` have in common. */
export interface SharedButtonProps
  extends PressProps,
    ButtonLayoutProps,
    ButtonContentProps,
    PressableTooltipProps {
  loadingLabel?: string;
  loadingFinishedLabel?: string;
  /** Tells assistive technology of a selection that is not drawn. */
  ariaPressed?: boolean;
  /** Draws neither `active`, `selected` nor `pressed`. */
  noSelectedState?: boolean;
  /**
   * Meant for the backing, not the button; both elevation properties have no effect when no
   * backing is drawn.
   */
  elevationClassName?: string;
  elevationStyles?: StyleList;
}

/** An open trigger looks pressed, and any other active button selected. */
function drawnStateOf({ active = false, selected, pressed, expandable = false }: InteractionState) {
  // An explicit value wins even when it is false. With only `active` set, a plain button gets
  // selected: true, and an expandable one pressed: true.
  return { selected: selected ?? (active && !expandable), pressed: pressed ?? (active && expandable) };
}

/** Everything about a button but its tag. `elevation` is for the `ButtonElevation` around it. */
export function useButton<Element extends HTMLElement>(
  props: SharedButtonProps & { elementRef?: Ref<Element> },
  tagName: "button" | "a",
) {
  const {
    disabled = false,
    loading = false,
    loadingIndicator = "shimmer",
    loadingLabel = ButtonMessages.loading(),
  } = props;
  useAnnounceWhen(loadingLabel, loading, { priority: "high" });
  // A button that is not loading meets this condition from its first render, hence skipInitial:
  // otherwise it would announce an end to loading that never began.
  useAnnounceWhen(props.loadingFinishedLabel ?? ButtonMessages.loadingFinished(), !loading, {
    priority: "high",
    skipInitial: true,
  });

  const layout = resolveButtonLayout(props);
  // Disabled and busy stay apart here because they are drawn differently. With noSelectedState the
  // selection is left out of the drawing only; the press attributes below still receive it.
  const state = {
    ...drawnStateOf(props.noSelectedState ? {} : props),
    disabled,
    busy: loading,
    canHover: useCanHover(),
    animated: useAnimationsEnabled(),
  };
  const { staticButtonLoading } = useKitFlags();

  function onMouseDown(event: MouseEvent<HTMLElement>): void {
    // The mode is set before the caller's handler runs, so that handler already sees "mouse".
    accessModeState.setMode("mouse");
    props.onMouseDown?.(event);
  }

  // Here loading counts as disabled, and ariaPressed takes precedence over the drawn selection.
  const press = {
    ...props,
    selected: props.ariaPressed ?? props.selected,
    disabled: disabled || loading,
    onMouseDown,
  };
  // The caller's styles come last so that they override the variant and the shimmer. Two refs are
  // served at once: `ref` through a handle, and `elementRef` with the element.
  const attributes = {
    ...getPressAttributes(press, tagName, kitTestId("button")),
    ...mergeStyleProps(
      props,
      buttonVariantStyles(layout, state),
      loading &&
        loadingIndicator === "shimmer" &&
        buttonShimmerStyles(layout.variant, disabled, staticButtonLoading),
      props.styles,
    ),
    ref: mergeRefs<Element>(useHandleRef(props.ref, createElementHandle), props.elementRef),
  };

  return {
    attributes,
    content: <ButtonContent {...props} layout={layout} loadingLabel={loadingLabel} />,
    elevation: { layout, className: props.elevationClassName, styles: props.elevationStyles },
  };
}

/** The properties that turn a label that is cut off into the button's tooltip. */
export function useTruncationTooltip({ children, variant, tooltipLabel, contentRef }: SharedButtonProps) {
  // An undefined label turns the whole mechanism off, for children that are not plain text and for
  // basic buttons.
  const label = typeof children === "string" && variant !== "basic" ? children : undefined;
  const { ref, isOverflowing } = useOverflowDetection(label, "onResize");
  // The measuring ref is merged with the caller's, so that neither replaces the other.
  return {
    tooltipLabel: tooltipLabel ?? (isOverflowing ? label : undefined),
    contentRef: label === undefined ? contentRef : mergeRefs<HTMLElement>(ref, contentRef),
  };
}
