// Single sign-on and provisioning for a team: SAML, SCIM and LTI.

import * as Proto from "#base/proto/proto.ts";
import { LtiPlatformUtil, LtiVersionUtil, SamlRoleMapping } from "../account/linked_account.ts";

export const SamlIdentityProvider = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  ownerId: Proto.requiredString(2),
  idpLoginUrl: Proto.requiredString(3),
  idpLogoutUrl: Proto.optionalString(16),
  idpIssuer: Proto.requiredString(4),
  idpCertificate: Proto.requiredString(5),
  idpCertificates: Proto.repeatedObject(10, IdentityProviderCertificate),
  ssoPolicy: Proto.requiredStringEnum(6, SsoPolicyUtil),
  lockStatus: Proto.optionalStringEnum(14, IdentityProviderLockStatusUtil),
  jitProvisioningDisabled: Proto.requiredBoolean(12),
  attributeBundle: Proto.requiredStringEnum(11, SamlAttributeBundleUtil),
  roleMapping: Proto.optionalObject(8, SamlRoleMapping),
  emailRequired: Proto.requiredBoolean(13),
  unrestrictedProvisioning: Proto.requiredBoolean(9),
  updatedAt: Proto.requiredInt64(15),
  wantAuthnRequestsSigned: Proto.requiredBoolean(17),
}));
export type SamlIdentityProvider = Proto.Infer<typeof SamlIdentityProvider>;

export const IdentityProviderCertificate = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, IdentityProviderCertificateTypeUtil),
  cert: Proto.requiredString(2),
  details: Proto.requiredObject(3, IdentityProviderCertificateDetails),
}));
export type IdentityProviderCertificate = Proto.Infer<typeof IdentityProviderCertificate>;

export const IdentityProviderCertificateDetails = Proto.createMessage(() => ({
  issuerName: Proto.requiredString(1),
  subjectName: Proto.requiredString(2),
  notBefore: Proto.requiredInt64(3),
  notAfter: Proto.requiredInt64(4),
}));
export type IdentityProviderCertificateDetails = Proto.Infer<typeof IdentityProviderCertificateDetails>;

export const IdentityProviderCertificateTypeUtil = Proto.createEnumUtil(2);
export type IdentityProviderCertificateType = Proto.Infer<typeof IdentityProviderCertificateTypeUtil>;

export const IdentityProviderLockStatusUtil = Proto.createEnumUtil(2, { numbers: [0, 1] });
export type IdentityProviderLockStatus = Proto.Infer<typeof IdentityProviderLockStatusUtil>;

export const SsoPolicyUtil = Proto.createEnumUtil(4, { offset: 1 });
export type SsoPolicy = Proto.Infer<typeof SsoPolicyUtil>;

export const SamlAttributeBundleUtil = Proto.createEnumUtil(9, { numbers: [0, 1, 2, 3, 4, 5, 6, 7, 9] });
export type SamlAttributeBundle = Proto.Infer<typeof SamlAttributeBundleUtil>;

export const GetIdentityProviderRequest = Proto.createOneof("type", () => {
  const common = { requireConsistentRead: Proto.requiredBoolean(11) };
  return [
    { type: Proto.constantString(1, "BY_OWNER_ID"), ...common, ownerId: Proto.requiredString(1) },
    { type: Proto.constantString(2, "BY_ID"), ...common, id: Proto.requiredString(1) },
    { type: Proto.constantString(3, "BY_DOMAIN"), ...common, domain: Proto.requiredString(1) },
    { type: Proto.constantString(4, "BY_ISSUER"), ...common, issuer: Proto.requiredString(1) },
  ];
});
export type GetIdentityProviderRequest = Proto.Infer<typeof GetIdentityProviderRequest>;

export const GetIdentityProviderResponse = Proto.createMessage(() => ({
  idp: Proto.requiredObject(1, SamlIdentityProvider),
}));
export type GetIdentityProviderResponse = Proto.Infer<typeof GetIdentityProviderResponse>;

export const ListIdentityProviderIdsRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
}));
export type ListIdentityProviderIdsRequest = Proto.Infer<typeof ListIdentityProviderIdsRequest>;

export const ListIdentityProviderIdsResponse = Proto.createMessage(() => ({ ids: Proto.repeatedString(1) }));
export type ListIdentityProviderIdsResponse = Proto.Infer<typeof ListIdentityProviderIdsResponse>;

