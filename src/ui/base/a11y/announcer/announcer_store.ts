import type { Disposer } from "#base/disposables.ts";
import type { Announcer } from "./announcer.ts";

/** Holds the announcer of a page that has live regions of its own. While it is empty, the kit uses its own. */
export class AnnouncerStore {
  private announcer: Announcer | undefined;
  private readonly listeners = new Set<() => void>();

  readonly subscribe = (listener: () => void): Disposer => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  readonly get = (): Announcer | undefined => this.announcer;

  set(announcer: Announcer | undefined): void {
    this.announcer = announcer;
    for (const listener of [...this.listeners]) listener();
  }

  reset(): void {
    this.set(undefined);
  }
}

/** There is one for the document, as there is one screen reader. */
export const announcerInstanceStore = new AnnouncerStore();
