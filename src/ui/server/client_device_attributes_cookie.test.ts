/*
 * Runs the cookie's installer against a fake window and follows the cookie through three writes.
 * Fake timers make the wait after a resize exact to the millisecond.
 */
import { afterEach, expect, it, vi } from "vitest";
import { installClientDeviceAttributesCookie } from "./client_device_attributes_cookie.ts";

afterEach(() => vi.useRealTimers());

it("writes the cookie at once, when the colour scheme changes, and once a resize has settled", () => {
  vi.useFakeTimers();
  const schemeChanges = new EventTarget();
  // Stands for no known preference: no query matches, so the first cookie has no `E`.
  let scheme = "unknown";
  const view = Object.assign(new EventTarget(), {
    screen: { width: 1920, height: 1080 },
    innerWidth: 800,
    innerHeight: 600,
    document: { cookie: "" },
    // `matches` is fixed when the query is made, so a changed scheme is seen only by asking again.
    matchMedia: (query: string) => ({
      matches: query.includes(scheme),
      addEventListener: schemeChanges.addEventListener.bind(schemeChanges),
    }),
  });
  vi.stubGlobal("window", view);
  const cookieOf = (json: object) =>
    `PCDA=${btoa(JSON.stringify(json))}; path=/; max-age=2592000; SameSite=Lax; Secure`;

  installClientDeviceAttributesCookie();
  expect(view.document.cookie).toBe(cookieOf({ A: 1080, B: 1920, C: 600, D: 800 }));

  scheme = "dark";
  schemeChanges.dispatchEvent(new Event("change"));
  // Assigns each width to the view in turn. The second resize comes 299 ms after the first and
  // restarts the wait, so 900 is never written.
  for (view.innerWidth of [900, 1000]) {
    view.dispatchEvent(new Event("resize"));
    vi.advanceTimersByTime(299);
  }
  // The scheme change was written at once, while the width was still 800.
  expect(view.document.cookie).toBe(cookieOf({ A: 1080, B: 1920, C: 600, D: 800, E: "C" }));
  vi.advanceTimersByTime(1);
  expect(view.document.cookie).toBe(cookieOf({ A: 1080, B: 1920, C: 600, D: 1000, E: "C" }));
});
