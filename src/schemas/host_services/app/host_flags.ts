/*
 * Lets a page ask the host, feature by feature, whether something is supported. Every method takes
 * an empty request and shares one response type, so the method called is the only thing that says
 * which feature an answer is about.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod } from "../declaration.ts";

/**
 * Every method of the service is optional, so there are two forms of no: the host lacks the
 * method, or it answers with `supported` false. Callers should handle both alike.
 */
export const HostFlagResponse = Proto.createMessage(() => ({ supported: Proto.requiredBoolean(1) }));
export type HostFlagResponse = Proto.Infer<typeof HostFlagResponse>;

/** One question for each feature that only some hosts have. */
export const HostFlagsService = declareHostService(
  "HostFlagsService",
  { key: "hostFlags", tag: 49 },
  {
    getTrackingConsentSupported: optionalMethod(2, Empty, HostFlagResponse),
    getTrackingConsentRefreshSupported: optionalMethod(3, Empty, HostFlagResponse),
    getPrintWithLocalPrinterSupportedV2: optionalMethod(6, Empty, HostFlagResponse),
    getMobileDownloadHideShareSheetSupported: optionalMethod(7, Empty, HostFlagResponse),
    getSimplifiedMobileDownloadFlowSupported: optionalMethod(8, Empty, HostFlagResponse),
    getEnableLocalMediaBrowserHttpsThumbnailsSupported: optionalMethod(9, Empty, HostFlagResponse),
    getAppOauthLinkingFlowSupported: optionalMethod(11, Empty, HostFlagResponse),
    getFirebaseConsentModeSupported: optionalMethod(12, Empty, HostFlagResponse),
  },
);
