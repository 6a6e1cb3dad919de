/*
 * Keeps a visitor's tracking consent in the PTC cookie. The default route leaves an existing value
 * as it is and otherwise grants full consent; the other replaces it with the choice in the body.
 */
import { consentValue, FULL_CONSENT, setCookies } from "../cookies.ts";
import { json } from "../http/reply.ts";
import { member } from "../http/request.ts";
import type { Routes } from "../http/router.ts";

/** Functionality, performance, targeting and social media, in the order of their consent bits. */
const CATEGORY_KEYS = ["A", "B", "C", "D"];

export const consentRoutes = (): Routes => ({
  "POST /_ajax/privacypreference/trackingconsent/default/add": (request) =>
    json({}, setCookies(request, { PTC: request.cookies.PTC ?? consentValue(FULL_CONSENT, true) })),
  "POST /_ajax/privacypreference/trackingconsent/add": (request) => {
    // A and C chosen give 1 | 4 = 5. A missing or falsy key leaves its bit at 0.
    const consent = CATEGORY_KEYS.reduce(
      (bits, key, bit) => (member(request.json, key) ? bits | (1 << bit) : bits),
      0,
    );
    return json({ A: [consent] }, setCookies(request, { PTC: consentValue(consent) }));
  },
});
