/*
 * Reads a bootstrap from a made-up page global and address, once with the defaults and once with
 * both options on.
 */
import { expect, it } from "vitest";
import { createBootstrapReader } from "#base/bootstrap/read_bootstrap.ts";
import { BaseBootstrap, RenderMode, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { readPageBootstrap } from "./read_page_bootstrap.ts";

/**
 * In the short-keyed form in which a page carries it, so that it can also be compared with the
 * serialized result.
 */
const BASE = {
  "A?": "B",
  E: "abc",
  F: {
    "A?": "C",
    b: "https://key@errors.example/1",
    l: [{ A: "sizes", B: { "A?": "E", A: [{ "A?": "C", A: 7 }] } }],
  },
  G: "CLIENT_FULL",
  I: "C",
  O: { "A?": "D" },
  Q: "C",
  a: { K: "desktop", G: "https://www.pelko.example" },
  d: { A: "" },
  b: { "A?": "N", D: { a: "DESKTOP_APP", c: "fr" }, S: true },
};

function read(base: object) {
  // Tries to change one value in each section. Both the address and the global are made anew for
  // each read.
  const location = { search: "?bootstrap.base.E=changed&bootstrap.page.A=2" };
  const global = { base, page: { A: 1 } };
  return {
    global,
    ...readPageBootstrap((json) => json, createBootstrapReader({ bootstrap: global, location })).bootstrap,
  };
}

it("reads both sections, and ignores the address unless the base section allows it", () => {
  const { base, page, global } = read(BASE);
  expect(base).toMatchObject({
    mode: "REAL",
    commit: "abc",
    renderMode: RenderMode.CLIENT_FULL,
    runtime: Runtime.ELECTRON,
    initialOfflineStatus: OfflineStatus.OFFLINE,
    errorService: {
      impl: "SENTRY",
      extra: [{ name: "sizes", value: { values: [{ type: "INT", value: 7 }] } }],
    },
    httpService: { app: "desktop", serverRoot: "https://www.pelko.example" },
    analyticsService: {
      impl: "PRODUCT_ANALYTICS",
      eventProperties: { locale: "fr" },
      disableIndexedDbUsageInElectron: true,
    },
  });
  // The round trip shows that deserializing lost nothing.
  expect(BaseBootstrap.serialize(base)).toEqual(BASE);
  // The page keeps its 1 despite the address, and both sections are gone from the global once
  // read.
  expect([page, global]).toEqual([{ A: 1 }, {}]);
});

it("overrides both sections and retains the page's when asked to", () => {
  // The override shows in the result only: page reads 2, while the retained global still holds 1.
  expect(read({ ...BASE, L: true, N: true })).toMatchObject({
    base: { commit: "changed" },
    page: { A: 2 },
    global: { page: { A: 1 } },
  });
});
