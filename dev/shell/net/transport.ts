/*
 * Sends one logical request over Node's HTTP client and follows it to its final response. The
 * exchange calls itself for a redirect or a login, and each round passes through the request
 * hooks, the cookie jar and the stored logins of the session. Those are shared state: what one
 * round stores, the next one sends. The caller gets the last response with its body unread, and
 * the chain of addresses that led there.
 */
import http, { type IncomingMessage } from "node:http";
import https from "node:https";
import type { Session } from "../session/session.ts";
import { toNetError } from "./errors.ts";

const MAX_REDIRECTS = 20;
const REDIRECTS = [301, 302, 303, 307, 308];

export interface Exchange {
  readonly session: Session;
  readonly url: string;
  readonly method: string;
  /** With names in lower case. */
  readonly headers: Record<string, string>;
  readonly body?: Buffer | undefined;
  readonly withCookies: boolean;
  readonly signal: AbortSignal;
  /** Refuses a redirect by throwing. */
  onRedirect?(response: IncomingMessage, method: string, url: string): void;
  /** Gives "name:password" when the server asks for a login. */
  onLogin?(challenge: Electron.AuthInfo): Promise<string | undefined>;
}

function parseSetCookie(header: string, url: string): Electron.CookiesSetDetails {
  // Splits at the first "=" only: "a=b=c" gives "a" and "b=c", and a bare "Secure" gets an empty
  // text.
  const [[name, value] = [], ...rest] = header.split(";").map((part) => part.trim().split(/=(.*)/));
  const attributes = new Map(rest.map(([key = "", text = ""]) => [key.toLowerCase(), text]));
  const maxAge = attributes.get("max-age");
  const expires = attributes.get("expires");
  // Max-Age wins over Expires, and "0" counts too, being a non-empty string. With neither, the
  // date stays undefined and the cookie lasts for the session.
  const expiresAt = maxAge ? Date.now() + Number(maxAge) * 1000 : expires && Date.parse(expires);
  const sameSite = attributes.get("samesite")?.toLowerCase();
  return {
    url,
    name,
    value,
    domain: attributes.get("domain"),
    path: attributes.get("path"),
    secure: attributes.has("secure"),
    httpOnly: attributes.has("httponly"),
    expirationDate: typeof expiresAt === "number" ? Math.max(Math.floor(expiresAt / 1000), 1) : undefined,
    sameSite: sameSite === "none" ? "no_restriction" : sameSite === "strict" ? "strict" : "lax",
  };
}

async function sendOnce({
  session,
  url,
  method,
  headers: given,
  body,
  withCookies,
  signal,
}: Exchange): Promise<IncomingMessage> {
  // The given headers come last and so override the default user agent. Stored cookies and logins
  // are added after the hooks have run, so hooks don't see them.
  const headers = await session.webRequest.filterRequest(
    { url, method, resourceType: "other" },
    { "user-agent": session.getUserAgent(), ...given },
  );
  if (!headers) throw new Error("net::ERR_BLOCKED_BY_CLIENT");
  const cookies = withCookies ? await session.cookies.get({ url }) : [];
  // Replaces a cookie header that was given, but an empty jar leaves it alone.
  if (cookies.length > 0) headers.cookie = cookies.map(({ name, value }) => `${name}=${value}`).join("; ");
  const login = session.logins.get(new URL(url).origin);
  if (login) headers.authorization ??= `Basic ${Buffer.from(login).toString("base64")}`;

  const response = await new Promise<IncomingMessage>((resolve, reject) => {
    // A connection of its own: a kept one that the server has just closed would fail the request.
    (url.startsWith("https:") ? https : http)
      .request(url, { method, headers, signal, agent: false }, resolve)
      .on("error", (error) => reject(toNetError(error)))
      .end(body);
  });
  // Stored before the response is handed on, so that a redirected request already carries them.
  for (const header of (withCookies && response.headers["set-cookie"]) || [])
    await session.cookies.set(parseSetCookie(header, url));
  return response;
}

/** A request from the main process, with the session's cookies, logins and hooks. */
export async function exchange(
  request: Exchange,
  visited: string[] = [],
): Promise<{ response: IncomingMessage; urlChain: string[] }> {
  const urlChain = [...visited, request.url];
  // The first address counts too: 19 redirects are followed, and the twentieth throws before it is
  // sent.
  if (urlChain.length > MAX_REDIRECTS) throw new Error("net::ERR_TOO_MANY_REDIRECTS");
  const response = await sendOnce(request);
  const {
    statusCode = 0,
    headers: { location, "www-authenticate": challenge },
  } = response;

  if (location && REDIRECTS.includes(statusCode)) {
    const url = new URL(location, request.url).href;
    // 307 and 308 repeat the method and body. After a 302, a POST goes on as a GET without a body.
    const next =
      statusCode >= 307 ? { ...request, url } : { ...request, url, method: "GET", body: undefined };
    // Nobody will read this body, and unread data would keep the socket open.
    response.resume();
    request.onRedirect?.(response, next.method, url);
    return exchange(next, urlChain);
  }
  if (statusCode === 401 && challenge?.startsWith("Basic")) {
    const { origin, hostname: host, port } = new URL(request.url);
    const realm = /realm="(.*?)"/.exec(challenge)?.[1] ?? "";
    const login = await request.onLogin?.({
      isProxy: false,
      scheme: "basic",
      host,
      port: Number(port || 443),
      realm,
    });
    // Without a login the 401 itself is the caller's answer.
    if (login !== undefined) {
      request.session.logins.set(origin, login);
      response.resume();
      // Passes the earlier chain, since this address is added again on the retry.
      return exchange(request, visited);
    }
  }
  return { response, urlChain };
}
