import * as Proto from "#base/proto/proto.ts";

/** What the page that stands in for a failed load starts from. */
export const DesktopOfflineFallbackBootstrap = Proto.createMessage(() => ({
  onlineCheckUrl: Proto.requiredString(1),
  errorDescription: Proto.optionalString(2),
  /** The page then waits for the service to answer again, and reloads. */
  isTransientNetworkError: Proto.optionalBoolean(3),
}));
export type DesktopOfflineFallbackBootstrap = Proto.Infer<typeof DesktopOfflineFallbackBootstrap>;
