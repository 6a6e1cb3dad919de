// A user's privacy choices as other records embed them.

import * as Proto from "#base/proto/proto.ts";
import { PrivacyPreferences } from "./privacy_preferences.ts";

export const UserPrivacyPreferenceInfo = Proto.createMessage(() => ({
  preferences: Proto.requiredObject(1, PrivacyPreferences),
  profileUnderCreation: Proto.requiredBoolean(2),
}));
export type UserPrivacyPreferenceInfo = Proto.Infer<typeof UserPrivacyPreferenceInfo>;
