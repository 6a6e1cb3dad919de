/*
 * Plays both steps of a payment: the checkout page offers three outcomes, and the finish route
 * redirects the chosen one to a "pelko:" address.
 */
import { promptPage } from "../document.ts";
import { redirect } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";

/** A payment provider on an origin of its own. With "?v2" it reports in the newer form. */
export const paymentRoutes = (): Routes => ({
  "GET https://pay.example/checkout": ({ url }) => {
    // The v2 marker has to travel along, because the finish route sees only its own query.
    const finish = (status: string) => `/finish?status=${status}${url.searchParams.has("v2") ? "&v2" : ""}`;
    return promptPage("Pelko for one year", "This is a practice payment. Nobody is charged.", {
      Pay: finish("AUTHORIZED"),
      "Use a declined card": finish("REFUSED"),
      Cancel: finish("CANCELLED"),
    });
  },
  "GET https://pay.example/finish": ({ url }) => {
    // In the newer form this is encoded as one value, so "status=REFUSED" becomes
    // "status%3DREFUSED".
    const outcome = `status=${url.searchParams.get("status")}`;
    return redirect(
      url.searchParams.has("v2")
        ? `pelko://external-payment-v2?queryString=${encodeURIComponent(outcome)}`
        : `pelko://external-payment?${outcome}`,
    );
  },
});
