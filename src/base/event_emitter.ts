import type { Disposer } from "./disposables.ts";

/** Event names with the arguments of each, as in `{ "title-changed": [title: string] }`. */
export type EventMap<Events> = Record<keyof Events, unknown[]>;

type Listener<Args extends unknown[]> = (...args: Args) => void;

/** A typed event source. Listeners run synchronously, in the order in which they were added. */
export class EventEmitterBase<Events extends EventMap<Events>> {
  // The lists are replaced, never changed, so a listener may subscribe and unsubscribe during `emit`.
  private listeners: { [Name in keyof Events]?: readonly Listener<Events[Name]>[] } = {};

  on<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): Disposer {
    this.listeners[event] = [...(this.listeners[event] ?? []), listener];
    return () => this.off(event, listener);
  }

  once<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): Disposer {
    const unsubscribe = this.on(event, (...args) => {
      unsubscribe();
      listener(...args);
    });
    return unsubscribe;
  }

  off<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): void {
    const listeners = this.listeners[event] ?? [];
    const index = listeners.lastIndexOf(listener);
    if (index >= 0) this.listeners[event] = listeners.toSpliced(index, 1);
  }

  emit<Name extends keyof Events>(event: Name, ...args: Events[Name]): void {
    for (const listener of this.listeners[event] ?? []) listener(...args);
  }

  listenerCount(event: keyof Events): number {
    return this.listeners[event]?.length ?? 0;
  }

  protected removeAllListeners(): void {
    this.listeners = {};
  }
}
