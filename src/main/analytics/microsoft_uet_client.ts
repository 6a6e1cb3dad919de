/*
 * Reports advertising conversions as GET-style URLs whose query holds the goal and the account.
 * Installing it creates the client and sends a first goal, and later goals go through the same
 * `trackGoal`. Consent is looked up for each goal, so a change takes effect from the next one.
 */
import { buildSettings } from "#base/build_settings.ts";
import { toError } from "#base/guards.ts";
import { uuidV4 } from "#base/ids.ts";
import type { Logger } from "#base/logger.ts";
import { UrlBuilder } from "#base/url/url_builder.ts";
import type { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";

export interface ConversionGoal {
  /** The goal's name. Further fields travel as they are. */
  readonly ea: string;
  readonly [field: string]: string | number | undefined;
}

interface Collaborators {
  errorService: Pick<ErrorService, "errorException">;
  fetch(url: string): Promise<{ status: number }>;
  logger: Pick<Logger, "info">;
  sessionController: Pick<SessionController, "getDeviceId">;
  trackingConsentStatusStore: Pick<TrackingConsentStatusStore, "trackingConsent">;
}

type Account = typeof buildSettings.microsoftUet;

/** Reports the conversions of the store's advertising, while the user consents to that. */
export class MicrosoftUETClient {
  constructor(private readonly deps: Collaborators & Account) {}

  sendLaunchEvent(): Promise<void> {
    // An installation that has no device id yet counts as an activation, and one that has an id as
    // a launch.
    return this.trackGoal({ ea: this.deps.sessionController.getDeviceId() ? "launch" : "activation" });
  }

  /** Never fails: a goal that cannot be sent is dropped. */
  async trackGoal({ ea, ...fields }: ConversionGoal): Promise<void> {
    // `fetch` is called without its object, so an implementation must not rely on `this`.
    const { errorService, fetch, host, logger, sessionController, tagId, trackingConsentStatusStore } =
      this.deps;
    if (!trackingConsentStatusStore.trackingConsent.microsoftAdvertising) return;

    try {
      // Without a device id each goal gets a fresh random id, so two such goals do not share a
      // `vid`.
      const vid = sessionController.getDeviceId() ?? uuidV4();
      // The fixed parameters come after the spread, so a goal's own field named `evt` or `vid`,
      // for example, cannot replace them.
      const path = UrlBuilder.forPath("/action/0", {
        ea,
        ...fields,
        et: "sdk-pwa",
        evt: "custom",
        ti: tagId,
        ver: 2.4,
        vid,
      });
      // The status is only logged, so a response with an error status does not reach the error
      // service.
      const { status } = await fetch(`https://${host}${path.toURI()}`);
      logger.info(`[MicrosoftUETClient]: '${ea}' event sent (resStatus: ${status}).`);
    } catch (error) {
      // Chromium's network errors carry this prefix; being offline is therefore not reported,
      // while other errors are.
      const isNetworkFailure = toError(error).message.includes("net::ERR_");
      if (!isNetworkFailure) errorService.errorException(error);
    }
  }
}

/** Sends the launch goal. A deployment without an advertising account gets no client. */
export function installMicrosoftUETService(
  collaborators: Collaborators,
  account: Account = buildSettings.microsoftUet,
): MicrosoftUETClient | undefined {
  if (!account.host || !account.tagId) return undefined;
  const client = new MicrosoftUETClient({ ...collaborators, ...account });
  collaborators.logger.info("[MicrosoftUETService]: installed.");
  void client.sendLaunchEvent();
  return client;
}
