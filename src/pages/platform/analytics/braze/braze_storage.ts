/*
 * Reads, compares and clears the identifiers that the library keeps in cookies and local storage.
 * `reconcile` caches its first reading, so it has to come before `expireCookies` for the cookies'
 * ids to be known afterwards. `forgetIdentifiers` drops that cache for the next start. Access to
 * the browser's storage goes through `attempt`, so a refusal reads as nothing found.
 */
import { memoize } from "#base/memoize.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { CookieStore } from "../cookie_store.ts";
import { describeInconsistency, parseIdentifiers, type StoredIdentifiers } from "./stored_identifiers.ts";

const PROBE_KEY = "pelko.braze.localStorageProbe";
/**
 * The standard name, and the one that Gecko browsers have used for the same refusal.
 */
const QUOTA_ERRORS = ["QuotaExceededError", "NS_ERROR_DOM_QUOTA_REACHED"];
const PREFIX = "ab.storage.";
const COOKIE_ITEMS = ["deviceId", "userId", "sessionId"];

type LocalStorage = Pick<Storage, "getItem" | "key" | "length" | "removeItem" | "setItem">;

export interface BrazeStorageDeps {
  apiKey: string;
  cookies: CookieStore;
  errorService: Pick<ErrorService, "info">;
  window: { readonly localStorage: LocalStorage; readonly location: Pick<Location, "hostname"> };
}

/** What the library stores in the browser. Where local storage works, its cookies are moved there. */
export class BrazeStorage {
  /** A full storage counts, unless it is full while empty: that is how private windows refuse. */
  readonly isLocalStorageUsable = memoize(() => attempt(() => probe(this.deps.window.localStorage)) ?? false);
  private identifiers: StoredIdentifiers | undefined;
  /**
   * Survives `forgetIdentifiers`, so stopping and starting again sends no second report.
   */
  private hasReported = false;

  constructor(private readonly deps: BrazeStorageDeps) {}

  /** The identifiers as they were before the cookies were expired. */
  reconcile(): StoredIdentifiers {
    this.identifiers ??= this.readIdentifiers();
    return this.identifiers;
  }

  forgetIdentifiers(): void {
    this.identifiers = undefined;
  }

  removeCorruptMirror(): void {
    // An unreadable cookie is no reason to remove the mirror, so only failures from local storage
    // count.
    if (!this.reconcile().failures.some(({ source }) => source === "localStorage")) return;
    attempt(() => this.deps.window.localStorage.removeItem(this.nameOf("deviceId")));
  }

  /** Removes what an earlier run has left, without the library's help. */
  wipe(): void {
    attempt(() => {
      const { localStorage } = this.deps.window;
      // The names are collected before anything is removed, because a removal may shift the
      // indexes: with 0 gone, the old 1 could become 0 and be skipped.
      const keys = Array.from({ length: localStorage.length }, (_, index) => localStorage.key(index) ?? "");
      for (const key of keys) {
        // Both ends must match, which spares the page's other entries and those of another API
        // key.
        if (key.startsWith(PREFIX) && key.endsWith(this.deps.apiKey)) localStorage.removeItem(key);
      }
    });
    this.expireCookies();
  }

  expireCookies(): void {
    const { cookies, window } = this.deps;
    // One attempt for each item, so that a failure on one does not keep the others from expiring.
    for (const item of COOKIE_ITEMS)
      attempt(() => cookies.expireEverywhere(this.nameOf(item), window.location.hostname));
  }

  private readIdentifiers(): StoredIdentifiers {
    const { cookies, errorService, window } = this.deps;
    const name = this.nameOf("deviceId");
    // Storage that cannot be read counts as empty here and not as a parse failure.
    const identifiers = parseIdentifiers(
      attempt(() => cookies.getAll(name)) ?? [],
      attempt(() => window.localStorage.getItem(name)) ?? undefined,
    );
    const report = describeInconsistency(identifiers, this.isLocalStorageUsable());
    if (report && !this.hasReported) {
      this.hasReported = true;
      errorService.info(report.message, report.options);
    }
    return identifiers;
  }

  /**
   * Item "deviceId" and key "k1" give "ab.storage.deviceId.k1".
   */
  private nameOf(item: string): string {
    return `${PREFIX}${item}.${this.deps.apiKey}`;
  }
}

function probe(storage: LocalStorage): boolean {
  try {
    const text = String(Date.now());
    storage.setItem(PROBE_KEY, text);
    // Read back, since a write that throws no error may still not have been kept.
    const isKept = storage.getItem(PROBE_KEY) === text;
    storage.removeItem(PROBE_KEY);
    return isKept;
  } catch (error) {
    // A quota error with three entries stored gives true, with none false. Other errors give false
    // either way.
    return error instanceof Error && QUOTA_ERRORS.includes(error.name) && storage.length > 0;
  }
}

function attempt<T>(access: () => T): T | undefined {
  try {
    return access();
  } catch {
    // The browser may deny any access to storage. Messaging works without it.
    return undefined;
  }
}
