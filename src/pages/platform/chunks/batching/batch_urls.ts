export const BATCH_PATH = "/chunk-batch/";

type PageLocation = Pick<URL, "origin" | "protocol" | "host" | "hostname" | "search">;

/** A batch is named by its files: "a.js+b.js". */
export function joinBatch(files: readonly string[]): string {
  return files.join("+");
}

export function splitBatch(batch: string): string[] {
  return batch.split("+");
}

/** The files that an address asks for, or nothing if it is not that of a batch. */
export function filesOfBatchUrl(url: string): string[] | undefined {
  const batch = url.split(BATCH_PATH)[1];
  return batch === undefined ? undefined : splitBatch(batch);
}

export function toFileName(url: string, publicPath: string): string {
  return url.startsWith(publicPath) ? url.slice(publicPath.length) : url;
}

export function getBatchOrigin(publicPath: string, page: PageLocation): string {
  return (
    findSiblingOrigin("script-batching", publicPath) ??
    findWorkerOrigin(page, ["localhost", "127.0.0.1", "[::1]"]) ??
    page.origin
  );
}

export function getOfflineBatchOrigin(publicPath: string, page: PageLocation): string {
  return (
    findSiblingOrigin("offline-script-batching", publicPath) ??
    findWorkerOrigin(page, ["localhost", "127.0.0.1"]) ??
    `${page.protocol}//offline-script-batching.${page.host}`
  );
}

function findSiblingOrigin(label: string, publicPath: string): string | undefined {
  if (!publicPath.startsWith("http")) return undefined;
  const { protocol, host } = new URL(publicPath);
  return `${protocol}//${[label, ...host.split(".").slice(-2)].join(".")}`;
}

/** A developer's own batching server, which only a page on their machine may name. */
function findWorkerOrigin(page: PageLocation, localHosts: string[]): string | undefined {
  if (!localHosts.includes(page.hostname)) return undefined;
  return new URLSearchParams(page.search).get("pageLoadWorkerUrl") ?? undefined;
}
