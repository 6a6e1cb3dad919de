import { LruMap } from "#base/collections/lru_map.ts";
import type { ShortlinkService } from "./shortlink_service.ts";

const REMEMBERED_LINKS = 50;

interface Deps {
  remoteRoutes: { isShortlinkUrl(url: string): boolean };
  shortlinkService: Pick<ShortlinkService, "getShortlink">;
}

/** Replaces short links by their targets. Look-ups of one link share a request, and only successes are kept. */
export class ShortlinkController {
  private readonly resolvedLinks = new LruMap<string, string>(REMEMBERED_LINKS);
  private readonly pendingRequests = new Map<string, Promise<string>>();

  constructor(private readonly deps: Deps) {}

  /** The target of a short link; any other address as it is. */
  async maybeResolveShortlink(url: string): Promise<string> {
    if (!this.deps.remoteRoutes.isShortlinkUrl(url)) return url;
    const known = this.resolvedLinks.get(url) ?? this.pendingRequests.get(url);
    if (known !== undefined) return known;

    const request = this.resolve(url).finally(() => this.pendingRequests.delete(url));
    this.pendingRequests.set(url, request);
    return request;
  }

  private async resolve(shortlinkUrl: string): Promise<string> {
    const { targetUrl } = await this.deps.shortlinkService.getShortlink({ shortlinkUrl });
    this.resolvedLinks.set(shortlinkUrl, targetUrl);
    return targetUrl;
  }
}