export const CreateIdentityProviderRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  idpLoginUrl: Proto.requiredString(2),
  idpIssuer: Proto.requiredString(3),
  idpCertificate: Proto.requiredString(4),
  ssoPolicy: Proto.optionalStringEnum(5, SsoPolicyUtil),
  jitProvisioningDisabled: Proto.requiredBoolean(8),
  unrestrictedProvisioning: Proto.requiredBoolean(7),
  emailRequired: Proto.optionalBoolean(9),
  idpLogoutUrl: Proto.optionalString(10),
  wantAuthnRequestsSigned: Proto.requiredBoolean(11),
}));
export type CreateIdentityProviderRequest = Proto.Infer<typeof CreateIdentityProviderRequest>;

export const CreateIdentityProviderResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), idp: Proto.requiredObject(1, SamlIdentityProvider) },
  {
    type: Proto.constantString(2, "ERROR"),
    message: Proto.requiredString(1),
    invalidCertificate: Proto.requiredBoolean(2),
    invalidIssuer: Proto.requiredBoolean(3),
    duplicateIssuer: Proto.requiredBoolean(4),
    invalidLoginUrl: Proto.requiredBoolean(5),
    invalidLogoutUrl: Proto.requiredBoolean(7),
    idpLicensingConfigurationExists: Proto.requiredBoolean(6),
  },
]);
export type CreateIdentityProviderResponse = Proto.Infer<typeof CreateIdentityProviderResponse>;

export const UpdateIdentityProviderRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  idpLoginUrl: Proto.optionalString(2),
  idpLogoutUrl: Proto.optionalString(12),
  idpIssuer: Proto.optionalString(3),
  idpCertificate: Proto.optionalString(4),
  ssoPolicy: Proto.optionalStringEnum(5, SsoPolicyUtil),
  jitProvisioningDisabled: Proto.optionalBoolean(10),
  attributeBundle: Proto.optionalStringEnum(8, SamlAttributeBundleUtil),
  roleMapping: Proto.optionalObject(7, SamlRoleMapping),
  removeSamlRoleMapping: Proto.optionalBoolean(9),
  emailRequired: Proto.optionalBoolean(11),
  wantAuthnRequestsSigned: Proto.optionalBoolean(13),
}));
export type UpdateIdentityProviderRequest = Proto.Infer<typeof UpdateIdentityProviderRequest>;

export const UpdateIdentityProviderResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), idp: Proto.requiredObject(1, SamlIdentityProvider) },
  {
    type: Proto.constantString(2, "ERROR"),
    message: Proto.requiredString(1),
    invalidCertificate: Proto.requiredBoolean(2),
    invalidIssuer: Proto.requiredBoolean(3),
    duplicateIssuer: Proto.requiredBoolean(4),
    invalidLoginUrl: Proto.requiredBoolean(5),
    invalidLogoutUrl: Proto.requiredBoolean(7),
    idpLicensingConfigurationExists: Proto.requiredBoolean(6),
  },
]);
export type UpdateIdentityProviderResponse = Proto.Infer<typeof UpdateIdentityProviderResponse>;

export const ScimAccessToken = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(3),
  samlIdentityProviderId: Proto.optionalString(4),
  accessToken: Proto.requiredString(1),
  creationDate: Proto.requiredInt64(2),
}));
export type ScimAccessToken = Proto.Infer<typeof ScimAccessToken>;

export const ScimSettingsProjectionUtil = Proto.createEnumUtil(1);
export type ScimSettingsProjection = Proto.Infer<typeof ScimSettingsProjectionUtil>;

export const CreateScimAccessTokenRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  samlIdentityProviderId: Proto.requiredString(2),
}));
export type CreateScimAccessTokenRequest = Proto.Infer<typeof CreateScimAccessTokenRequest>;

export const CreateScimAccessTokenResponse = Proto.createMessage(() => ({
  scimAccessToken: Proto.requiredObject(1, ScimAccessToken),
}));
export type CreateScimAccessTokenResponse = Proto.Infer<typeof CreateScimAccessTokenResponse>;

export const GetScimSettingsRequest = Proto.createOneof("type", () => {
  const common = { projection: Proto.repeatedStringEnum(11, ScimSettingsProjectionUtil) };
  return [
    { type: Proto.constantString(1, "BY_OWNER_ID"), ...common, ownerId: Proto.requiredString(1) },
    {
      type: Proto.constantString(2, "BY_SCIM_ACCESS_TOKEN"),
      ...common,
      accessToken: Proto.requiredString(1),
    },
    {
      type: Proto.constantString(3, "BY_IDP_ID"),
      ...common,
      ownerId: Proto.requiredString(31),
      samlIdentityProviderId: Proto.requiredString(32),
    },
  ];
});
export type GetScimSettingsRequest = Proto.Infer<typeof GetScimSettingsRequest>;

export const GetScimSettingsResponse = Proto.createMessage(() => ({
  scimAccessToken: Proto.optionalObject(1, ScimAccessToken),
  scimEnabled: Proto.requiredBoolean(2),
}));
export type GetScimSettingsResponse = Proto.Infer<typeof GetScimSettingsResponse>;

