import type { Disposer } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import type { Announcer } from "./announcer.ts";

/** Holds the announcer of a page that has live regions of its own. While it is empty, the kit uses its own. */
export class AnnouncerStore {
  private announcer: Announcer | undefined;
  private readonly events = new EventEmitterBase<{ changed: [] }>();

  readonly subscribe = (listener: () => void): Disposer => this.events.on("changed", listener);

  readonly get = (): Announcer | undefined => this.announcer;

  set(announcer: Announcer | undefined): void {
    this.announcer = announcer;
    this.events.emit("changed");
  }

  reset(): void {
    this.set(undefined);
  }
}

/** There is one for the document, as there is one screen reader. */
export const announcerInstanceStore = new AnnouncerStore();
