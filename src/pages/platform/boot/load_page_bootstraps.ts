import { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { readPageBootstrap, type TimedPageBootstrap } from "#services/bootstrap/read_page_bootstrap.ts";

/** The bootstraps of the page file, each replaced by the one that the main process put into the address. */
export function loadPageBootstraps<Page>(deserializePage: (json: unknown) => Page): TimedPageBootstrap<Page> {
  const { bootstrap, bootstrapTimings } = readPageBootstrap(deserializePage);
  const base = readFromAddress("baseBootstrap", BaseBootstrap.deserialize) ?? bootstrap.base;
  const page = readFromAddress("pageBootstrap", deserializePage) ?? bootstrap.page;
  return { bootstrap: { base, page }, bootstrapTimings };
}

function readFromAddress<T>(key: string, deserialize: (json: unknown) => T): T | undefined {
  const text = new URLSearchParams(location.search).get(key);
  return text === null ? undefined : deserialize(JSON.parse(text));
}
