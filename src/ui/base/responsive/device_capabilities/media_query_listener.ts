import { debounce } from "#base/async/debounce.ts";
import type { Disposer } from "#base/disposables.ts";

const SETTLE_MS = 16;

type QueryList = Pick<MediaQueryList, "matches"> &
  Pick<EventTarget, "addEventListener" | "removeEventListener">;

/** Follows a few media queries as one. Where there is no `matchMedia`, none of them matches. */
export class MediaQueryListener {
  private readonly lists: QueryList[];

  constructor(queries: readonly string[], view: { matchMedia?(query: string): QueryList } = globalThis) {
    this.lists = queries.flatMap((query) => view.matchMedia?.(query) ?? []);
  }

  /** Whether each query matches now, in their order. */
  get matches(): boolean[] {
    return this.lists.map((list) => list.matches);
  }

  /** A burst of changes, as when a window is resized across several queries, makes one call. */
  readonly subscribe = (listener: () => void): Disposer => {
    const onChange = debounce(() => listener(), SETTLE_MS);
    for (const list of this.lists) list.addEventListener("change", onChange);
    return () => {
      onChange.cancel();
      for (const list of this.lists) list.removeEventListener("change", onChange);
    };
  };
}
