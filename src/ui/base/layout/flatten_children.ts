/*
 * Flattens nested fragments into one list by recursion, so that a layout can wrap each item
 * separately. `Children.toArray` drops null, undefined and booleans, while text and numbers pass
 * through as they are.
 */
import { isObservableArray } from "mobx";
import { Children, cloneElement, Fragment, isValidElement, type ReactElement, type ReactNode } from "react";

export type FlatChild = ReactElement | string | number;

/** The children without their fragments and empty entries, keyed so that no two collide. */
export function flattenChildren(
  children: ReactNode,
  keyPath: readonly (string | number)[] = [],
): FlatChild[] {
  const plain = Array.isArray(children)
    ? children.map((child) => (isObservableArray(child) ? child.slice() : child))
    : children;

  return Children.toArray(plain).flatMap((child, position): FlatChild[] => {
    if (typeof child === "string" || typeof child === "number") return [child];
    if (!isValidElement<{ children?: ReactNode }>(child)) return [];
    // The key includes those of the enclosing fragments: a child ".1" in fragment ".0" becomes
    // ".0..1".
    const path = [...keyPath, child.key ?? position];
    return child.type === Fragment
      ? flattenChildren(child.props.children, path)
      : [cloneElement(child, { key: path.join(".") })];
  });
}
