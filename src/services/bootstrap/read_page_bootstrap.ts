/*
 * Reads a page's two bootstrap sections in a fixed order, since the first decides how the second
 * is read, and times both.
 */
import { readBootstrap } from "#base/bootstrap/read_bootstrap.ts";
import { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";

export interface PageBootstrap<Page> {
  readonly base: BaseBootstrap;
  readonly page: Page;
}

/** Readings of the high-resolution clock. */
interface Timing {
  readonly start: number;
  readonly end: number;
}

export interface BootstrapTimings {
  readonly base: Timing;
  readonly page: Timing;
}

export interface TimedPageBootstrap<Page> {
  readonly bootstrap: PageBootstrap<Page>;
  readonly bootstrapTimings: BootstrapTimings;
}

/** Reads the "base" section, which says how to read the page's own, and then that one. */
export function readPageBootstrap<Page>(
  deserializePage: (json: unknown) => Page,
  read = readBootstrap,
): TimedPageBootstrap<Page> {
  // Read without overrides, so the page's own data decides whether the address may change
  // anything. Only this first reading of the section is timed.
  const [{ enableOverrides: applyOverrides }, baseTiming] = timed(() =>
    read("base", BaseBootstrap.deserialize),
  );
  // Read again, now with the decision applied, so retainPageBootstrap below may itself be an
  // overridden value.
  const base = read("base", BaseBootstrap.deserialize, { applyOverrides });
  const [page, pageTiming] = timed(() =>
    read("page", deserializePage, { applyOverrides, retainOnWindow: base.retainPageBootstrap }),
  );
  return { bootstrap: { base, page }, bootstrapTimings: { base: baseTiming, page: pageTiming } };
}

/**
 * Work must be synchronous; a promise would be timed only up to its creation.
 */
function timed<T>(work: () => T): [T, Timing] {
  const start = performance.now();
  const result = work();
  return [result, { start, end: performance.now() }];
}
