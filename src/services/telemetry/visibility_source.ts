import type { Disposer } from "#base/disposables.ts";

export type Visibility = "visible" | "hidden" | "unknown";

/** Tells telemetry whether the user can see what is being measured. */
export interface VisibilitySource {
  readonly visibility: Visibility;
  subscribe(listener: (visibility: Visibility) => void): Disposer;
}

/** For the main process, which has no document to ask. */
export const nullVisibilitySource: VisibilitySource = { visibility: "unknown", subscribe: () => () => {} };
