// Small records that several services share.

import * as Proto from "#base/proto/proto.ts";

/**
 * Declares two small messages and one enum helper that do not depend on each other.
 */
export const SideChannel = Proto.createMessage(() => ({
  requiredShard: Proto.requiredString(1),
  proxiedSource: Proto.optionalString(2),
}));
export type SideChannel = Proto.Infer<typeof SideChannel>;

/**
 * As the value is optional, a wrapper can be present while its text is absent.
 */
export const StringValue = Proto.createMessage(() => ({ value: Proto.optionalString(1) }));
export type StringValue = Proto.Infer<typeof StringValue>;

export const AudioLicensingClassUtil = Proto.createEnumUtil(2, { offset: 1 });
export type AudioLicensingClass = Proto.Infer<typeof AudioLicensingClassUtil>;
