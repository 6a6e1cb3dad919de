import { checkExists } from "#base/preconditions.ts";
import type { KeyEventPattern } from "./key_combination.ts";
import { isComposing, matchesKeyPattern } from "./key_matching.ts";

export type KeyEventType = "keydown" | "keyup" | "keypress";
export type KeyHandler = (event: KeyboardEvent) => void;

/** Whether typing into the target enters text or picks an option. */
export function isEditableElement(target: EventTarget): boolean {
  return (
    target instanceof HTMLElement && (target.isContentEditable || target.matches("input, select, textarea"))
  );
}

/** Calls handlers for the key presses in an element. It never stops an event: that is up to each handler. */
export class KeyComboListener {
  private lifetime = new AbortController();

  constructor(
    private readonly element: HTMLElement,
    private readonly options: { ignoreEditableTargets?: boolean } = {},
  ) {}

  addListener(type: KeyEventType, pattern: KeyEventPattern, handler: KeyHandler): void {
    const listener = (event: KeyboardEvent) => {
      if (matchesKeyPattern(event, pattern) && !this.isTyping(event)) handler(event);
    };
    this.element.addEventListener(type, listener, { signal: this.lifetime.signal });
  }

  /** Removes every listener added so far. */
  reset(): void {
    this.lifetime.abort();
    this.lifetime = new AbortController();
  }

  private isTyping(event: KeyboardEvent): boolean {
    if (isComposing(event)) return true;
    return (
      !!this.options.ignoreEditableTargets &&
      isEditableElement(checkExists(event.target, "event target must exist"))
    );
  }
}
