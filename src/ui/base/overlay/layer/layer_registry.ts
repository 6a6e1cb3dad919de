import { compareStructural } from "mobx";
import type { Disposer } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";

/** A layer covers those of a lower level, and those of its own level that opened before it. */
export const LAYER_LEVELS = { page: 0, default: 1, modal: 3, tooltip: 6 };

export interface LayerStacking {
  level: number;
  /** Makes the layers inert that were registered before this one, unless they have a higher level. */
  inertBelow: boolean;
}

type LayerElement = Pick<Element, "toggleAttribute">;

/** Tells its subscribers how the open layers are stacked. */
export class LayerStackPublisher {
  private snapshot: readonly LayerStacking[] = [];
  private readonly events = new EventEmitterBase<{ changed: [] }>();

  readonly subscribe = (listener: () => void): Disposer => this.events.on("changed", listener);

  readonly getSnapshot = () => this.snapshot;

  publish(stack: readonly LayerStacking[]): void {
    if (compareStructural(stack, this.snapshot)) return;
    this.snapshot = stack;
    this.events.emit("changed");
  }
}

/** The open layers in the order of their registration. It keeps `inert` on those that a modal one covers. */
export class LayerRegistry {
  readonly publisher = new LayerStackPublisher();
  private readonly layers = new Map<LayerElement, LayerStacking>();

  register(element: LayerElement, stacking: LayerStacking): void {
    this.layers.set(element, stacking);
    this.update();
  }

  unregister(element: LayerElement): void {
    if (!this.layers.delete(element)) return;
    element.toggleAttribute("inert", false);
    this.update();
  }

  private update(): void {
    let inertUpTo = Number.NEGATIVE_INFINITY;
    for (const [element, { level, inertBelow }] of [...this.layers].reverse()) {
      element.toggleAttribute("inert", level <= inertUpTo);
      if (inertBelow) inertUpTo = level;
    }
    this.publisher.publish([...this.layers.values()]);
  }
}
