/** Carries the envelopes between a page's preload script and the main process. */
export const MESSAGE_BUS_CHANNEL = "ElectronMessageBus";

/** Carries the JSON text that tells which build of the web service a page belongs to. */
export const PAGE_BUILD_IDENTITY_CHANNEL = "PageBuildIdentity";
