// Which version of an app to launch.

import * as Proto from "#base/proto/proto.ts";

/**
 * All three fields are optional, so an empty target is valid and the reader has to decide what to
 * launch.
 */
export const AppVersionTarget = Proto.createMessage(() => ({
  appId: Proto.optionalString(1),
  versionTarget: Proto.optionalObject(2, AppVersionSelector),
  appContext: Proto.optionalString(3),
}));
export type AppVersionTarget = Proto.Infer<typeof AppVersionTarget>;

/**
 * Only LATEST can name a source, and even there it is optional. Check the type first, since
 * LATEST_RELEASED has no such field.
 */
export const AppVersionSelector = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "LATEST_RELEASED") },
  { type: Proto.constantString(2, "LATEST"), source: Proto.optionalStringEnum(31, LatestVersionSourceUtil) },
]);
export type AppVersionSelector = Proto.Infer<typeof AppVersionSelector>;

export const LatestVersionSourceUtil = Proto.createEnumUtil(2);
export type LatestVersionSource = Proto.Infer<typeof LatestVersionSourceUtil>;
