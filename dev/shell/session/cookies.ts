/*
 * Translates between Electron's cookies and the browser's, and reports changes by comparing
 * snapshots of the jar. Reads and writes pass through one queue, where each step is followed by a
 * fresh read that replaces the snapshot and fires the events for what differs. A change made by a
 * page is therefore noticed at the next call, not when it happens.
 */
import { EventEmitter } from "node:events";
import { checkArgument } from "#base/preconditions.ts";
import { browser } from "../chromium/browser.ts";
import type { Protocol } from "../chromium/connection.ts";
import { fire } from "../emitter.ts";

type Cookie = Electron.Cookie & { domain: string; path: string };

const SAME_SITE_FROM_BROWSER = { Strict: "strict", Lax: "lax", None: "no_restriction" } as const;
const SAME_SITE_TO_BROWSER = {
  strict: "Strict",
  lax: "Lax",
  no_restriction: "None",
  unspecified: undefined,
} as const;

function fromBrowser({
  name,
  value,
  domain,
  path,
  secure,
  httpOnly,
  session,
  expires,
  sameSite,
}: Protocol.Network.Cookie): Cookie {
  // A leading dot in the browser's domain marks a cookie that subdomains get too. A session cookie
  // has no expirationDate at all.
  return {
    name,
    value,
    domain,
    path,
    secure,
    httpOnly,
    session,
    hostOnly: !domain.startsWith("."),
    sameSite: sameSite ? SAME_SITE_FROM_BROWSER[sameSite] : "unspecified",
    ...(!session && { expirationDate: expires }),
  };
}

function toBrowser({
  url,
  name = "",
  value = "",
  domain,
  path,
  secure,
  httpOnly,
  expirationDate,
  sameSite = "lax",
}: Electron.CookiesSetDetails): Protocol.Network.CookieParam {
  // A domain gets exactly one leading dot. Left undefined, it makes the cookie belong to the host
  // of the url alone.
  return {
    url,
    name,
    value,
    path,
    secure,
    httpOnly,
    domain: domain?.replace(/^\.?/, "."),
    expires: expirationDate,
    sameSite: SAME_SITE_TO_BROWSER[sameSite],
  };
}

/**
 * The dots keep whole labels together: "a.example.com" is within "example.com", but
 * "badexample.com" is not.
 */
const isWithin = (host: string, domain: string) => `.${host}`.endsWith(domain.replace(/^\.?/, "."));

/**
 * Paths are compared with a closing slash, so "/docs" covers "/docs/a" but not "/docsearch".
 */
function isSentTo({ domain, hostOnly, path, secure }: Cookie, url: URL): boolean {
  return (
    (hostOnly ? url.hostname === domain : isWithin(url.hostname, domain)) &&
    `${url.pathname}/`.startsWith(path.replace(/\/?$/, "/")) &&
    (!secure || url.protocol === "https:")
  );
}

/** The browser's own cookie jar. It has no change event, so it is compared whenever it may have changed. */
export class Cookies
  extends EventEmitter
  implements Pick<Electron.Cookies, "get" | "set" | "remove" | "flushStore">
{
  private jar = new Map<string, Cookie>();
  private queue: Promise<unknown>;

  constructor(
    private readonly contextId: Promise<string | undefined>,
    seeds: readonly Electron.CookiesSetDetails[],
  ) {
    super();
    // The first snapshot is set without announcing it, so seeds fire no events. Calls made
    // meanwhile wait behind it in the queue.
    this.queue = this.write(seeds).then(async () => {
      this.jar = await this.read();
    });
  }

  async get({ url, domain, ...exact }: Electron.CookiesGetFilter): Promise<Cookie[]> {
    await this.refresh();
    return [...this.jar.values()].filter(
      (cookie) =>
        (!url || isSentTo(cookie, new URL(url))) &&
        (!domain || isWithin(cookie.domain, domain)) &&
        Object.entries(exact).every(
          ([key, value]) => value === undefined || Reflect.get(cookie, key) === value,
        ),
    );
  }

  async set(details: Electron.CookiesSetDetails): Promise<void> {
    checkArgument(URL.canParse(details.url), "Failed to set cookie with an invalid url");
    await this.change(() => this.write([details]));
  }

  async remove(url: string, name: string): Promise<void> {
    const found = await this.get({ url, name });
    // Writing a cookie again with a date in 1970 deletes it. A host-only one must go without a
    // domain, or the write would name a different cookie.
    const expired = found.map((cookie) => ({
      ...cookie,
      url,
      domain: cookie.hostOnly ? undefined : cookie.domain,
      expirationDate: 1,
    }));
    await this.change(() => this.write(expired));
  }

  flushStore(): Promise<void> {
    return this.change(() => browser.saveCookies());
  }

  clear(): Promise<void> {
    return this.change(async () =>
      browser.session.send("Storage.clearCookies", { browserContextId: await this.contextId }),
    );
  }

  refresh(): Promise<void> {
    // An empty step is enough, as the read follows anyway.
    return this.change(async () => {});
  }

  /**
   * A step must not await another queued method of this class: that one would wait for the step
   * itself to end.
   */
  private change(step: () => Promise<unknown>): Promise<void> {
    const done = this.queue.then(step).then(async () => this.announce(await this.read()));
    // A failure is the caller's, and must not stop the steps after it.
    this.queue = Promise.allSettled([done]);
    return done;
  }

  private async write(cookies: readonly Electron.CookiesSetDetails[]): Promise<void> {
    if (cookies.length === 0) return;
    await browser.session.send("Storage.setCookies", {
      cookies: cookies.map(toBrowser),
      browserContextId: await this.contextId,
    });
  }

  private async read(): Promise<Map<string, Cookie>> {
    const { cookies } = await browser.session.send("Storage.getCookies", {
      browserContextId: await this.contextId,
    });
    // Cookies of one name under two paths or domains are separate entries.
    return new Map(
      cookies.map((cookie) => [`${cookie.domain} ${cookie.path} ${cookie.name}`, fromBrowser(cookie)]),
    );
  }

  private announce(jar: Map<string, Cookie>): void {
    const previous = this.jar;
    this.jar = jar;
    for (const [key, cookie] of previous) {
      // The comparison cannot tell why a cookie is gone, so removal, clearing and expiry share
      // this cause.
      if (!jar.has(key)) fire(this, "changed", cookie, "expired-overwrite", true);
    }
    for (const [key, cookie] of jar) {
      const old = previous.get(key);
      // Only value and expiry are compared. Going from "1" to "2" fires "overwrite" with the old
      // cookie, then "inserted" with the new one.
      if (old?.value === cookie.value && old.expirationDate === cookie.expirationDate) continue;
      if (old) fire(this, "changed", old, "overwrite", true);
      fire(this, "changed", cookie, "inserted", false);
    }
  }
}
