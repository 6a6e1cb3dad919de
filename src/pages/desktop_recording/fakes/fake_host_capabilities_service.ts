/*
 * Answers a capability request with one object put together from three parts: a constant table,
 * the declarations of some shared services, and two services whose methods are picked by name.
 * Table entries are expanded by describeOtherService into a service name beside methods that map
 * to themselves. The rest goes through listMethods and so follows the imported declarations. The
 * parts are spread in sequence, so a later part would win over an earlier one with the same key.
 */
import type { Latency } from "#pages/platform/fakes/fake_latency.ts";
import { AppHostService } from "#schemas/host_services/app/app_host.ts";
import { SessionService } from "#schemas/host_services/auth/session.ts";
import { SsoService } from "#schemas/host_services/auth/sso.ts";
import type { HostCapabilities } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { AnalyticsService } from "#schemas/host_services/diagnostics/analytics.ts";
import { DownloadService } from "#schemas/host_services/files/download.ts";
import { ExternalPaymentService } from "#schemas/host_services/payment/external_payment.ts";
import { listMethods } from "#services/host_rpc/service_definition.ts";

/**
 * These are offered with every method that they declare, so a method added to a declaration
 * appears in the answer without a change here.
 */
const SHARED_SERVICES = [DownloadService, ExternalPaymentService, SessionService, SsoService];

/** The methods of services that only other hosts have, by capability key. */
const OTHER_SERVICES = {
  blobStorage: ["putBlob", "getBlob", "deleteBlob"],
  camera: ["takePicture"],
  clipboard: ["getClipboardItems", "setClipboardItems"],
  inAppPayment: ["processPayment"],
  hostAuth: ["authorize", "getHostAuthCapabilities"],
  nativePublish: ["getPublishCapabilities", "publish"],
  oauth: ["requestPermissions"],
  remoteAsset: ["download", "upload"],
  videoPlayback: ["createPlaybackSession2", "destroyPlaybackSession", "seekToTime", "updatePlaybackSession"],
};

function describeOtherService([key, methods]: [string, string[]]) {
  // "blobStorage" becomes "BlobStorageService". Only the first letter changes, so a table key must
  // already have its inner capitals.
  const serviceName = `${key.charAt(0).toUpperCase()}${key.slice(1)}Service`;
  // The camera entry gives ["camera", { serviceName: "CameraService", takePicture: "takePicture"
  // }], a pair that Object.fromEntries can take.
  return [key, { serviceName, ...Object.fromEntries(methods.map((name) => [name, name])) }];
}

/** Plays some other host of the service's pages: one that offers much, but nothing for recording. */
export class FakeHostCapabilitiesService {
  constructor(private readonly latency: Latency) {}

  async getCapabilities(): Promise<{ services: HostCapabilities }> {
    await this.latency();
    return {
      services: {
        ...Object.fromEntries(Object.entries(OTHER_SERVICES).map(describeOtherService)),
        ...Object.fromEntries(
          SHARED_SERVICES.map((each) => [each.key, listMethods(each, Object.keys(each.methods))]),
        ),
        analyticsV2: listMethods(AnalyticsService, ["getDeviceContext", "trackV2"]),
        appHost: listMethods(AppHostService, ["exit", "broadcastRenderComplete", "reload", "reload2"]),
      },
    };
  }
}
