/*
 * Sends requests to the service under "/_ajax" and throws on a status outside 200 to 299. A post
 * takes two requests, since it first fetches a token to send back in a header. Signing in uses
 * fetch directly, because its route lies outside that prefix.
 */
import type { Wire } from "./bridge/connection.ts";

async function send(
  path: string,
  init: RequestInit & { headers?: Record<string, string> } = {},
): Promise<Wire> {
  const response = await fetch(`/_ajax${path}`, {
    ...init,
    headers: { "x-pelko-accept-prefix": "no-prefix", ...init.headers },
  });
  if (!response.ok) throw new Error(`The service answered with status ${response.status}.`);
  return response.json();
}

export async function post(path: string, body: object): Promise<Wire> {
  // The path must begin with a slash: "/designs/7" splits into "", "designs" and "7", so the token
  // is fetched for "designs".
  const { A: token } = await send(`/csrf3/${path.split("/")[1]}`);
  const headers = { "content-type": "application/json", "x-csrf-token": String(token) };
  return send(path, { method: "POST", headers, body: JSON.stringify(body) });
}

/** Changes the session's cookies without leaving the page. */
export async function logIn(query: { user?: string; brand?: string }): Promise<void> {
  const response = await fetch(`/login/switch?${new URLSearchParams({ ...query, redirect: "/_online" })}`);
  if (!response.ok) throw new Error("That account could not be signed in.");
}
