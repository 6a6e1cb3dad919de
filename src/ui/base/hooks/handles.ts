import { checkExists } from "#base/preconditions.ts";

const LAYOUT_MEMBERS = [
  "getBoundingClientRect",
  "clientHeight",
  "clientWidth",
  "offsetHeight",
  "offsetLeft",
  "offsetTop",
  "offsetWidth",
] as const;

const ELEMENT_MEMBERS = [
  "focus",
  "blur",
  ...LAYOUT_MEMBERS,
  "nodeName",
  "nodeType",
  "nodeValue",
  "tagName",
  "scrollBy",
  "scrollHeight",
  "scrollIntoView",
  "scrollLeft",
  "scrollTo",
  "scrollTop",
  "scrollWidth",
  "closest",
  "contains",
  "compareDocumentPosition",
  "ownerDocument",
] as const;

/** Where a component keeps its current element. */
export interface ElementHolder {
  readonly current: HTMLElement | null;
}

/** What a component's `ref` may receive in place of its element. */
export interface Handle {
  getElement(): HTMLElement | null;
}

export type ForwardingHandle<Member extends keyof HTMLElement> = Handle & Readonly<Pick<HTMLElement, Member>>;
/** Lets a caller measure a component. */
export type LayoutHandle = ForwardingHandle<(typeof LAYOUT_MEMBERS)[number]>;
/** Lets a caller measure, focus and scroll a component. */
export type ElementHandle = ForwardingHandle<(typeof ELEMENT_MEMBERS)[number]>;

/** A handle whose members are read from, or called on, whichever element is held at that moment. */
export function createForwardingHandle<Member extends keyof HTMLElement>(
  holder: ElementHolder,
  members: readonly Member[],
): ForwardingHandle<Member>;
export function createForwardingHandle(
  holder: ElementHolder,
  members: readonly (keyof HTMLElement)[],
): Handle {
  const handle: Handle = { getElement: () => holder.current };
  for (const member of members) {
    // One function for the handle's life, so that it can stand in a dependency list.
    const call = (...args: unknown[]) =>
      Reflect.apply(Reflect.get(checkExists(holder.current), String(member)), holder.current, args);
    Object.defineProperty(handle, member, {
      enumerable: true,
      get() {
        const value = holder.current?.[member];
        return typeof value === "function" ? call : value;
      },
    });
  }
  return handle;
}

export function createLayoutHandle(holder: ElementHolder): LayoutHandle {
  return createForwardingHandle(holder, LAYOUT_MEMBERS);
}

export function createElementHandle(holder: ElementHolder): ElementHandle {
  return createForwardingHandle(holder, ELEMENT_MEMBERS);
}

/** The element behind whatever a `ref` received. */
export function unwrapHandle(value: HTMLElement | Handle | null | undefined): HTMLElement | null {
  return value && "getElement" in value ? value.getElement() : (value ?? null);
}
