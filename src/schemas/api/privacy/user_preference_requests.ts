/*
 * Defines the messages that create, read, update and reprocess the privacy preferences of one
 * user. Changes go in as PrivacyPreferencesUpdate and come back as PrivacyPreferences, which share
 * one number for each purpose. The requests hold userId at number 1, but its number differs in
 * each response, so the responses can't be decoded as one another. Only the read can ask for extra
 * parts, through its include flags.
 */
import * as Proto from "#base/proto/proto.ts";
import {
  PrivacyPreferences,
  PrivacyPreferencesUpdate,
  PrivacyPreferenceTimestamps,
  PrivacyUpdateMetadata,
} from "./privacy_preferences.ts";

const PolicyGroupUtil = Proto.createEnumUtil(7);

/**
 * Both fields are optional, so a details object that is present may still lack the group, the
 * country or both.
 */
const PrivacyPreferenceDetails = Proto.createMessage(() => ({
  policyGroup: Proto.optionalStringEnum(1, PolicyGroupUtil),
  policyCountry: Proto.optionalString(2),
}));

/**
 * Preferences may be left out when creating, whereas an update must carry the object.
 */
export const CreatePrivacyPreferencesRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  preferences: Proto.optionalObject(2, PrivacyPreferencesUpdate),
}));

export const CreatePrivacyPreferencesResponse = Proto.createMessage(() => ({
  createdAt: Proto.requiredInt64(1),
  updatedAt: Proto.requiredInt64(2),
  preferences: Proto.requiredObject(3, PrivacyPreferences),
  userId: Proto.requiredString(4),
}));

/**
 * The flags are optional booleans, so a caller that wants none of the extra parts needs to send
 * only the userId.
 */
export const GetPrivacyPreferencesRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  includeUserDetails: Proto.optionalBoolean(2),
  includeBrandLevelEligible: Proto.optionalBoolean(3),
  includePreferenceTimestamps: Proto.optionalBoolean(4),
}));

/**
 * Three optional parts match the include flags by name: details, brandLevelEligible and
 * preferenceTimestamps. The profileUnderCreation field has no flag, and it is optional here
 * although UserPrivacyPreferenceInfo requires it, so code that copies it across must supply a
 * value when it is absent.
 */
export const GetPrivacyPreferencesResponse = Proto.createMessage(() => ({
  createdAt: Proto.requiredInt64(1),
  updatedAt: Proto.requiredInt64(2),
  preferences: Proto.requiredObject(3, PrivacyPreferences),
  details: Proto.optionalObject(4, PrivacyPreferenceDetails),
  userId: Proto.requiredString(5),
  brandLevelEligible: Proto.optionalBoolean(6),
  profileUnderCreation: Proto.optionalBoolean(7),
  preferenceTimestamps: Proto.optionalObject(8, PrivacyPreferenceTimestamps),
}));
export type GetPrivacyPreferencesResponse = Proto.Infer<typeof GetPrivacyPreferencesResponse>;

export const UpdatePrivacyPreferencesRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  preferences: Proto.requiredObject(2, PrivacyPreferencesUpdate),
  metadata: Proto.optionalObject(3, PrivacyUpdateMetadata),
}));

export const UpdatePrivacyPreferencesResponse = Proto.createMessage(() => ({
  updatedAt: Proto.requiredInt64(1),
  preferences: Proto.requiredObject(2, PrivacyPreferences),
  userId: Proto.requiredString(3),
}));

export const ReprocessPrivacyPreferencesRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
}));

/**
 * The preferences are optional here, unlike in the other responses, so callers must handle a reply
 * that holds only the userId.
 */
export const ReprocessPrivacyPreferencesResponse = Proto.createMessage(() => ({
  updated: Proto.optionalObject(1, PrivacyPreferences),
  userId: Proto.requiredString(2),
}));
