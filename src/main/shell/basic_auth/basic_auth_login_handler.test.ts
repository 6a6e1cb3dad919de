/*
 * Drives the login handler with made-up challenges and judges it by the user name that reaches
 * completeLogin. Each test gets a fresh handler, whose prompt is a promise that the test settles
 * itself and so decides when the user types or gives up.
 */
import { expect, it, vi } from "vitest";
import { BasicAuthLoginHandler } from "./basic_auth_login_handler.ts";

const BASE = "https://www.pelko-staging.example";

function setUp() {
  const typed = Promise.withResolvers<{ username: string; password: string }>();
  const exitApp = vi.fn();
  const handler = new BasicAuthLoginHandler({
    baseUrl: new URL(BASE),
    exitApp,
    // A window has to exist, since the handler ignores challenges without one.
    getAppWindow: () => ({ async loadWindowChrome() {} }),
    getBasicAuthCreds: () => typed.promise,
    initialCreds: { username: "initial", password: "" },
    loginRealm: "Pelko",
    loginScheme: "basic",
  });

  /** The user name that the challenge was answered with. */
  async function challenge({ url = BASE, isProxy = false, realm = "Pelko", scheme = "basic" } = {}) {
    const completeLogin = vi.fn();
    const details = { authUrl: new URL(url), isProxy, realm, scheme };
    await handler.handleLogin({ ...details, beginLogin() {}, completeLogin });
    // Undefined means that completeLogin was not called, so the challenge was left alone.
    return completeLogin.mock.lastCall?.[0];
  }
  return { challenge, exitApp, typed };
}

// A port becomes part of the host, which then no longer ends in the apps domain, and
// "evilpelko-apps" lacks the dot that must come before it.
it.each([
  [{ url: "https://app-1.pelko-apps-staging.example/a" }, "initial"],
  [{ url: "https://app-1.pelko-apps-staging.example:8443/" }, undefined],
  [{ url: "http://app-1.pelko-apps-staging.example/" }, undefined],
  [{ url: "https://evilpelko-apps-staging.example/" }, undefined],
  [{ url: "https://app-1.pelko-apps-dev.example/" }, undefined],
  [{ isProxy: true }, undefined],
  [{ realm: "pelko" }, undefined],
  [{ scheme: "digest" }, undefined],
])("answers %j with %s", async (details, expected) => {
  expect(await setUp().challenge(details)).toBe(expected);
});

it("tries the initial credentials once, then asks for one challenge at a time", async () => {
  const { challenge, typed } = setUp();
  expect(await challenge()).toBe("initial");
  // Not awaited: the handler marks itself as waiting before its first await, so the next challenge
  // is already turned away.
  const second = challenge();
  expect(await challenge()).toBeUndefined();
  typed.resolve({ username: "typed", password: "" });
  expect(await second).toBe("typed");
  expect(await challenge()).toBe("typed");
});

it("exits when the user gives no credentials", async () => {
  const { challenge, exitApp, typed } = setUp();
  // Uses up the initial credentials, so that the second challenge has to ask the user.
  await challenge();
  typed.reject(new Error("closed"));
  await challenge();
  expect(exitApp).toHaveBeenCalledOnce();
});
