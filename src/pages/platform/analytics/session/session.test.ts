/*
 * Tests both sources of a session id: the page's own, kept in a cookie or in storage, and the
 * host's. Providers are opened on storages that work or refuse every write, and must behave alike
 * on both. Fake timers move the clock for the page's session, whose end is a time in milliseconds.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { type AnalyticsStorage, InMemoryStorage } from "#services/analytics/analytics_storage.ts";
import { CookieStore } from "../cookie_store.ts";
import { CookieDocument } from "../testing/cookie_document.ts";
import { CookieSessionIdProvider } from "./cookie_session_id_provider.ts";
import { HostSessionIdProvider } from "./host_session_id_provider.ts";

const HALF_AN_HOUR = 30 * 60 * 1000;

/**
 * Reading still works and finds nothing, so whatever a provider remembers here comes from its own
 * memory.
 */
class FullStorage extends InMemoryStorage {
  override setItem(): never {
    throw new DOMException("Full", "QuotaExceededError");
  }
}

describe("a page's own session", () => {
  beforeEach(() => {
    vi.useFakeTimers();
    return () => void vi.useRealTimers();
  });

  // The default document ignores what is written to it, so the session has to fall back on the
  // storage.
  const open = (storage: AnalyticsStorage, document = new CookieDocument()) =>
    new CookieSessionIdProvider({ cookies: new CookieStore(document), storage });

  it("renews a valid cookie, and replaces any other", async () => {
    const id = "01arz3ndektsv4rrffq69g5fav";
    // ASIA begins like the cookie's name and must not be taken for it. The id is in lower case,
    // which is valid too.
    const document = new CookieDocument(`ASIA=1; ASI=${id}`);
    expect(await open(new InMemoryStorage(), document).getSessionId()).toEqual({
      id,
      isNewlyGenerated: false,
    });
    // Even a known id is written again, for another 1800 seconds.
    expect(document.written).toEqual([`ASI=${id};max-age=1800;path=/; SameSite=None; Secure;`]);

    // Yields "01urz3…", and u is not a letter of the ULID alphabet.
    const invalid = new CookieDocument(`ASI=${id.replace("a", "u")}`);
    expect(await open(new InMemoryStorage(), invalid).getSessionId()).toMatchObject({
      isNewlyGenerated: true,
    });
  });

  it("is shared by pages without cookies, apart from the host's", async () => {
    const storage = new InMemoryStorage();
    const { id } = await open(storage).getSessionId();
    expect(await open(storage).getSessionId()).toEqual({ id, isNewlyGenerated: false });
    // The host's provider keeps its last seen id under "ASI" in the same kind of storage, so the
    // page's session must stay away from that key.
    expect(storage.getItem("ASI")).toBeNull();
  });

  it.each([InMemoryStorage, FullStorage])(
    "lasts until a long pause or until it is cleared (%o)",
    async (Storage) => {
      const provider = open(new Storage());
      const startsSessionAfter = async (ms: number) => {
        vi.advanceTimersByTime(ms);
        return (await provider.getSessionId()).isNewlyGenerated;
      };
      expect(await startsSessionAfter(0)).toBe(true);
      // Two pauses of a millisecond under half an hour add up to almost an hour, yet the session
      // lasts, since each request prolongs it. A pause of exactly half an hour ends it.
      expect(await startsSessionAfter(HALF_AN_HOUR - 1)).toBe(false);
      expect(await startsSessionAfter(HALF_AN_HOUR - 1)).toBe(false);
      expect(await startsSessionAfter(HALF_AN_HOUR)).toBe(true);
      await provider.clearSessionId();
      expect(await startsSessionAfter(0)).toBe(true);
    },
  );
});

describe("the host's session", () => {
  function createHost() {
    let sessionId = "first";
    return {
      getSessionId: async () => ({ sessionId }),
      resetSessionId: async () => {
        sessionId = "second";
      },
    };
  }

  it.each([InMemoryStorage, FullStorage])(
    "is new to one event only, until the host replaces it (%o)",
    async (Storage) => {
      const provider = HostSessionIdProvider.create(createHost(), new Storage());
      // Both requests are under way at once. The first notes the id before the second compares, so
      // just one of them reports it as new.
      expect(await Promise.all([provider?.getSessionId(), provider?.getSessionId()])).toEqual([
        { id: "first", isNewlyGenerated: true },
        { id: "first", isNewlyGenerated: false },
      ]);
      // This host offers no clearSessionId, so its reset takes that place and brings "second".
      await provider?.clearSessionId();
      expect(await provider?.getSessionId()).toEqual({ id: "second", isNewlyGenerated: true });
    },
  );

  it("is not used unless the host can also reset it", () => {
    const { getSessionId } = createHost();
    expect(HostSessionIdProvider.create({ getSessionId }, new InMemoryStorage())).toBeUndefined();
  });
});
