/** The globals through which a page is configured. The main process and the agent have none of them. */
export interface GlobalScope {
  readonly location?: { readonly search: string };
  /** The JSON of the bootstrap's sections, set by the page's boot script. */
  readonly bootstrap?: unknown;
  /** Flag ids with their values, set by the page's boot script. */
  readonly flags?: unknown;
  readonly [name: string]: unknown;
}

export const globalScope: GlobalScope = globalThis;

export function queryOf(scope: GlobalScope): URLSearchParams {
  return new URLSearchParams(scope.location?.search);
}

/** Whether a page's code runs to render its markup ahead of time, with no user in front of it. */
export function isServer(): boolean {
  return globalScope.__is_server__ === true;
}
