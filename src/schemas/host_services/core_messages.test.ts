/*
 * Pins the wire form of the bridge's core messages, so that a changed field number shows up as a
 * failing example. The first two groups pair wire objects with the values they stand for, and the
 * second also feeds in capability records that must be refused. The last test compares the
 * declarations themselves, looking for keys and numbers that are used twice.
 */
import { describe, expect, it } from "vitest";
import { itReadsAndWritesBack } from "../testing/wire_examples.ts";
import { GuestAppChromeService } from "./app/app_chrome.ts";
import { AppHostService } from "./app/app_host.ts";
import { HOST_SERVICES, HostCapabilities } from "./capabilities/host_capabilities.ts";
import { BaseNavigationService, NavigationTarget } from "./navigation/base_navigation.ts";
import { ExternalNavigationService, ExternalNavigationTargetV2 } from "./navigation/external_navigation.ts";
import { otherHostsCapabilityFields } from "./other_hosts/capability_fields.ts";
import { TabManagementService } from "./tabs/tab_management.ts";

describe("app host, navigation and tab messages", () => {
  const { connectEvents } = AppHostService.methods;
  const { navigateToExternalUriV2 } = ExternalNavigationService.methods;
  const tabs = TabManagementService.methods;

  // A row holds a name, a codec, the wire object and the value expected from it. Wire keys are
  // letters that stand for field numbers, `A` being 1, and `A?` tells which case of a oneof is
  // meant. Expected values may name just some fields: the outside address leaves out the
  // `mailto:a` under `A`. A flag missing on the wire reads as false, as `isFocused` does for tab
  // `t1`.
  itReadsAndWritesBack([
    [
      "a host event",
      connectEvents.toClient,
      { "A?": "B", A: "e1", a: "/design" },
      { event: "WILL_NAVIGATE_SAME_CONTENT", id: "e1", url: "/design" },
    ],
    ["its reply", connectEvents.toServer, { A: "e1" }, { serverMessageId: "e1", defaultPrevented: false }],
    [
      "a gradient",
      GuestAppChromeService.methods.setTitleBarGradient.request,
      { A: [{ A: "#fff", B: 0 }, { A: "#000" }] },
      { stops: [{ color: "#fff", positionPercent: 0 }, { color: "#000" }] },
    ],
    [
      "a way to the editor",
      BaseNavigationService.methods.navigateToEditor.request,
      { A: "/design", D: "B", B: "D1" },
      { path: "/design", target: NavigationTarget.BLANK, documentId: "D1" },
    ],
    [
      "an outside address",
      navigateToExternalUriV2.request,
      { A: "mailto:a", B: "C" },
      { target: ExternalNavigationTargetV2.SYSTEM },
    ],
    [
      "its failure",
      navigateToExternalUriV2.response,
      { "A?": "B", A: "A", B: "no" },
      { type: "ERROR", code: 1, message: "no" },
    ],
    [
      "a grouped tab list",
      tabs.getTabs2.response,
      {
        A: [
          { "A?": "A", A: "t1", B: "Home", D: true },
          {
            "A?": "B",
            A: "g1",
            C: "#000000",
            D: "",
            E: [{ "A?": "A", A: "t2", E: "icon.png", B: "Poster", G: false, C: true }],
          },
        ],
        B: true,
      },
      {
        tabs: [
          { type: "SINGLE", isHome: true, isFocused: false },
          {
            type: "GROUP",
            isCollapsed: false,
            tabs: [{ faviconUrl: "icon.png", isDiscarded: false, isFocused: true }],
          },
        ],
        enableTabCreation: true,
      },
    ],
    [
      "a move between windows",
      tabs.moveTabsToCurrentWindow.request,
      { A: ["t1", "t2"], D: "w1", B: 2, C: "t2" },
      { tabsIds: ["t1", "t2"], originTabHostId: "w1", insertPosition: 2, focusedTabId: "t2" },
    ],
  ]);
});

describe("HostCapabilities", () => {
  // `A` is the service's name, and the other letters hold the names to call its methods by. The
  // refusals below reuse this record with `D` taken away.
  const appHost = { A: "AppHostService", B: "exit", C: "broadcastRenderComplete", D: "reload" };

  itReadsAndWritesBack([
    [
      "another host's record",
      HostCapabilities,
      {
        BC: { A: "Chrome", B: "overlay" },
        F: appHost,
        M: { A: "Assets", B: "fetch" },
        BB: { A: "Telemetry" },
      },
      {
        appChrome: { setDisplayAsOverlay: "overlay" },
        assetFetcher: { pluginName: "Assets", fetchImage: "fetch" },
        telemetry: { serviceName: "Telemetry" },
      },
    ],
  ]);

  it.each([{}, { F: { ...appHost, D: undefined } }, { F: appHost, Bo: { A: "Canvas" } }])(
    "refuses %j for what it lacks",
    (wire) => {
      // The first record has no `appHost`, the second has one without a required method, and the
      // third has a complete one beside another service's record that lacks a required field. So
      // an optional service may be left out, but not sent half filled.
      expect(() => HostCapabilities.deserialize(wire)).toThrow("Expected required");
    },
  );

  it("gives every service a key and a number of its own, and every method a number", () => {
    const otherHosts = Object.entries(otherHostsCapabilityFields()).map(([key, { tag }]) => ({ key, tag }));
    // Both sources go into one message in `createCapabilitiesMessage`, so they must be checked
    // together.
    const fields = [...HOST_SERVICES, ...otherHosts];
    // Returns the values that occurred earlier in the list: for 3, 5, 3 the last 3 has index 2 but
    // is first found at 0, which gives `[3]`.
    const taken = (values: readonly unknown[]) =>
      values.filter((value, index) => values.indexOf(value) < index);
    // A repeated key would raise no error when the message is built, because the later field just
    // replaces the earlier one.
    expect(taken(fields.map(({ key }) => key)), "keys already taken").toEqual([]);
    expect(taken(fields.map(({ tag }) => tag)), "numbers already taken").toEqual([]);
    for (const { methods, serviceName } of HOST_SERVICES) {
      // Starts with 1 because `declareService` gives that number to `serviceName` in the
      // capability record, so no method may take it.
      const tags = [1, ...Object.values(methods).map(({ tag }) => tag)];
      expect(taken(tags), `numbers already taken in ${serviceName}`).toEqual([]);
    }
  });
});
