import { randomUUID } from "node:crypto";
import { failure, json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

const TOKEN_LIFETIME_MS = 60 * 60 * 1000;

/** Hands out a token for each API service, and lets no write to that service pass without it. */
export const csrfRoutes = ({ csrfTokens }: ServiceState): Routes => ({
  "GET /_ajax/csrf3/:service": (_, { service = "" }) => {
    const token = csrfTokens.get(service) ?? randomUUID();
    csrfTokens.set(service, token);
    return json({ A: token, B: Date.now() + TOKEN_LIFETIME_MS });
  },
  "/_ajax/:service{/*}?": ({ method, headers }, { service = "" }) => {
    if (method === "GET" || method === "HEAD") return undefined;
    const token = headers["x-csrf-token"];
    if (!token) return failure(403, "The request has no CSRF token.");
    return token === csrfTokens.get(service) ? undefined : failure(418, "CSRF token expired");
  },
});
