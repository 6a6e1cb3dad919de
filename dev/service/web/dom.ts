export type Child = Node | string | false | undefined;

/** Makes an element from a tag with optional classes ("button.primary"), its properties and its children. */
export function h<Tag extends keyof HTMLElementTagNameMap>(
  selector: Tag | `${Tag}.${string}`,
  properties?: Partial<Omit<HTMLElementTagNameMap[Tag], "style">> & { style?: string },
  ...children: Child[]
): HTMLElementTagNameMap[Tag];
export function h(selector: string, properties = {}, ...children: Child[]): HTMLElement {
  const [tag = "", ...classes] = selector.split(".");
  const element = Object.assign(document.createElement(tag), properties);
  element.classList.add(...classes);
  element.append(...children.filter((child) => child !== false && child !== undefined));
  return element;
}
