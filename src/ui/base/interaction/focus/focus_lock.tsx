import * as stylex from "@stylexjs/stylex";
import {
  type FocusEvent,
  type HTMLAttributes,
  type ReactNode,
  type Ref,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
} from "react";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { useObserved } from "#ui/base/hooks/use_observed.ts";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { type KeyboardShortcut, useKeyboardShortcuts } from "../key_combinations/use_keyboard_shortcuts.ts";
import { containFocus, focusEdge, focusInitialElement, focusSurface } from "./focus_containment.ts";
import { containsFocus } from "./focusable_elements.ts";
import { EnablementContext, useEnablementNode } from "./use_enablement_node.ts";
import { useFocusRecovery } from "./use_focus_recovery.ts";
import { useReturnFocus } from "./use_return_focus.ts";

const styles = stylex.create({
  container: { outlineStyle: "none" },
  // Out of the flow, so that it takes no gap or cell of the container's layout.
  guard: { position: "fixed", outlineStyle: "none" },
});

export interface FocusLockProps extends Omit<StyleProps, "style"> {
  /** False blurs the focused element, where the lock would move focus inside. */
  autoFocus?: boolean;
  disabled?: boolean;
  returnFocus?: boolean;
  /** Which of the lock's own focus moves leave the scroll position alone. */
  preventScroll?: "never" | "on-autofocus" | "always";
  focusableContainer?: boolean;
  containerProps?: HTMLAttributes<HTMLElement>;
  /** Only the active lock hears of Escape, and the key goes no further. */
  onEscape?: (event: KeyboardEvent) => void;
  /** These also hold while the lock is not active. */
  keyBindings?: readonly KeyboardShortcut[];
  keysInEditableFields?: boolean;
  testId?: string;
  children?: ReactNode;
  ref?: Ref<HTMLDivElement>;
}

/** Keeps keyboard focus within its children for as long as it is the topmost lock, and then gives it back. */
export function FocusLock({
  autoFocus = true,
  disabled = false,
  returnFocus = true,
  preventScroll = "never",
  keysInEditableFields = true,
  ...props
}: FocusLockProps) {
  const { keyBindings, containerProps } = props;
  const onEscape = useStableCallback((event: KeyboardEvent) => {
    if (node.isSuppressed || !props.onEscape) return;
    event.stopPropagation();
    props.onEscape(event);
  });
  const shortcuts = useMemo<KeyboardShortcut[]>(
    () => [["Escape", onEscape], ...(keyBindings ?? [])],
    [onEscape, keyBindings],
  );
  const { ref, element: container } = useKeyboardShortcuts(shortcuts, {
    allowInEditableTargets: keysInEditableFields,
  });

  const node = useEnablementNode(container?.ownerDocument, disabled);
  const isActive = !useObserved(node, "isSuppressed") && !disabled;
  const neverScrolls = preventScroll === "always";
  useReturnFocus(disabled ? null : container, { returnFocus, isActive, preventScroll: neverScrolls });

  const takeFocus = useEffectEvent((element: HTMLElement) => {
    if (containsFocus(element)) return;
    const { activeElement } = element.ownerDocument;
    if (!autoFocus) {
      if (activeElement instanceof HTMLElement) activeElement.blur();
      return;
    }
    focusInitialElement(element, { preventScroll: preventScroll !== "never" });
    // The keys must reach a surface that has no stop, or whose first stop is slow to take focus.
    if (props.focusableContainer && !containsFocus(element)) focusSurface(element);
  });

  useLayoutEffect(() => {
    if (!isActive || !container) return;
    takeFocus(container);
    return containFocus(container, { preventScroll: neverScrolls }, () => node.isSuppressed);
  }, [isActive, container, node, neverScrolls]);
  useFocusRecovery(container, { isActive, autoFocus });

  function renderGuard(wrapsTo: "first" | "last") {
    const onFocus = ({ relatedTarget }: FocusEvent) => {
      const options = { preventScroll: neverScrolls };
      // Tab from the container itself passes the first guard on its way in.
      const edge = relatedTarget === container ? "first" : wrapsTo;
      // With no stop to go to, focus stays where it was.
      if (container && !focusEdge(container, edge, options) && relatedTarget instanceof HTMLElement) {
        relatedTarget.focus(options);
      }
    };
    return (
      <div data-focus-guard {...(isActive && { tabIndex: 0, onFocus })} {...stylex.props(styles.guard)} />
    );
  }

  return (
    <EnablementContext value={node}>
      <div
        tabIndex={props.focusableContainer ? -1 : undefined}
        data-testid={props.testId}
        {...containerProps}
        {...mergeStyleProps(
          { className: props.className, style: containerProps?.style },
          styles.container,
          props.styles,
        )}
        ref={mergeRefs<HTMLDivElement>(ref, props.ref)}
      >
        {renderGuard("last")}
        {props.children}
        {renderGuard("first")}
      </div>
    </EnablementContext>
  );
}
