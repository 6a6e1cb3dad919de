/*
 * Collects a report on the connection to one host: a trace text, the route, and ping statistics
 * for the hops that answered. getDiagnostics starts the work at once and returns an object whose
 * progress changes while its result is pending. The trace and the route are fetched side by side,
 * but the hops are measured in turn, so their pings do not compete.
 */
import { buildSettings } from "#base/build_settings.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { Hop, NetworkProbeRunner } from "./probes/network_probe_runner.ts";

/** What users hand to support. In the file, whatever is NaN here is null. */
export interface NetworkLog {
  testTime: number;
  destIp: string | null;
  /**
   * A null holds the place of a hop that did not answer, so the index still gives the position on
   * the route.
   */
  hops: (MeasuredHop | null)[];
  host: string;
  cdncgiTrace: string;
}

interface MeasuredHop extends Hop {
  times: number[];
  stats: ReturnType<typeof summarizePingTimes>;
}

export interface Diagnostics {
  /** From 0 to 1. */
  readonly progress: number;
  readonly result: Promise<NetworkLog>;
}

type Provider = Pick<NetworkProbeRunner, "getClientInfo" | "getPing" | "getTraceroute">;

const PINGS_PER_HOP = 50;
/**
 * Without a reply these two remain as best and worst, where a bare Math.min or Math.max would give
 * an infinity that JSON turns into null.
 */
const NO_BEST_TIME = 99_999_999_999;
const NO_WORST_TIME = -1;

/** Starts to trace the route to the service and to measure each hop of it. */
export function getDiagnostics({
  provider,
  remoteRoutes,
}: {
  provider: Provider;
  remoteRoutes: Pick<RemoteRoutes, "maybeBaseUrl">;
}): Diagnostics {
  // URL.parse returns null instead of throwing, so a malformed address falls back to the
  // diagnostics host, as localhost does.
  const serverHost = URL.parse(remoteRoutes.maybeBaseUrl ?? "")?.hostname;
  const host = serverHost && serverHost !== "localhost" ? serverHost : buildSettings.diagnosticsHost;
  const diagnostics = {
    progress: 0,
    result: collectLog(provider, host, (progress): void => {
      // Can refer to the object being built, because collectLog awaits the route before its first
      // report.
      diagnostics.progress = progress;
    }),
  };
  return diagnostics;
}

async function collectLog(
  provider: Provider,
  host: string,
  onProgress: (progress: number) => void,
): Promise<NetworkLog> {
  const [cdncgiTrace, route] = await Promise.all([
    provider.getClientInfo(host),
    provider.getTraceroute(host),
  ]);
  const log: NetworkLog = { testTime: Date.now(), destIp: route.ip, hops: [], host, cdncgiTrace };

  let measuredCount = 0;
  for (const hop of route.hops) {
    log.hops.push(hop && (await measureHop(provider, hop)));
    if (hop) onProgress(++measuredCount / route.hops.length);
  }
  return log;
}

async function measureHop(provider: Provider, hop: Hop): Promise<MeasuredHop> {
  // A single rejection would fail the whole report, so the provider has to deliver a lost ping as
  // NaN.
  const pings = await Promise.all(Array.from({ length: PINGS_PER_HOP }, () => provider.getPing(hop.ip)));
  const times = pings.flatMap(({ time }) => time);
  return { ...hop, times, stats: summarizePingTimes(times) };
}

/** A lost ping has the time NaN. */
export function summarizePingTimes(times: readonly number[]) {
  const replies = times.filter((time) => !Number.isNaN(time));
  const avg = mean(replies);
  return {
    loss: 1 - replies.length / times.length,
    numSent: times.length,
    avg,
    // The variance, which is what the readers of the file know by this name.
    stdDev: mean(replies.map((time) => (time - avg) ** 2)),
    best: Math.min(NO_BEST_TIME, ...replies),
    worst: Math.max(NO_WORST_TIME, ...replies),
  };
}

/**
 * An empty list gives 0 / 0, hence NaN, which keeps "no reply" apart from a time of 0.
 */
function mean(values: readonly number[]): number {
  return values.reduce((sum, value) => sum + value, 0) / values.length;
}
