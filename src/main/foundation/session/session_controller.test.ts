/*
 * Changes cookies in the fixture's browsing session and checks which events and getter values of
 * the session controller follow. A shared helper records the brand and user events in the order
 * they arrive. The cases cover that order, the domain check, values that cannot be parsed, and the
 * lifetime of the analytics session id.
 */
import { expect, it } from "vitest";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { installSessionController } from "./session_controller.ts";

async function observe() {
  const foundation = await createFoundationFixture();
  const events: string[] = [];
  foundation.sessionController.on("brand-id-cookie-changed", (brandId) => events.push(`brand ${brandId}`));
  foundation.sessionController.on("active-user-cookie-changed", (profile, previous) =>
    events.push(`user ${profile?.userId} after ${previous?.userId}`),
  );
  // Taking the events also empties the list, so each expectation covers just the steps since the
  // last one.
  return { ...foundation, takeEvents: () => events.splice(0) };
}

it("tells of a change of team before the change of user, and only when there is one", async () => {
  const { browsingSession, takeEvents } = await observe();

  browsingSession.signIn({ userId: "mira", brandId: "studio" });
  expect(takeEvents()).toEqual(["brand studio", "user mira after undefined"]);

  browsingSession.signIn({ userId: "mira", brandId: "studio" });
  expect(takeEvents()).toEqual([]);

  // Same user, other team: the profile is replaced as a whole, so the user event comes too, with
  // mira on both sides.
  browsingSession.signIn({ userId: "mira", brandId: "bakery" });
  expect(takeEvents()).toEqual(["brand bakery", "user mira after mira"]);

  browsingSession.signOut();
  expect(takeEvents()).toEqual(["brand undefined", "user undefined after mira"]);

  // The sign-out left bakery as the remembered team, so theo joining bakery is a change of user
  // alone.
  browsingSession.signIn({ userId: "theo", brandId: "bakery" });
  expect(takeEvents()).toEqual(["user theo after undefined"]);
});

it.each([
  ["pelko.example", "fr"],
  [".pelko.example", "fr"],
  ["www.pelko.example", "fr"],
  ["notpelko.example", undefined],
  [undefined, undefined],
])("reads a locale cookie of %s as %s", async (domain, locale) => {
  const { browsingSession, sessionController } = await observe();
  browsingSession.setCookie("QL", "fr", { domain });
  expect(sessionController.getLocale()).toBe(locale);
});

it("starts with nobody signed in, and one report, when the user cookie is garbage", async () => {
  const { browsingSession, errorService, ...foundation } = await observe();
  browsingSession.jar.set("PQU", { name: "PQU", value: "%%%", domain: ".pelko.example", sameSite: "lax" });
  browsingSession.setCookie("PDI", "device");
  const controller = await installSessionController({
    ...foundation,
    errorService,
    defaultSession: browsingSession,
  });

  expect([controller.hasAuthCredentials(), controller.getCurrentBrandId()]).toEqual([false, undefined]);
  expect(controller.getDeviceId()).toBe("device");
  expect(errorService.reports).toHaveLength(1);
});

it("tells consent that is missing from consent that is unreadable", async () => {
  const { browsingSession, errorService, sessionController } = await observe();
  const consents: unknown[] = [];
  sessionController.on("tracking-consent-cookie-changed", (consent) => consents.push(consent));

  browsingSession.setCookie("PTC", btoa(JSON.stringify({ A: 1, B: 1, J: [5] })));
  browsingSession.setCookie("PTC", btoa("not JSON"));
  browsingSession.removeCookie("PTC");

  // A readable token gives its J list, an unreadable one an empty list and the single report, and
  // a removed cookie undefined.
  expect(consents).toEqual([[5], [], undefined]);
  expect(errorService.reports).toHaveLength(1);
});

it("lets the analytics session lapse after half an hour", async () => {
  const { browsingSession, sessionController } = await observe();
  await sessionController.setSessionId("01J");
  // A precision of -2 allows a difference of under 50 seconds around the 1800.
  expect(browsingSession.jar.get("ASI")?.expirationDate).toBeCloseTo(Date.now() / 1000 + 1800, -2);

  await sessionController.clearSessionId();
  expect(sessionController.getSessionId()).toBeUndefined();
});
