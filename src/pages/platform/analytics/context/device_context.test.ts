/*
 * Checks the two ways to describe a device, and the observer of protocols that both rely on. The
 * host cases play a script of failures before the host answers, to tell silence from refusal. The
 * cases without a host feed a plain object in place of the window. Errors go to a recording
 * service, so that the tests can see what was reported and what was swallowed.
 */
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { ExecErrorType2 } from "#schemas/bridge/envelopes.ts";
import { DeviceType, type HostDeviceContext } from "#schemas/host_services/diagnostics/analytics.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { ExecError } from "#services/host_rpc/errors.ts";
import { BrowserDeviceContext, type DeviceWindow } from "./browser_device_context.ts";
import { KivoDeviceContextRetriever } from "./kivo_device_context_retriever.ts";
import { LatestOwnRequest } from "./next_hop_protocol.ts";

/**
 * Made afresh for each retrieval, so that reports do not leak from one into the next.
 */
const createSources = () => ({
  errorService: new RecordingErrorService(),
  nextHopObserver: { protocol: "h2" },
  offlineStatusStore: { status: OfflineStatus.ONLINE },
  userAgent: "agent",
  userContext: { deviceId: "device" },
});

describe("with a host", () => {
  // The empty protocol is deliberate: it makes the page's own "h2" show through in the joined
  // context.
  const HOST: HostDeviceContext = {
    app: { build: "7", name: "Pelko", version: "1.2.3" },
    device: { model: "Book", type: DeviceType.MAC },
    network: { nextHopProtocol: "", wifi: true },
    os: { name: "macOS", version: "15" },
    screen: { width: 1440 },
  };

  // Each failure is used up by one attempt, in order, and once they run out the host answers.
  function retrieveAfter(...failures: ExecErrorType2[]) {
    const sources = createSources();
    const getDeviceContext = async () => {
      const type2 = failures.shift();
      if (type2 !== undefined) throw new ExecError({ requestId: "1", type2, methodName: "m", message: "no" });
      return HOST;
    };
    // One retry means two attempts, so one time-out is survived and two exhaust the host.
    const retriever = new KivoDeviceContextRetriever({
      ...sources,
      hostAnalytics: { getDeviceContext },
      retryCount: 1,
    });
    return { context: retriever.getDeviceContext(), errors: sources.errorService };
  }

  // An unresponsive bridge must count as a time-out, or the retriever would rethrow it at once.
  it("joins what the host and the page know, asking again after a time-out", async () => {
    expect(await retrieveAfter(ExecErrorType2.BRIDGE_UNRESPONSIVE).context).toEqual({
      app: { ...HOST.app, variant: "web-app" },
      device: { id: "device", model: "Book", type: "mac" },
      library: { name: "analytics-kivo", version: "3.0.0" },
      network: { nextHopProtocol: "h2", status: NetworkStatus.ONLINE, wifi: true },
      os: HOST.os,
      screen: HOST.screen,
      userAgent: "agent",
    });
  });

  it("makes do without a host that stays silent, but fails with one that refuses", async () => {
    // Two failures use up both attempts.
    const { context, errors } = retrieveAfter(
      ExecErrorType2.BRIDGE_UNRESPONSIVE,
      ExecErrorType2.BRIDGE_UNRESPONSIVE,
    );
    // What the page knows stands alone here, without the host's model or type.
    expect((await context).device).toEqual({ id: "device" });
    // The first time-out is retried quietly; a single warning follows the last.
    expect(errors.reports).toMatchObject([{ level: "warning" }]);
    // A refusal is thrown on the first attempt, although a retry was left and would have
    // succeeded.
    await expect(retrieveAfter(ExecErrorType2.METHOD_NOT_FOUND_2).context).rejects.toThrow(
      "METHOD_NOT_FOUND",
    );
  });
});

describe("without a host", () => {
  function retrieve(userAgentData: DeviceWindow["navigator"]["userAgentData"]) {
    const sources = createSources();
    const window = {
      devicePixelRatio: 1.25,
      // The modes asked about earlier answer no, so this also shows that the search goes on to the
      // last of them.
      matchMedia: (query: string) => ({ matches: query === "(display-mode: minimal-ui)" }),
      navigator: { userAgent: "agent", userAgentData },
      screen: { height: 901, width: 1440 },
    };
    const context = new BrowserDeviceContext({ ...sources, appName: "app", window }).getDeviceContext();
    return { context, errors: sources.errorService };
  }

  it("reads the window", async () => {
    const { context } = retrieve({
      getHighEntropyValues: async () => ({ model: "Book", platformVersion: "15" }),
    });
    // The density of 1.25 turns 901 into 1126.25, rounded to 1126, and 1440 into exactly 1800.
    expect(await context).toMatchObject({
      device: { id: "device", model: "Book" },
      displayMode: "minimal-ui",
      os: { version: "15" },
      screen: { logicalHeight: 901, physicalHeight: 1126, physicalWidth: 1800 },
    });
  });

  it("waits a second for the client hints, and then reports them missing", async () => {
    // Must precede the retrieval, because the constructor already starts the time-out.
    vi.useFakeTimers();
    onTestFinished(() => void vi.useRealTimers());
    // A promise that never settles, so that nothing but the time-out can end the wait.
    const { context, errors } = retrieve({ getHighEntropyValues: () => new Promise(() => {}) });
    // The asynchronous variant also lets promise callbacks run, which the rejection needs to get
    // through to the context.
    await vi.advanceTimersByTimeAsync(1000);
    expect(await context).toMatchObject({ os: { version: undefined } });
    expect(errors.messages).toEqual([expect.stringMatching(/^Error when retrieve Client Hints\. Timed out/)]);
  });
});

// The request that started at 20 sets "h3". The next started earlier, the third names no protocol,
// and the last goes to another origin, so none of them replaces it.
it("follows the protocol of the latest request to the page's own origin", () => {
  const latest = new LatestOwnRequest("https://a.example", "http/1.1");
  latest.consider({ name: "https://a.example/new", nextHopProtocol: "h3", startTime: 20 });
  latest.consider({ name: "https://a.example/old", nextHopProtocol: "h2", startTime: 10 });
  latest.consider({ name: "https://a.example/cached", nextHopProtocol: "", startTime: 30 });
  latest.consider({ name: "https://b.example/", nextHopProtocol: "h2", startTime: 40 });
  expect(latest.protocol).toBe("h3");
});
