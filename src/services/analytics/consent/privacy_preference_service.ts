/*
 * Declares the endpoints that read and change the privacy preferences of users, brands and
 * organizations, and those that record and look up tracking consent. `defineWebService` turns the
 * table into a factory that takes the HTTP client and gives a service with one method per entry.
 * The path constants are shared by the calls that read a preference and those that update it,
 * which differ in verb and schemas. A placeholder in a path is filled from the request field it
 * names, after a check of its format.
 */
import * as Team from "#schemas/api/privacy/team_preference_requests.ts";
import * as Consent from "#schemas/api/privacy/tracking_consent_requests.ts";
import * as User from "#schemas/api/privacy/user_preference_requests.ts";
import { defineWebService } from "#services/http/web_service.ts";

const PREFERENCES = "privacypreferences";
const CONSENT = "trackingconsent";

/**
 * `U` and exactly ten letters, digits, underscores or hyphens: `U012345678-` fits, while
 * `U../4567890` does not, so an id cannot add segments to the path. For an id that does not fit,
 * the call rejects with an invalid argument and nothing is sent. `as const` keeps the field name
 * as a literal type.
 */
const USER_PATH = [PREFERENCES, { field: "userId", format: /^U[\w-]{10}$/ }] as const;
/**
 * The fixed segment keeps these paths apart from those of users, whose id follows the first
 * segment directly.
 */
const BRAND_PATH = [PREFERENCES, "brands", { field: "brandId", format: /^B[\w-]{10}$/ }] as const;
const ORGANIZATION_PATH = [
  PREFERENCES,
  "organizations",
  { field: "organizationId", format: /^O[\w-]{10}$/ },
] as const;

/**
 * Fields listed under `query` go into the query string under their own names, and those that are
 * not set are left out. `body: "body"` sends that one field as the payload in place of the whole
 * request, so a choice of consent travels without an envelope. `requestName` sets the name that
 * goes along in a request header.
 */
export const createPrivacyPreferenceService = defineWebService(
  { base: "privacypreference", serviceName: "privacy-preference" },
  {
    createPrivacyPreferences: {
      method: "POST",
      path: [PREFERENCES],
      request: User.CreatePrivacyPreferencesRequest,
      response: User.CreatePrivacyPreferencesResponse,
    },
    getPrivacyPreferences: {
      method: "GET",
      path: USER_PATH,
      query: ["includeUserDetails", "includeBrandLevelEligible", "includePreferenceTimestamps"],
      request: User.GetPrivacyPreferencesRequest,
      response: User.GetPrivacyPreferencesResponse,
    },
    updatePrivacyPreferences: {
      method: "POST",
      path: USER_PATH,
      request: User.UpdatePrivacyPreferencesRequest,
      response: User.UpdatePrivacyPreferencesResponse,
    },
    reprocessPrivacyPreferences: {
      method: "POST",
      path: [PREFERENCES, "reprocess"],
      request: User.ReprocessPrivacyPreferencesRequest,
      response: User.ReprocessPrivacyPreferencesResponse,
    },

    getBrandPrivacyPreferences: {
      method: "GET",
      path: BRAND_PATH,
      request: Team.GetBrandPrivacyPreferencesRequest,
      response: Team.GetBrandPrivacyPreferencesResponse,
    },
    updateBrandPrivacyPreferences: {
      method: "POST",
      path: BRAND_PATH,
      request: Team.UpdateBrandPrivacyPreferencesRequest,
      response: Team.UpdateBrandPrivacyPreferencesResponse,
    },
    getOrganizationPrivacyPreferences: {
      method: "GET",
      path: ORGANIZATION_PATH,
      request: Team.GetOrganizationPrivacyPreferencesRequest,
      response: Team.GetOrganizationPrivacyPreferencesResponse,
    },
    updateOrganizationPrivacyPreferences: {
      method: "POST",
      path: ORGANIZATION_PATH,
      request: Team.UpdateOrganizationPrivacyPreferencesRequest,
      response: Team.UpdateOrganizationPrivacyPreferencesResponse,
    },

    addTrackingConsent: {
      method: "POST",
      path: [CONSENT, "add"],
      requestName: "addtrackingconsentapi",
      request: Consent.AddTrackingConsentRequest,
      body: "body",
      response: Consent.AddTrackingConsentResponse,
    },
    checkTrackingConsent: {
      method: "GET",
      path: [CONSENT, "check"],
      request: Consent.TrackingConsentRequest,
      response: Consent.CheckTrackingConsentResponse,
    },
    getTrackingInfo: {
      method: "GET",
      path: [CONSENT, "info"],
      request: Consent.TrackingConsentRequest,
      response: Consent.GetTrackingInfoResponse,
    },
    findLocalTrackingConsentPrompt: {
      method: "POST",
      path: [CONSENT, "localization"],
      request: Consent.TrackingConsentRequest,
      response: Consent.FindLocalTrackingConsentPromptResponse,
    },
    addDefaultTrackingConsent: {
      method: "POST",
      path: [CONSENT, "default", "add"],
      request: Consent.TrackingConsentRequest,
      response: Consent.AddDefaultTrackingConsentResponse,
    },
    getDefaultTrackingConsent: {
      method: "GET",
      path: [CONSENT, "default"],
      query: ["countryCode", "regionCode"],
      request: Consent.GetDefaultTrackingConsentRequest,
      response: Consent.GetDefaultTrackingConsentResponse,
    },
  },
);
/**
 * Follows from the table, so callers see a changed entry as a changed method type.
 */
export type PrivacyPreferenceService = ReturnType<typeof createPrivacyPreferenceService>;
