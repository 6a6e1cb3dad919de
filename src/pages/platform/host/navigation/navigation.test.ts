/*
 * Checks that navigation calls turn into the right host messages. The `bind` helper gives an
 * editor binding together with the list of messages its bus has posted, and the `HostNavigation`
 * tests act through the first and then inspect the second. The last test covers the navigator for
 * outside addresses, which talks to a served fake, so it looks at the fake's calls and the
 * returned results.
 */
import { describe, expect, it, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import {
  ExternalNavigationService,
  ExternalNavigationTarget,
} from "#schemas/host_services/navigation/external_navigation.ts";
import { createPeer, serve } from "#services/host_rpc/testing/connected_peers.ts";
import { bindBaseNavigation } from "./base_navigation.ts";
import { encodeEditorUiState } from "./encode_editor_ui_state.ts";
import { HostExternalNavigator } from "./host_external_navigator.ts";
import { HostNavigation } from "./host_navigation.ts";

function bind() {
  const { bridge, bus } = createPeer({ streamLibrary: undefined });
  const bindings = bindBaseNavigation(bridge, {
    serviceName: "Navigation",
    navigateToEditor: "editor",
    navigateToLoggedInLogin: "login",
    connectNavigationEvents: "events",
  });
  return { bindings, editor: checkExists(bindings.editor), posted: bus.posted };
}

describe("base navigation", () => {
  it("has only the destinations that can be reached in full", () => {
    // `flatMap` drops the empty arrays, so a name stays only if its binding exists: three methods
    // are bound, one is left.
    expect(Object.entries(bind().bindings).flatMap(([name, entry]) => (entry ? name : []))).toEqual([
      "editor",
    ]);
  });

  it.each([
    ["https://a.example", "https://a.example/design?create&type=T1&category=C1"],
    ["null", "/design?create&type=T1&category=C1"],
  ])("makes a link on a page of origin %s that navigates only when followed", (origin, url) => {
    // A page with an opaque origin reports the string "null", which cannot start a link, so the
    // address stays relative there.
    vi.stubGlobal("location", { origin });
    const { editor, posted } = bind();
    const { createDesignAction } = new HostNavigation({ editor, target: () => "_self" });
    const action = createDesignAction({ doctype: "T1", category: "C1" });
    // `posted` is the live list, so its being empty here shows that building the action sent
    // nothing.
    expect([action.url, posted]).toEqual([url, []]);

    // The promise is not awaited, so the message must be posted before `navigate` first yields.
    void action.navigate();
    expect(posted).toMatchObject([
      { c: "editor", data: { A: "/design?create&type=T1&category=C1", D: "C" } },
    ]);
  });

  it("opens a design of a custom size, and leaves the target to the host", () => {
    const { editor, posted } = bind();
    // As JSON this is 19 bytes of UTF-8, so plain base64 would end in "==" and, for the bytes of
    // "é??", contain a "/". The expected text has neither, which tells base64url from base64.
    const ui = encodeEditorUiState({ assistant: { threadId: "é??>" } });
    void new HostNavigation({ editor }).navigateToCreateDesign({
      width: 1080,
      height: 1920,
      units: "px",
      ui,
    });
    // `toEqual` compares the whole object, so a `D` with a value would fail here.
    expect(Object(posted[0]).data).toEqual({
      A: `/design?create&width=1080&height=1920&units=px&ui=${Buffer.from('{"K":{"A":"é??>"}}').toString("base64url")}`,
    });
  });

  it("sends nothing for a size in unknown units", async () => {
    const { editor, posted } = bind();
    // Parsed from JSON because the result is untyped, which lets the unknown unit past the
    // compiler.
    const size = JSON.parse('{ "width": 1, "height": 1, "units": "pt" }');
    await expect(new HostNavigation({ editor }).navigateToCreateDesign(size)).rejects.toThrow(
      "invalid units: pt",
    );
    expect(posted).toEqual([]);
  });
});

it("opens outside addresses embedded unless told otherwise, and passes on the host's result", async () => {
  const navigateToExternalUri = vi.fn();
  const failure = { type: "ERROR", code: 1, message: "no such link" } as const;
  const navigator = new HostExternalNavigator(
    serve(ExternalNavigationService, { navigateToExternalUri, navigateToExternalUriV2: () => failure }),
  );
  const url = new URL("https://b.example/help");

  const action = navigator.navigateToExternalUriAction({ url });
  // The fake returns nothing, which counts as a navigation that was not blocked.
  expect([action.url, await action.navigate()]).toEqual([undefined, { navigationWasBlocked: false }]);
  expect(navigateToExternalUri).toHaveBeenCalledWith({
    uri: url.href,
    target: ExternalNavigationTarget.EMBEDDED,
  });
  // A failure from the host comes back as a resolved value, not as a rejection.
  expect(await navigator.navigateToExternalUriV2?.({ url })).toEqual({
    ...failure,
    navigationWasBlocked: false,
  });
});
