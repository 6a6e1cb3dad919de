/*
 * Finds the session's id in a cookie or, failing that, in a storage entry, and makes a new ULID if
 * neither holds a valid one. Each request writes the id back with a fresh end, which is what
 * prolongs the session.
 */
import { ulid } from "ulid";
import type { AnalyticsStorage } from "#services/analytics/analytics_storage.ts";
import type { AnalyticsSession } from "#services/analytics/contexts.ts";
import type { CookieStore } from "../cookie_store.ts";
import { type SessionIdProvider, StorageSlot } from "./session_id_provider.ts";

const COOKIE_NAME = "ASI";
const STORAGE_KEY = "analytics-page-session";
const LIFETIME_SECONDS = 30 * 60;
/**
 * A ULID in either case: 26 characters without I, L, O and U.
 */
const SESSION_ID = /^[0-9A-HJKMNP-TV-Z]{26}$/i;

/** A session of the page's own, which ends after half an hour without events. */
export class CookieSessionIdProvider implements SessionIdProvider {
  private readonly cookies: CookieStore;
  /** Pages that are opened as files keep no cookies. Theirs is here, as "<id> <end in ms>". */
  private readonly substitute: StorageSlot;

  constructor({ cookies, storage }: { cookies: CookieStore; storage: AnalyticsStorage }) {
    this.cookies = cookies;
    this.substitute = new StorageSlot(storage, STORAGE_KEY);
  }

  async getSessionId(): Promise<AnalyticsSession> {
    const current = [this.cookies.get(COOKIE_NAME), this.readSubstitute()].find(
      (id) => id && SESSION_ID.test(id),
    );
    const id = current ?? ulid();
    this.cookies.set({ key: COOKIE_NAME, value: id, maxAgeSeconds: LIFETIME_SECONDS, secure: true });
    // Reading the cookie back shows whether the document kept it.
    if (this.cookies.get(COOKIE_NAME) !== id)
      this.substitute.write(`${id} ${Date.now() + LIFETIME_SECONDS * 1000}`);
    return { id, isNewlyGenerated: id !== current };
  }

  async clearSessionId(): Promise<void> {
    this.cookies.set({ key: COOKIE_NAME, value: "", maxAgeSeconds: 0, secure: true });
    this.substitute.clear();
  }

  private readSubstitute(): string | undefined {
    // Without an entry endMs is undefined, which becomes NaN, and no time is less than that.
    const [id, endMs] = this.substitute.read()?.split(" ") ?? [];
    return Date.now() < Number(endMs) ? id : undefined;
  }
}
