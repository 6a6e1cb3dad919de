import type { PrefetchAsset } from "#schemas/bootstrap/base_bootstrap.ts";

export function whenIdle(callback: () => void, options?: IdleRequestOptions): void {
  if (typeof requestIdleCallback === "function") requestIdleCallback(callback, options);
  else setTimeout(callback, 0);
}

/** Lets the browser fetch assets for later, once the page has loaded and has nothing else to do. */
export function prefetchLinksWhenIdle(assets?: readonly PrefetchAsset[]): void {
  if (!assets) return;
  const prefetch = () => whenIdle(() => document.head.append(...assets.map(createPrefetchLink)));
  if (document.readyState === "complete") prefetch();
  else addEventListener("load", prefetch, { once: true });
}

function createPrefetchLink({ href, sriHash }: PrefetchAsset): HTMLLinkElement {
  const link = Object.assign(document.createElement("link"), {
    rel: "prefetch",
    href,
    crossOrigin: "anonymous",
  });
  if (sriHash) link.integrity = sriHash;
  return link;
}
