/*
 * Changes the signed-in account or the locale through cookies and then redirects. The routes share
 * continueWith for this; a switch that finds no account answers 403 instead and sets no cookie.
 */
import { activeUserValue, readAccount, setCookies } from "../cookies.ts";
import { findAccount } from "../data/accounts.ts";
import { failure, redirect } from "../http/reply.ts";
import type { ServiceRequest } from "../http/request.ts";
import type { Routes } from "../http/router.ts";

/** Changes the cookies and goes on to the path under "redirect", or home. */
function continueWith(request: ServiceRequest, cookies: Record<string, string | undefined>) {
  const { url } = request;
  // URL.parse gives null for an unreadable target. That case and a target on another origin both
  // end at "/".
  const target = URL.parse(url.searchParams.get("redirect") ?? "/", url.origin);
  return redirect(target?.origin === url.origin ? target.href : "/", setCookies(request, cookies));
}

/** There are no passwords: naming a user signs them in. */
export const sessionRoutes = (): Routes => ({
  "GET /login/switch": (request) => {
    const query = request.url.searchParams;
    // Without "user" the current user is kept, so "?brand=X" alone switches the team.
    const account = findAccount(query.get("user") ?? readAccount(request)?.user.id, query.get("brand"));
    return account
      ? continueWith(request, { PQU: activeUserValue(account) })
      : failure(403, "No such user or team.");
  },
  "GET /logout": (request) => continueWith(request, { PQU: undefined }),
  "GET /locale/:locale([a-zA-Z0-9\\-]+)": (request, { locale }) => continueWith(request, { QL: locale }),
});
