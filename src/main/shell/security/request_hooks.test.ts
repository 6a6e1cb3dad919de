/*
 * Checks the request scheme filter and the policy injection without a running shell. Each fake
 * hook calls the listener at once with a made-up request, and a mock collects what the listener
 * answers.
 */
import { expect, it, vi } from "vitest";
import { installCspInjection } from "./csp_injection.ts";
import { installRequestSchemeFilter } from "./request_scheme_filter.ts";

// Two rows turn on details of the path: `..%2Fsecret` decodes and normalises to `/Apps/secret`,
// outside the root, and `-evil` shares the folder's name but not the slash that ends it.
it.each([
  ["file:///Apps/My%20%5Bapp%5D/dist/index.html", true, true],
  ["file:///Apps/My%20[app]/dist/index.html?a=..", true, true],
  ["file:///Apps/My%20[app]-evil/index.html", false, false],
  ["file:///Apps/My%20[app]/..%2Fsecret", false, false],
  ["file://server/Apps/My%20[app]/index.html", false, false],
  ["file:///etc/passwd", false, false],
  ["https://any.example/", true, true],
  ["pelko-file://token/", true, true],
  ["http://any.example/", false, true],
  ["devtools://devtools/bundled/", false, true],
  ["ftp://any.example/", false, false],
])("a request for %s: passes %s in production, %s in development", (url, ...expected) => {
  // One mock collects both answers, so the loop's order, production then development, must match
  // the order of the two columns.
  const answer = vi.fn();
  for (const allowInsecureProtocols of [false, true]) {
    installRequestSchemeFilter(
      {
        allowInsecureProtocols,
        customSchemes: ["pelko-file"],
        rootDirectoryUrl: new URL("file:///Apps/My%20%5Bapp%5D"),
      },
      { onBeforeSendHeaders: (listener) => listener({ url }, answer) },
    );
  }
  expect(answer.mock.calls).toEqual(expected.map((passes) => [{ cancel: !passes }]));
});

it("lets the application's files through when it was started by a path with a small drive letter", () => {
  const answer = vi.fn();
  // Prefixes are compared with regard to case. The root becomes `/C:/Pelko/app.asar/`, with which
  // the requested path then begins.
  installRequestSchemeFilter(
    {
      allowInsecureProtocols: false,
      customSchemes: [],
      rootDirectoryUrl: new URL("file:///c:/Pelko/app.asar"),
    },
    { onBeforeSendHeaders: (listener) => listener({ url: "file:///C:/Pelko/app.asar/index.html" }, answer) },
  );
  expect(answer).toHaveBeenCalledExactlyOnceWith({ cancel: false });
});

// An exempt origin stands for itself alone, so `sub.bank.example` gains the policy. An exempt
// domain includes subdomains at any depth, but not a name that merely ends in the same letters.
it.each([
  ["https://www.pelko.example/", false],
  ["https://bank.example/pay", false],
  ["https://sub.bank.example/pay", true],
  ["https://captcha.example/", false],
  ["https://a.b.captcha.example/", false],
  ["https://notcaptcha.example/", true],
])("a response from %s gains the policy: %s", (url, gainsPolicy) => {
  const answer = vi.fn();
  const responseHeaders = { "content-security-policy": ["img-src 'none'"], Vary: ["origin"] };
  installCspInjection(
    {
      allowInsecureProtocols: false,
      remoteRoutes: { isServiceUrl: (origin) => origin === "https://www.pelko.example" },
    },
    { onHeadersReceived: (listener) => listener({ url, responseHeaders }, answer) },
    { origins: ["https://bank.example"], domains: ["captcha.example"] },
  );
  // The new policy is added beside the old one. Browsers enforce every policy they receive, so the
  // server's own still applies.
  const policies = ["img-src 'none'", "script-src * 'unsafe-inline'"];
  expect(answer).toHaveBeenCalledExactlyOnceWith(
    gainsPolicy ? { responseHeaders: { "content-security-policy": policies, Vary: ["origin"] } } : {},
  );
});
