// What holds for each section of the configuration until the server has sent it.
import { buildSettings } from "#base/build_settings.ts";
import type {
  AppMemorySettings,
  AppStoreReviewSettings,
  ErrorSettings,
  LocalExportSettings,
  RecordingSettings,
  RouteSettings,
} from "#schemas/api/desktop/desktop_configuration.ts";
import { isLocalServer, type RemoteServer, type Server } from "../bootstrap/build_target.ts";

/**
 * Each bucket starts where the one before it ends, so there is no gap between 5 and 16.
 * `DynamicConfig` uses this object only when the whole section is absent, so a section that the
 * server sends takes nothing from here.
 */
export const DEFAULT_APP_MEMORY: AppMemorySettings = {
  buckets: [
    { from: 5, to: 8, sampleRate: 1 },
    { from: 8, to: 12, sampleRate: 1 },
    { from: 12, to: 16, sampleRate: 1 },
  ],
  startDelayMinutes: 5,
  periodicCheckIntervalHours: 1,
};

export const DEFAULT_APP_STORE_REVIEW: AppStoreReviewSettings = {
  minimumPromptActivationCount: 2,
  minimumDaysSinceLastPrompt: 60,
  maximumPromptPerYear: 3,
  macAppStoreUrl: buildSettings.macAppStoreReviewUrl,
  windowsMicrosoftStoreUrl: buildSettings.microsoftStoreReviewUrl,
};

export const DEFAULT_ERROR: ErrorSettings = { errorMessageFilters: [], sampleRate: 1 };

/**
 * `getFaviconRegex` returns this without trying it, so it has to compile. `[.]` stands for a
 * literal dot, and nothing anchors the pattern at either end.
 */
export const DEFAULT_FAVICON_REGEX = "images/favicons/.*[.]svg";

export const DEFAULT_LOCAL_EXPORT: LocalExportSettings = {
  imageXmpMetadata: { fbId: buildSettings.socialAppId, touchType: "2" },
};

/**
 * The `Record` over `RemoteServer` makes a new remote server a compile error until it gets an id
 * here. A local server has no entry and must go through `backendOf` first.
 */
const RECORDING_DOCTYPE_IDS: Record<RemoteServer, string> = {
  prod: "TRecProd001",
  "prod-cn": "TRecProdCn1",
  staging: "TRecStage01",
  "staging-cn": "TRecStageCn",
  dev: "TRecDev0001",
};

/**
 * `DynamicConfig` lays the sent fields over this object, so every field needs a value here;
 * `Required` enforces that. The longest recording, 1500 seconds, is 25 minutes.
 */
export function defaultRecordingSettings(server: Server): Required<RecordingSettings> {
  return {
    categoryId: "tRecording1",
    doctypeId: RECORDING_DOCTYPE_IDS[backendOf(server)],
    doctypeRestriction: { maxHeight: 5000, maxWidth: 5000, minHeight: 0, minWidth: 0 },
    maxRecordingTimeInSeconds: 1500,
    recordingFileRetentionDays: 14,
    recordingFileRetentionCount: 3,
  };
}

/**
 * A `D` and ten more characters, 11 in all. This is source text to be spliced into the patterns
 * below, which add their own groups and anchors.
 */
const DOCUMENT_ID = "D[a-zA-Z0-9_-]{10}";

/**
 * The lookahead in the first matcher turns away paths with a whole `remix` segment after the id:
 * `/design/DAbcdefghij/edit` matches, `/design/DAbcdefghij/remix` does not, and
 * `/design/DAbcdefghij/remixed` does.
 */
export function defaultRouteSettings(server: Server): RouteSettings {
  // A server without a shortlink host gets an empty list of shortlink matchers. Otherwise the dots
  // of the host are escaped, or each would match any character.
  const { shortlinkHost } = buildSettings.servers[backendOf(server)];
  return {
    contentIdMatchers: [
      `^/design/(${DOCUMENT_ID})(?!.*/remix/|.*/remix$)`,
      "^(/learning/lessons/[a-z0-9-]+/view)",
      "^(/learning/courses/[a-z0-9-]+/view)",
    ],
    designDocumentIdMatchers: [`^/design/(?<docId>${DOCUMENT_ID})`],
    designEditPathMatchers: [`^/design/(${DOCUMENT_ID}).*/edit`],
    designViewPathMatchers: [`^/design/(${DOCUMENT_ID}).*/view`],
    designWatchPathMatchers: [`^/design/(${DOCUMENT_ID}).*/watch`],
    shortlinkUrlMatchers: shortlinkHost
      ? [`^(https://)?${shortlinkHost.replaceAll(".", "\\.")}/[a-zA-Z0-9_-]+$`]
      : [],
  };
}

/** Local servers stand in front of production data. */
function backendOf(server: Server): RemoteServer {
  return isLocalServer(server) ? "prod" : server;
}
