/*
 * Builds the props of a select's trigger and list, wraps each in a slot element and leaves their
 * placement to `renderContainer`. Where the focus sits decides the wiring: `keysRef` is on the
 * trigger's slot while the list is closed or the trigger keeps the focus, and on the list's slot
 * otherwise. Requests to open or close go out through `onOpenChange`. The only state here is
 * whether the list is scrolled and how tall its title is.
 */
import * as stylex from "@stylexjs/stylex";
import { type ComponentType, type MouseEvent, type ReactNode, type Ref, useCallback, useState } from "react";
import type { ElementHandle } from "#ui/base/hooks/handles.ts";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import type { PressProps } from "#ui/base/interaction/pressable/pressable_props.ts";
import { HeaderBar } from "#ui/base/layout/header_bar.tsx";
import { onResized } from "#ui/base/responsive/on_resized.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { Listbox, type ListboxProps } from "../listbox/listbox.tsx";
import type { SelectContainerRenderer } from "./select_container.tsx";
import { SelectTrigger, type SelectTriggerLook, type SelectTriggerProps } from "./select_trigger.tsx";

const styles = stylex.create({
  triggerSlot: { display: "contents" },
  // The keys still work the trigger's value while its list holds the focus.
  standsForList: { outlineStyle: { default: "none", ':is([data-access-mode="keyboard"] *)': "solid" } },
  listSlot: { outlineStyle: "none" },
  // A function, because the height is known only at run time: 48 gives `--titleHeight: 48px`.
  belowTitle: (height: number) => ({ "--titleHeight": `${height}px` }),
});

/** What a `Select`'s caller says about its looks. The style properties go to the trigger. */
export interface SelectLook<Value>
  extends SelectTriggerLook<Value>,
    StyleProps,
    Pick<
      PressProps,
      "id" | "testId" | "disabled" | "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy" | "onFocus" | "onBlur"
    >,
    Pick<ListboxProps<Value>, "optionComponent" | "renderOption"> {
  /** Heads the list. A text also names a select that has no other name. */
  title?: ReactNode;
  titleEnd?: ReactNode;
  triggerComponent?: ComponentType<SelectTriggerProps<Value>>;
  listboxComponent?: ComponentType<ListboxProps<Value>>;
  /** Goes before `triggerComponent`, as `renderMenu` goes before `listboxComponent`. */
  renderTrigger?: (trigger: SelectTriggerProps<Value>) => ReactNode;
  renderMenu?: (list: ListboxProps<Value>) => ReactNode;
  triggerRef?: Ref<ElementHandle>;
  menuRef?: Ref<HTMLDivElement>;
}

interface SelectViewProps<Value> {
  look: SelectLook<Value>;
  list: ListboxProps<Value>;
  open: boolean;
  onOpenChange: (open: boolean) => void;
  activeOptionId: string | undefined;
  /** What has the focus while the list is open. */
  focusHolder: "trigger" | "search" | "list";
  /** For the element that hears the keys. */
  keysRef: (element: HTMLElement | null) => void;
  renderContainer: SelectContainerRenderer;
}

/** A press in the list leaves the focus with whatever hears the keys. */
function keepFocus(event: MouseEvent): void {
  // Cancelling mousedown stops the browser from moving the focus. An input is left alone, or a
  // press could no longer focus the search field or place its caret.
  if (!(event.target instanceof HTMLInputElement)) event.preventDefault();
}

/** Draws a select's trigger and list, and tells assistive technology how they belong together. */
export function SelectView<Value>({
  look,
  list,
  open,
  onOpenChange,
  activeOptionId,
  focusHolder,
  keysRef,
  renderContainer,
}: SelectViewProps<Value>) {
  // What is not picked out here goes to the trigger as `triggerLook`, so a new property meant for
  // the list has to be added to these names.
  const {
    title,
    titleEnd,
    triggerComponent: Trigger = SelectTrigger,
    listboxComponent: List = Listbox,
    optionComponent,
    renderTrigger,
    renderMenu,
    renderOption,
    triggerRef,
    menuRef,
    ...triggerLook
  } = look;
  const [scrolled, setScrolled] = useState(false);
  // Resets during the render, so a list that opens again does not start out as scrolled. The check
  // on `scrolled` keeps this from looping.
  if (scrolled && !open) setScrolled(false);
  const [titleHeight, setTitleHeight] = useState(0);
  // Kept stable, since a new ref function on each render would make React detach and measure again
  // each time. What `onResized` returns is passed on as the ref's cleanup.
  const measureTitle = useCallback(
    (bar: HTMLElement | null) => (bar ? onResized(bar, () => setTitleHeight(bar.offsetHeight)) : undefined),
    [],
  );

  const { ariaLabelledBy, ariaLabel = typeof title === "string" && !ariaLabelledBy ? title : undefined } =
    look;
  // True for the search field as well, which sits inside the list's slot.
  const listHasFocus = open && focusHolder !== "trigger";

  // `triggerLook` is spread first so that the role and the open state cannot be overridden by it.
  // The list's id is given only while the list is open, and the caller's styles come last so that
  // they win.
  const trigger: SelectTriggerProps<Value> = {
    ...triggerLook,
    ref: triggerRef,
    role: "combobox",
    expandable: true,
    active: open,
    pressed: open,
    ariaLabel,
    ariaHasPopup: "listbox",
    ariaInvalid: look.error,
    ariaControls: open ? list.id : undefined,
    ariaActiveDescendant: activeOptionId,
    selectedOptions: list.selectedOptions,
    styles: [listHasFocus && styles.standsForList, look.styles],
    onClick: () => onOpenChange(!open),
  };
  const listbox = { ...list, ariaLabel, ariaLabelledBy, scrolled, optionComponent, renderOption };
  // Used when the list itself takes the focus: `tabIndex` makes the slot focusable, and the active
  // option is announced from here, as it otherwise is from the trigger or search field.
  const asFocusHolder = {
    role: "group",
    tabIndex: 0,
    "aria-label": ariaLabel,
    "aria-labelledby": ariaLabelledBy,
    "aria-activedescendant": activeOptionId,
  };

  // The two refs below are complementary, so one slot at a time receives `keysRef`. Giving it to
  // both would leave the key handling with whichever element was attached last.
  return renderContainer({
    open,
    onRequestClose: () => onOpenChange(false),
    lockFocus: listHasFocus,
    header: title && (
      <div ref={measureTitle}>
        <HeaderBar title={title} end={titleEnd} />
      </div>
    ),
    headerDivider: "always",
    // Only the step between 0 and more matters; further scrolling sets the same value and React
    // has nothing to redraw.
    onScroll: ({ scrollTop }) => setScrolled(scrollTop > 0),
    trigger: (
      <div ref={listHasFocus ? undefined : keysRef} {...stylex.props(styles.triggerSlot)}>
        {renderTrigger ? renderTrigger(trigger) : <Trigger {...trigger} />}
      </div>
    ),
    children: (
      <div
        ref={mergeRefs<HTMLDivElement>(menuRef, listHasFocus ? keysRef : undefined)}
        onMouseDownCapture={keepFocus}
        {...(focusHolder === "list" && asFocusHolder)}
        {...stylex.props(styles.listSlot, styles.belowTitle(titleHeight))}
      >
        {renderMenu ? renderMenu(listbox) : <List {...listbox} />}
      </div>
    ),
  });
}
