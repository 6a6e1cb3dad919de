/*
 * Checks how the page learns what its host offers, with both ends running in one process.
 * `connect` registers a set of servers on the host peer and gives back the page's bridge, so the
 * tests pass through real calls and not a stubbed client. The first test follows the offer from
 * the host into the span and the required-service check, the second the checks on single methods,
 * and the third `AppHost` on top of an offer.
 */
import { describe, expect, it, vi } from "vitest";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { createClient } from "#services/host_rpc/client.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import { connectPeers, createPeer } from "#services/host_rpc/testing/connected_peers.ts";
import { NoopSpan, NoopTracer } from "#services/telemetry/tracing/noop.ts";
import { AppHost } from "./app_host.ts";
import { getHostCapabilities } from "./capabilities.ts";
import {
  CHROME_HOST_SERVICES,
  requireBaseNavigation,
  requireChromeCapabilities,
  requireTabManagement,
} from "./chrome_capabilities.ts";
import { bindBaseNavigation } from "./navigation/base_navigation.ts";

const appHost = { exit() {}, broadcastRenderComplete() {}, reload() {} };

/**
 * Each call makes a fresh pair of peers, so what one test registers can't show up in another's
 * offer.
 */
function connect(servers: HostServiceServers) {
  const { host, page } = connectPeers();
  registerHostServices(host.registry, servers);
  return page.bridge;
}

// The host also registers `echo`, which the page doesn't name, so the count stays at 3 and the
// list leaves it out.
it("reads the services that the page names, and says in its span which are offered", async () => {
  const hostRpcService = connect({
    appHost,
    tabManagement: {},
    baseNavigation: {},
    echo: { echo: (request) => request },
  });
  const span = new NoopSpan();
  const setAttribute = vi.spyOn(span, "setAttribute");
  const tracer = new NoopTracer();
  // The callback may come straight after the parent span or after one further argument, and either
  // way it gets the spied span.
  tracer.runAsync = (_name, _parent, ...args) => (args.length === 1 ? args[0] : args[1])(span);

  const { services } = await getHostCapabilities({
    hostRpcService,
    services: CHROME_HOST_SERVICES,
    tracer,
    parentSpan: span,
  });
  expect(services.tabManagement).toEqual({ serviceName: "TabManagementService" });
  expect(setAttribute.mock.calls).toEqual([
    ["service_count", 3],
    ["services", "appHost,baseNavigation,tabManagement"],
  ]);
  expect(() => requireChromeCapabilities(services)).toThrow(
    "Capability for required service, `AnalyticsV2Service`, is nullish.",
  );
});

// `selectTabs` and `openContextMenu` are both absent; the error names `selectTabs` because it
// stands earlier in the checked list.
it("names the first method that the tab bar can't do without", () => {
  const { bridge } = createPeer();
  expect(() =>
    requireTabManagement(bridge, {
      serviceName: "T",
      closeTab: "a",
      createTab: "b",
      getTabs: "c",
      focusTab: "d",
    }),
  ).toThrow("Capability for required service method, `TabManagementService::selectTabs`, is nullish.");
  const bindings = bindBaseNavigation(bridge, {
    serviceName: "N",
    navigateToEditor: "a",
    navigateToDesignViewer: "b",
  });
  expect(() => requireBaseNavigation(bindings)).toThrow("`BaseNavigationService::navigateToHome`");
});

describe("AppHost", () => {
  it("follows what the host offers", async () => {
    const getEnableEditorInHome = vi.fn(() => ({ enableEditorInHome: true }));
    const relaunch = vi.fn();
    const hostRpcService = connect({ appHost: { ...appHost, getEnableEditorInHome, relaunch } });
    const { services } = await getHostCapabilities({ hostRpcService, services: [] });
    const host = new AppHost(createClient(AppHostService, hostRpcService, services.appHost));

    await host.relaunch?.();
    expect([host.enableEditorInHome, host.connectEvents]).toEqual([true, undefined]);
    // The flag is true although the served `getEnableEditorInHome` has run zero times, so it isn't
    // the result of a call to the host.
    expect([relaunch.mock.calls.length, getEnableEditorInHome.mock.calls.length]).toEqual([1, 0]);
    await expect(host.reload2({ urlSearchParams: new Map() })).rejects.toThrow(
      "Expected `reload2` to be supported",
    );
  });
});
