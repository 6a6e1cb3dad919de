/*
 * Combines a search input with suggestions, shown in a panel that encloses the field, in one below
 * a gap, or in a popover. `children` alone decide whether they show: the box keeps no open state
 * and asks its owner through `onRequestClose` to take them away. An outside press, the window
 * losing focus and Tab leaving the box share one `close`, which also blurs the field, while Escape
 * in the popover only asks.
 */
import * as stylex from "@stylexjs/stylex";
import { type KeyboardEvent, type ReactNode, useEffect, useRef } from "react";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { OutsidePressListener } from "#ui/base/interaction/focus/outside_press_listener.tsx";
import { Popover } from "#ui/base/overlay/popover/popover.tsx";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, shadow, space, unit } from "#ui/base/tokens/shape.stylex.ts";
import { SearchInput, type SearchInputProps } from "./search_input.tsx";

/** Long enough for Tab to have moved the focus. */
const TAB_SETTLE_MS = 5;

/**
 * The attached panel starts at the top of the box, behind the field. It therefore pads itself by
 * the field's height, inherited from the box, and the field is raised above it. `medium` and
 * `large` are looked up by `size`, so a new size needs an entry here.
 */
const styles = stylex.create({
  box: { position: "relative", borderRadius: radius.elementStandard, backgroundColor: color.control },
  medium: { "--searchHeight": `calc(${unit.u} * 5)` },
  large: { "--searchHeight": `calc(${unit.u} * 6)` },
  icon: { marginInline: space.u0_5 },
  abovePanel: { position: "relative", zIndex: 2 },
  panel: {
    position: "absolute",
    insetInline: 0,
    zIndex: 1,
    borderRadius: "inherit",
    backgroundColor: color.surfaceFloating,
  },
  attached: { top: 0, paddingTop: "var(--searchHeight)" },
  detached: { top: `calc(100% + ${space.u1})` },
  divided: { borderTopStyle: "solid", borderTopWidth: 1, borderTopColor: color.borderUi },
  faintShadow: { boxShadow: shadow.surfaceRaised },
  error: { outlineColor: color.borderControlCritical, outlineStyle: "solid", outlineWidth: 1 },
});

/**
 * The two omitted props are set by the box itself, from its border and layout.
 */
export interface SearchBoxProps extends Omit<SearchInputProps, "quiet" | "borderRadius"> {
  /** The suggestions. Their panel shows while there are any. */
  children?: ReactNode;
  /** Opens the suggestions above the page, where nothing can clip them. */
  usePopover?: boolean;
  /** Off by default, since it takes the focus from the field. For the popover only. */
  lockFocus?: boolean;
  /** Leaves a gap between the field and the panel, which otherwise encloses it. */
  detached?: boolean;
  /**
   * With suggestions, "solid" brings the faint shadow as well.
   */
  border?: "faintShadow" | "solid";
  /** The user has gone elsewhere. */
  onRequestClose?: () => void;
}

/** A search field with suggestions underneath. */
export function SearchBox({
  children,
  usePopover,
  lockFocus = false,
  detached,
  border,
  onRequestClose,
  className,
  style,
  ...props
}: SearchBoxProps) {
  const input = useRef<HTMLInputElement>(null);
  // Runs on a window blur even when no suggestions show, so `onRequestClose` must bear being
  // called with nothing to close.
  const close = useStableCallback(() => {
    input.current?.blur();
    onRequestClose?.();
  });

  // Focus that moves to another window or into an iframe comes with no press in this document.
  useEffect(() => {
    window.addEventListener("blur", close);
    return () => window.removeEventListener("blur", close);
  }, [close]);

  // The focus has not moved yet when the key goes down, hence the wait. Tab to another control
  // within the box closes nothing, and a box removed meanwhile is passed over.
  function closeIfTabLeaves({ key, currentTarget: box }: KeyboardEvent): void {
    if (key !== "Tab") return;
    setTimeout(() => {
      if (box.isConnected && !box.contains(box.ownerDocument.activeElement)) close();
    }, TAB_SETTLE_MS);
  }

  // An empty array is truthy and counts as suggestions, so an owner with none passes null or
  // false.
  const hasSuggestions = Boolean(children);
  // False only for an attached panel with suggestions. The panel then surrounds the field and
  // carries the shadow and the error outline, which would otherwise cut through the middle of the
  // combined shape.
  const isPlain = usePopover || detached || !hasSuggestions;
  const faintShadow =
    (border === "faintShadow" || (border === "solid" && hasSuggestions)) && styles.faintShadow;
  // The caller's props come first, so that what is worked out here wins, including the merged ref,
  // which serves both `close` and the caller.
  const field = (
    <SearchInput
      {...props}
      ref={mergeRefs(input, props.ref)}
      borderRadius="standard"
      quiet={!(isPlain && border === "solid")}
      error={isPlain && props.error}
      iconStyles={styles.icon}
      styles={!isPlain && styles.abovePanel}
    />
  );

  // The popover does without the Tab watch: its suggestions open above the page and may lie
  // outside the box, where `contains` would take focus on them for leaving.
  return (
    <OutsidePressListener onOutsidePress={close}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: it only watches the keys pressed in its controls */}
      <div
        onKeyDown={usePopover ? undefined : closeIfTabLeaves}
        {...mergeStyleProps(
          { className, style },
          styles.box,
          styles[props.size ?? "medium"],
          isPlain && faintShadow,
          props.styles,
        )}
      >
        {usePopover ? (
          <Popover
            open={hasSuggestions}
            trigger={field}
            placement="bottom-start"
            width="trigger"
            offset="0"
            borderRadius="containerSharp"
            lockFocus={lockFocus}
            // Outside presses are reported above.
            onRequestClose={({ popover }) => popover.action === "escape" && onRequestClose?.()}
          >
            {children}
          </Popover>
        ) : (
          field
        )}
        {hasSuggestions && !usePopover && (
          <div
            {...stylex.props(
              styles.panel,
              detached ? styles.detached : styles.attached,
              faintShadow,
              props.error && styles.error,
            )}
          >
            <div {...stylex.props(!detached && styles.divided)}>{children}</div>
          </div>
        )}
      </div>
    </OutsidePressListener>
  );
}