export const ListScimAccessTokensRequest = Proto.createOneof("type", () => {
  const common = { projection: Proto.repeatedStringEnum(11, ScimSettingsProjectionUtil) };
  return [{ type: Proto.constantString(1, "BY_OWNER_ID"), ...common, ownerId: Proto.requiredString(1) }];
});
export type ListScimAccessTokensRequest = Proto.Infer<typeof ListScimAccessTokensRequest>;

export const ListScimAccessTokensResponse = Proto.createMessage(() => ({
  scimAccessTokens: Proto.repeatedObject(1, ScimAccessToken),
}));
export type ListScimAccessTokensResponse = Proto.Infer<typeof ListScimAccessTokensResponse>;

export const DeleteScimAccessTokenRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  samlIdentityProviderId: Proto.optionalString(2),
}));
export type DeleteScimAccessTokenRequest = Proto.Infer<typeof DeleteScimAccessTokenRequest>;

export const DeleteScimAccessTokenResponse = Proto.createMessage(() => ({}));
export type DeleteScimAccessTokenResponse = Proto.Infer<typeof DeleteScimAccessTokenResponse>;

export const LtiSettings = Proto.createOneof("type", () => {
  const common = {
    id: Proto.requiredString(1),
    ownerId: Proto.requiredString(2),
    enabled: Proto.requiredBoolean(3),
    creationDate: Proto.requiredInt64(4),
    platform: Proto.optionalStringEnum(7, LtiPlatformUtil),
  };
  return [
    {
      type: Proto.constantString(5, "V11"),
      ...common,
      consumerKey: Proto.requiredString(11),
      sharedSecret: Proto.requiredString(12),
    },
    {
      type: Proto.constantString(6, "V13"),
      ...common,
      instanceId: Proto.requiredString(11),
      config: Proto.optionalObject(12, LtiV13Config),
    },
  ];
});
export type LtiSettings = Proto.Infer<typeof LtiSettings>;

export const LtiV13Config = Proto.createMessage(() => ({
  clientId: Proto.requiredString(1),
  issuer: Proto.requiredString(2),
  authEndpointUrl: Proto.requiredString(3),
  publicKeysetUrl: Proto.requiredString(4),
  accessTokenUrl: Proto.requiredString(5),
}));
export type LtiV13Config = Proto.Infer<typeof LtiV13Config>;

export const CreateLtiSettingsRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  version: Proto.requiredStringEnum(2, LtiVersionUtil),
  platform: Proto.optionalStringEnum(3, LtiPlatformUtil),
}));
export type CreateLtiSettingsRequest = Proto.Infer<typeof CreateLtiSettingsRequest>;

export const CreateLtiSettingsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), settings: Proto.requiredObject(1, LtiSettings) },
  { type: Proto.constantString(2, "ERROR") },
]);
export type CreateLtiSettingsResponse = Proto.Infer<typeof CreateLtiSettingsResponse>;

export const UpdateLtiSettingsRequest = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  config: Proto.optionalObject(3, LtiV13Config),
  ownerId: Proto.optionalString(4),
  platform: Proto.optionalStringEnum(5, LtiPlatformUtil),
}));
export type UpdateLtiSettingsRequest = Proto.Infer<typeof UpdateLtiSettingsRequest>;

export const UpdateLtiSettingsResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SUCCESS"), settings: Proto.requiredObject(1, LtiSettings) },
  { type: Proto.constantString(2, "ERROR") },
]);
export type UpdateLtiSettingsResponse = Proto.Infer<typeof UpdateLtiSettingsResponse>;

export const GetLtiSettingsRequest = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BY_OWNER_ID"), id: Proto.requiredString(1) },
  { type: Proto.constantString(2, "BY_CONSUMER_KEY"), key: Proto.requiredString(1) },
  { type: Proto.constantString(3, "BY_INSTANCE_ID"), id: Proto.requiredString(1) },
]);
export type GetLtiSettingsRequest = Proto.Infer<typeof GetLtiSettingsRequest>;

export const GetLtiSettingsResponse = Proto.createMessage(() => ({
  settings: Proto.optionalObject(1, LtiSettings),
}));
export type GetLtiSettingsResponse = Proto.Infer<typeof GetLtiSettingsResponse>;

export const DeleteLtiSettingsRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type DeleteLtiSettingsRequest = Proto.Infer<typeof DeleteLtiSettingsRequest>;

export const DeleteLtiSettingsResponse = Proto.createMessage(() => ({}));
export type DeleteLtiSettingsResponse = Proto.Infer<typeof DeleteLtiSettingsResponse>;
