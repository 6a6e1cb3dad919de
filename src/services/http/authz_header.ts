import type { ClientContextStore } from "./client_context_store.ts";

const ACTIVE_USER_COOKIE = /^\s*PQU\s*=(.*)$/s;

/** The authorisation token, unless the cookies that go along already name the same user beyond doubt. */
export function resolveAuthzHeader(
  { activeUserToken, authToken, authzToken }: ClientContextStore,
  readCookieString: () => string,
): string | undefined {
  if (authToken || !activeUserToken || !authzToken) return authzToken;
  return soleActiveUserCookie(readCookieString) === activeUserToken ? undefined : authzToken;
}

function soleActiveUserCookie(readCookieString: () => string): string | undefined {
  try {
    const values = readCookieString()
      .split(";")
      .flatMap((cookie) => ACTIVE_USER_COOKIE.exec(cookie)?.[1]?.trim() ?? []);
    return values.length === 1 ? values[0] : undefined;
  } catch {
    // A sandboxed document refuses access to its cookies.
    return undefined;
  }
}
