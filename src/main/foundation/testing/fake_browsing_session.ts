/*
 * Keeps cookies in a map and tells listeners about each change in the order that session code
 * depends on. The cookie interface and the sign-in helpers all go through `setCookie` and
 * `removeCookie`, so a test's direct change and one made by the code under test are announced
 * alike.
 */
import type { Cookie, CookiesSetDetails } from "electron";
import { buildSettings } from "#base/build_settings.ts";
import type { ActiveUserProfile } from "../session/cookie_values.ts";
import {
  type BrowsingSession,
  type CookieListener,
  TrackedCookieNames,
} from "../session/session_controller.ts";

/** A cookie jar in memory that announces its changes as the shell does. */
export class FakeBrowsingSession implements BrowsingSession {
  /**
   * Keyed by name alone: the URL given on removal plays no part.
   */
  readonly jar = new Map<string, Cookie>();
  private readonly listeners: CookieListener[] = [];

  readonly cookies = {
    flushStore: async () => {},
    get: async () => [...this.jar.values()],
    set: async ({ name = "", value = "", expirationDate }: CookiesSetDetails) =>
      this.setCookie(name, value, { expirationDate }),
    remove: async (_url: string, name: string) => this.removeCookie(name),
    on: (_event: "changed", listener: CookieListener) => this.listeners.push(listener),
  };

  getUserAgent(): string {
    return "Mozilla/5.0 Pelko";
  }

  async clearStorageData(): Promise<void> {
    for (const name of [...this.jar.keys()]) this.removeCookie(name);
  }

  signIn({ userId, brandId }: ActiveUserProfile): void {
    // The value is Base64 of JSON with the short keys "A" for the user and "B" for the brand.
    this.setCookie(TrackedCookieNames.activeUser, btoa(JSON.stringify({ A: userId, B: brandId })));
  }

  signOut(): void {
    this.removeCookie(TrackedCookieNames.activeUser);
  }

  setCookie(name: string, value: string, details: Partial<Cookie> = {}): void {
    // Replacing a cookie announces two changes, a removal with the cause "overwrite" and then an
    // insertion. A new name announces only the insertion.
    this.removeCookie(name, "overwrite");
    const cookie: Cookie = {
      name,
      value,
      domain: `.${buildSettings.servers.prod.domain}`,
      sameSite: "lax",
      ...details,
    };
    this.jar.set(name, cookie);
    for (const listener of this.listeners) listener({}, cookie, "inserted", false);
  }

  removeCookie(name: string, cause = "explicit"): void {
    const cookie = this.jar.get(name);
    if (!cookie) return;
    // Deleted before the listeners run, so that one which reads the jar no longer finds the
    // cookie.
    this.jar.delete(name);
    for (const listener of this.listeners) listener({}, cookie, cause, true);
  }
}
