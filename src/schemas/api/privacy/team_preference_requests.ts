// The privacy choices that a team or an organization makes for all of its members.

import * as Proto from "#base/proto/proto.ts";
import {
  PrivacyPreferenceSelectionUtil,
  PrivacyPreferenceUpdateUtil,
  PrivacyUpdateMetadata,
} from "./privacy_preferences.ts";

/**
 * Pairs the selection with a flag, and both are required. A brand preference that is present
 * therefore always says whether it is read-only, while a preference with no information is left
 * out as a whole by its parent.
 */
const BrandPrivacyPreference = Proto.createMessage(() => ({
  selection: Proto.requiredStringEnum(1, PrivacyPreferenceSelectionUtil),
  readOnly: Proto.requiredBoolean(2),
}));

/**
 * Each entry is an object rather than a bare enum, because readOnly has to travel with the
 * selection. The organization messages below have no such flag and use the enum directly.
 */
const BrandPrivacyPreferences = Proto.createMessage(() => ({
  mlTrainingContent: Proto.optionalObject(1, BrandPrivacyPreference),
  creatorMlTraining: Proto.optionalObject(2, BrandPrivacyPreference),
  faceGrouping: Proto.optionalObject(3, BrandPrivacyPreference),
  mlTrainingAiPrompts: Proto.optionalObject(4, BrandPrivacyPreference),
  mlTrainingDeveloperApi: Proto.optionalObject(5, BrandPrivacyPreference),
}));

/**
 * Carries bare update values without readOnly, so a caller can't set that flag through this
 * message. There is no mlTrainingAiPrompts here, and number 4 is skipped so that
 * mlTrainingDeveloperApi keeps the number 5 it has in BrandPrivacyPreferences.
 */
const BrandPrivacyPreferencesUpdate = Proto.createMessage(() => ({
  mlTrainingContent: Proto.optionalStringEnum(1, PrivacyPreferenceUpdateUtil),
  creatorMlTraining: Proto.optionalStringEnum(2, PrivacyPreferenceUpdateUtil),
  faceGrouping: Proto.optionalStringEnum(3, PrivacyPreferenceUpdateUtil),
  mlTrainingDeveloperApi: Proto.optionalStringEnum(5, PrivacyPreferenceUpdateUtil),
}));

/**
 * The numbers don't line up with the brand messages: faceGrouping is 2 here and 3 there, where 2
 * is creatorMlTraining. Encoded brand and organization preferences can't be swapped.
 */
const OrganizationPrivacyPreferences = Proto.createMessage(() => ({
  mlTrainingContent: Proto.optionalStringEnum(1, PrivacyPreferenceSelectionUtil),
  faceGrouping: Proto.optionalStringEnum(2, PrivacyPreferenceSelectionUtil),
}));

/**
 * Keeps the same names and numbers as OrganizationPrivacyPreferences, but with the two-value
 * update enum.
 */
const OrganizationPrivacyPreferencesUpdate = Proto.createMessage(() => ({
  mlTrainingContent: Proto.optionalStringEnum(1, PrivacyPreferenceUpdateUtil),
  faceGrouping: Proto.optionalStringEnum(2, PrivacyPreferenceUpdateUtil),
}));

export const GetBrandPrivacyPreferencesRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
}));

/**
 * The brandId moves from number 1 in the request to 4 here, because the times and the preferences
 * take the first three.
 */
export const GetBrandPrivacyPreferencesResponse = Proto.createMessage(() => ({
  createdAt: Proto.requiredInt64(1),
  updatedAt: Proto.requiredInt64(2),
  brandPreferences: Proto.requiredObject(3, BrandPrivacyPreferences),
  brandId: Proto.requiredString(4),
}));

/**
 * The preferences object is required, but each field in it is optional, so an update that names no
 * preference still fits the schema. The metadata can be left out too.
 */
export const UpdateBrandPrivacyPreferencesRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  preferences: Proto.requiredObject(2, BrandPrivacyPreferencesUpdate),
  metadata: Proto.optionalObject(3, PrivacyUpdateMetadata),
}));

/**
 * Returns the full preference type with its readOnly flags, not the update type that was sent.
 * Unlike the get response it has no createdAt, so the later fields have lower numbers.
 */
export const UpdateBrandPrivacyPreferencesResponse = Proto.createMessage(() => ({
  updatedAt: Proto.requiredInt64(1),
  preferences: Proto.requiredObject(2, BrandPrivacyPreferences),
  brandId: Proto.requiredString(3),
}));

export const GetOrganizationPrivacyPreferencesRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
}));

export const GetOrganizationPrivacyPreferencesResponse = Proto.createMessage(() => ({
  createdAt: Proto.requiredInt64(1),
  updatedAt: Proto.requiredInt64(2),
  preferences: Proto.requiredObject(3, OrganizationPrivacyPreferences),
  organizationId: Proto.requiredString(4),
}));

/**
 * Follows the brand update in form but has no metadata field, so an extra source or a collection
 * time can't be sent with an organization's change.
 */
export const UpdateOrganizationPrivacyPreferencesRequest = Proto.createMessage(() => ({
  organizationId: Proto.requiredString(1),
  preferences: Proto.requiredObject(2, OrganizationPrivacyPreferencesUpdate),
}));

/**
 * Numbered like the brand update response, with the identifier at 3, whereas the get response has
 * it at 4.
 */
export const UpdateOrganizationPrivacyPreferencesResponse = Proto.createMessage(() => ({
  updatedAt: Proto.requiredInt64(1),
  preferences: Proto.requiredObject(2, OrganizationPrivacyPreferences),
  organizationId: Proto.requiredString(3),
}));
