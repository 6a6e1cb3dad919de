import { mapValues } from "#base/collections/transforms.ts";
import type { Clock } from "#base/time/clock.ts";
import type { CsrfToken } from "#schemas/bootstrap/http_client_config.ts";
import { HttpError } from "./http_errors.ts";
import { HttpStatusCode } from "./http_status.ts";

/** A token this close to its expiry might not outlast the request. */
const EXPIRY_MARGIN_MS = 5 * 60_000;
const MAX_RESENDS = 3;

/** One token per path prefix. All requests of a prefix share it, and the wait for it. */
export class CsrfTokenCache {
  private readonly entries: Map<string, Promise<CsrfToken>>;

  constructor(
    knownTokens: ReadonlyMap<string, CsrfToken>,
    private readonly clock: Clock,
  ) {
    this.entries = mapValues(knownTokens, (token) => Promise.resolve(token));
  }

  /** Sends with the prefix's token, and again with a new one while the service answers that it has expired. */
  async authorizeAndSend<T>(
    prefix: string,
    fetchToken: () => Promise<CsrfToken>,
    send: (token: CsrfToken) => Promise<T>,
  ): Promise<T> {
    let lease = await this.lease(prefix, fetchToken);
    // Only once: with a wrong local clock, every token would look stale.
    if (lease.token.expiry < this.clock.now() + EXPIRY_MARGIN_MS) {
      lease.drop();
      lease = await this.lease(prefix, fetchToken);
    }

    for (let resends = 0; ; resends++) {
      try {
        return await send(lease.token);
      } catch (error) {
        if (!(error instanceof HttpError && error.statusCode === HttpStatusCode.CSRF_TOKEN_EXPIRED))
          throw error;
        lease.drop();
        if (resends === MAX_RESENDS) throw error;
      }
      lease = await this.lease(prefix, fetchToken);
    }
  }

  private async lease(prefix: string, fetchToken: () => Promise<CsrfToken>) {
    const entry = this.entries.get(prefix) ?? fetchToken();
    this.entries.set(prefix, entry);
    // Another request may have put a fresher entry in its place meanwhile, and that one stays.
    const drop = () => {
      if (this.entries.get(prefix) === entry) this.entries.delete(prefix);
    };
    try {
      return { token: await entry, drop };
    } catch (error) {
      drop();
      throw error;
    }
  }
}
