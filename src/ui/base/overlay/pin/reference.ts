import type { VirtualElement } from "@floating-ui/react-dom";
import type { Handle } from "#ui/base/hooks/handles.ts";

/** Anything that has a place on the page: an element, a handle or a mere rectangle. */
export type VirtualReference = Pick<VirtualElement, "getBoundingClientRect">;

export function isVirtualReference(reference: unknown): reference is VirtualReference {
  return typeof reference === "object" && reference !== null && "getBoundingClientRect" in reference;
}

/** A handle stands for its element, which alone can be followed through scrolling and asked what it contains. */
export function unwrapReference(reference: VirtualReference | (VirtualReference & Handle)): VirtualReference {
  return "getElement" in reference ? (reference.getElement() ?? fallbackReference) : reference;
}

/** A reference of one pixel, in the viewport's coordinates. */
export function referenceAt(x: number, y: number): VirtualReference {
  return { getBoundingClientRect: () => new DOMRect(x, y, 1, 1) };
}

export const fallbackReference = referenceAt(0, 0);

/** The first descendant that has a box. */
export function findReferenceElement(slot: Element): Element | undefined {
  for (const child of slot.children) {
    const found = getComputedStyle(child).display === "contents" ? findReferenceElement(child) : child;
    if (found) return found;
  }
  return undefined;
}

/** A label counts as a part of the control that it names. */
export function isWithinReference(
  target: EventTarget | null,
  reference: VirtualReference | undefined,
): boolean {
  if (!(target instanceof Element && reference instanceof Element)) return false;
  return reference.contains(target) || reference.contains(target.closest("label")?.control ?? null);
}
