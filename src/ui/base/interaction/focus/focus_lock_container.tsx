/*
 * Sets up a FocusLock for floating content, so that a caller decides little more than whether
 * focus is locked. The role can overrule that choice, and the outcome governs both the lock itself
 * and the return of focus.
 */
import type { UIEventHandler } from "react";
import { type CommonProps, getCommonAttributes } from "#ui/base/layout/box/common_props.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { FocusLock, type FocusLockProps } from "./focus_lock.tsx";

export interface FocusLockContainerProps
  extends CommonProps,
    StyleProps,
    Pick<FocusLockProps, "autoFocus" | "onEscape" | "children" | "ref"> {
  /** A dialog locks focus whatever this says. */
  lockFocus?: boolean;
  onScroll?: UIEventHandler<HTMLElement>;
}

/** The element around the content of a popover or a sheet. */
export function FocusLockContainer({ lockFocus = true, onScroll, style, ...props }: FocusLockContainerProps) {
  const isLocked = lockFocus || props.role === "dialog" || props.role === "alertdialog";
  // An unlocked container counts as suppressed in the tree of locks, so its onEscape is not
  // called.
  return (
    <FocusLock
      {...props}
      disabled={!isLocked}
      returnFocus={isLocked}
      preventScroll="on-autofocus"
      focusableContainer
      containerProps={{ ...getCommonAttributes(props), onScroll, style }}
    />
  );
}
