/*
 * Builds a device context out of the window's screen, display mode and client hints, joined to the
 * facts that any page knows. The hints are requested once, at construction, and all later calls
 * await that same promise. The other facts are read anew at each call, after the hints have
 * settled. A failed or slow request for hints costs the model and the platform version, but not
 * the context.
 */
import { withTimeout } from "#base/async/timers.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import type { DeviceContextRetriever } from "#services/analytics/contexts.ts";
import { type DeviceContextSources, readPageDeviceFacts } from "./page_device_facts.ts";

const CLIENT_HINTS_TIMEOUT_MS = 1000;
/**
 * The first match wins, so the order is one of precedence.
 */
const DISPLAY_MODES = ["fullscreen", "standalone", "minimal-ui"];

interface ClientHints {
  readonly model?: string;
  readonly platformVersion?: string;
}

export interface DeviceWindow {
  readonly devicePixelRatio: number;
  readonly navigator: Pick<Navigator, "userAgent"> & {
    readonly standalone?: boolean;
    readonly userAgentData?: { getHighEntropyValues(hints: string[]): Promise<ClientHints> };
  };
  readonly screen: Pick<Screen, "height" | "width">;
  matchMedia(query: string): { readonly matches: boolean };
}

interface Deps extends DeviceContextSources {
  appName: string;
  window: DeviceWindow;
}

/** Describes the device by what the window tells, for a page whose host does not. */
export class BrowserDeviceContext implements DeviceContextRetriever {
  /**
   * Failures are caught inside the request, so a context that is never asked for leaves no
   * unhandled rejection behind.
   */
  private readonly clientHints: Promise<ClientHints | undefined>;

  constructor(private readonly deps: Deps) {
    this.clientHints = getClientHints(deps);
  }

  async getDeviceContext(): Promise<DeviceContext> {
    const { appName, window } = this.deps;
    const hints = await this.clientHints;
    // Read after the wait, so that the network status and protocol are those of the moment of the
    // answer.
    const page = readPageDeviceFacts(this.deps, "analytics-web");
    return {
      ...page,
      app: { ...page.app, name: appName },
      device: { ...page.device, model: hints?.model },
      displayMode: readDisplayMode(window),
      os: { version: hints?.platformVersion },
      screen: describeScreen(window),
    };
  }
}

async function getClientHints({ errorService, window }: Deps): Promise<ClientHints | undefined> {
  try {
    // A browser without this API yields undefined, which is normal and goes unreported.
    const hints = window.navigator.userAgentData?.getHighEntropyValues(["platformVersion", "model"]);
    if (!hints) return undefined;
    // The await keeps a rejection or a time-out inside this try; returning the bare promise would
    // let it escape the catch.
    return await withTimeout(hints, CLIENT_HINTS_TIMEOUT_MS, () => {
      throw new Error(
        `Timed out while waiting for 'userAgentData.getHighEntropyValues'. Waited ${CLIENT_HINTS_TIMEOUT_MS} ms.`,
      );
    });
  } catch (error) {
    errorService.errorException(error, "Error when retrieve Client Hints.");
    return undefined;
  }
}

function readDisplayMode(window: DeviceWindow): string {
  const mode = DISPLAY_MODES.find((name) => window.matchMedia(`(display-mode: ${name})`).matches);
  // Safari on iOS tells of a home screen app through this flag.
  return mode ?? (window.navigator.standalone ? "standalone" : "browser");
}

/**
 * The screen's own numbers count CSS pixels. At a density of 1.25, a height of 901 gives 1126.25
 * physical pixels, rounded to 1126.
 */
function describeScreen({ devicePixelRatio: density, screen: { height, width } }: DeviceWindow) {
  return {
    density,
    height,
    width,
    logicalHeight: height,
    logicalWidth: width,
    physicalHeight: Math.round(height * density),
    physicalWidth: Math.round(width * density),
  };
}
