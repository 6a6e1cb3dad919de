/*
 * Derives the main process's consent status from the session's consent cookie and keeps it
 * current. The cookie found at the start gives the first status, and each later change of the
 * cookie replaces it. Without a cookie the strictest consent applies at once, while a default is
 * requested from the server. The outcome of that request comes back through the cookie listener,
 * not through the promise.
 */
import type { Logger } from "#base/logger.ts";
import type { PrivacyPreferenceService } from "#services/analytics/consent/privacy_preference_service.ts";
import { STRICTEST_TRACKING_CONSENT } from "#services/analytics/consent/tracking_consent.ts";
import {
  type TrackingConsentStatus,
  TrackingConsentStatusStore,
} from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { HttpUnauthorizedError } from "#services/http/http_errors.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";

interface Deps {
  errorService: Pick<ErrorService, "errorException">;
  logger: Pick<Logger, "info">;
  privacyPreferenceService: Pick<PrivacyPreferenceService, "addDefaultTrackingConsent">;
  sessionController: Pick<SessionController, "getTrackingConsent" | "on">;
}

/** A store that follows the consent cookie. While there is none, nothing is consented. */
export function createTrackingConsentStatusStore(deps: Deps): TrackingConsentStatusStore {
  const { logger, sessionController } = deps;
  const initialConsent = sessionController.getTrackingConsent();
  if (initialConsent) {
    logger.info("[AnalyticsService] Tracking consent token found, set consent.");
  } else {
    logger.info("[AnalyticsService] Tracking consent token not found, use strictest consent.");
    requestDefaultConsent(deps);
  }

  const store = new TrackingConsentStatusStore({ initialStatus: toStatus(initialConsent) });
  // The status is replaced as a whole, so an undefined consent brings the strictest one back
  // through the default in `toStatus`.
  sessionController.on("tracking-consent-cookie-changed", (consent) => {
    store.setStatus(toStatus(consent));
    logger.info("[AnalyticsService] Tracking consent token updated, updated consent.");
  });
  return store;
}

/** The server answers by setting the cookie, or with 401 when nobody is signed in. */
function requestDefaultConsent({ errorService, logger, privacyPreferenceService }: Deps): void {
  // No caller waits for this promise, so a rejection has to be handled here or it would go
  // unhandled.
  privacyPreferenceService.addDefaultTrackingConsent({}).catch((error) => {
    if (!(error instanceof HttpUnauthorizedError)) errorService.errorException(error);
  });
  logger.info("[AnalyticsService] Request to server to set default tracking consent cookie.");
}

/**
 * The default stands in for `undefined` only. The targeting list is empty whatever the consent
 * says.
 */
function toStatus(consent = STRICTEST_TRACKING_CONSENT): TrackingConsentStatus {
  return { consent, targetingConsent: [] };
}
