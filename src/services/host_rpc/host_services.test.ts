/*
 * Checks how a host offers its services and how clients built from such an offer call them. Most
 * cases run over two connected test peers, so that a request passes through both bridges, while a
 * lone peer serves where only the posted message or the registration matters. Each case builds its
 * own peers, so no registry or message log carries over to the next.
 */
import { describe, expect, it, vi } from "vitest";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import { TabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { NoopSpan } from "#services/telemetry/tracing/noop.ts";
import { SpanStatus, TraceFlags } from "#services/telemetry/tracing/span.ts";
import { createClient } from "./client.ts";
import { registerHostServices } from "./host_services.ts";
import { connectPeers, createPeer, serve } from "./testing/connected_peers.ts";

class AppHostServer implements Server<typeof AppHostService> {
  reloads = 0;
  exit(): void {}
  broadcastRenderComplete(): void {}
  reload(): void {
    // Counting through `this` makes the count depend on the receiver: it moves only if the call
    // arrives with this instance.
    this.reloads++;
  }
}

describe("registerHostServices", () => {
  it("lists and serves exactly what the servers have", async () => {
    const { host, page } = connectPeers();
    registerHostServices(host.registry, {
      appHost: new AppHostServer(),
      baseNavigation: {},
      tabManagement: { hasOpenDesignTab: () => ({ state: true }) },
      theme: undefined,
    });
    // The answer is in wire form, with letters as keys. A service with an empty server is listed
    // by its name alone, and one whose server is undefined is left out.
    expect(await page.bridge.exec("HostCapabilitiesService", "getCapabilities", {})).toEqual({
      A: {
        F: { A: "AppHostService", B: "exit", C: "broadcastRenderComplete", D: "reload" },
        u: { A: "BaseNavigationService" },
        P: { A: "TabManagementService", N: "hasOpenDesignTab" },
      },
    });
    await expect(page.bridge.exec("AppHostService", "relaunch", {})).rejects.toThrow("METHOD_NOT_FOUND");
    // The undefined server was skipped before registration, so the lookup fails at the service,
    // one step earlier than for `relaunch` above.
    await expect(page.bridge.exec("ThemeService", "setTheme", {})).rejects.toThrow("SERVICE_NOT_FOUND");
  });

  it("refuses a server that lacks a required method", () => {
    // The own property hides the method of the prototype, so the server has the key `exit` but
    // nothing to call.
    const appHost = Object.assign(new AppHostServer(), { exit: undefined });
    expect(() => registerHostServices(createPeer().registry, { appHost })).toThrow(
      "The server of AppHostService lacks the method exit.",
    );
  });
});

describe("clients", () => {
  it("reach a server's methods with its own `this`", async () => {
    const server = new AppHostServer();
    await serve(AppHostService, server).reload();
    expect(server.reloads).toBe(1);
  });

  it("have only the offered methods, and call them by the host's names", () => {
    const { bridge, bus } = createPeer();
    // The record maps the client's method names to the host's, so `closeTab` goes out as `close`
    // on `Tabs`.
    const client = createClient(TabManagementService, bridge, { serviceName: "Tabs", closeTab: "close" });
    void client.closeTab?.({ tabId: "t1" });
    expect(Object.keys(client)).toEqual(["closeTab"]);
    expect(bus.posted).toMatchObject([{ b: "Tabs", c: "close", data: { A: "t1" } }]);
  });

  it("trace the calls that have a parent span", async () => {
    const span = new NoopSpan();
    span.spanContext = () => ({ traceId: "ab", spanId: "cd", traceFlags: TraceFlags.SAMPLED });
    span.isSampled = () => true;
    const end = vi.spyOn(span, "end");
    const { page } = connectPeers();
    const tracing = { tracer: { startSpan: () => span }, spanName: (name: string) => name };
    const { getTabs } = createClient(
      TabManagementService,
      page.bridge,
      { serviceName: "Tabs", getTabs: "get" },
      tracing,
    );

    await expect(getTabs?.()).rejects.toThrow("not found");
    await expect(getTabs?.({}, { parentSpan: new NoopSpan() })).rejects.toThrow("not found");
    // Without a parent span no trace is sent. With one, the traceparent is version 00, trace ab,
    // span cd, and flags 01 for sampled.
    expect(page.bus.posted.map((request) => Object(request).e)).toEqual([undefined, "00-ab-cd-01"]);
    // A single entry shows that the call without a parent never touched the span, and that a
    // rejected call still ends its own.
    expect(end.mock.calls).toEqual([[SpanStatus.ERROR]]);
  });
});
