// Roles and states that users, teams and groups have in common.

import * as Proto from "#base/proto/proto.ts";

export enum UserRole {
  USER = 1,
  EXPIRING_USER,
  OSTRELIN_USER,
  VELMORA_USER,
  THIRD_PARTY,
  PRODUCT_FAMILY_USER,
}
/**
 * The numbers skip 0 and 1 and do not run on: USER has 2 and EXPIRING_USER 9.
 */
export const UserRoleUtil = Proto.createEnumUtil(UserRole, {
  numbers: [2, 9, 10, 11, 6, 7],
  jsonNames: true,
});

export enum BrandUserRole {
  MEMBER = 1,
  DESIGNER,
  ADMIN,
  OWNER,
}
/**
 * Each number is one below the enum value, so MEMBER is 1 in code and 0 here, and OWNER is 4 and
 * 3.
 */
export const BrandUserRoleUtil = Proto.createEnumUtil(BrandUserRole, {
  numbers: [0, 1, 2, 3],
  jsonNames: true,
});

/**
 * ADMIN comes first here, so its value is 1, which is MEMBER in `BrandUserRole`. Values of the two
 * enums must not be compared or passed for one another.
 */
export enum GroupUserRole {
  ADMIN = 1,
  MEMBER,
}
export const GroupUserRoleUtil = Proto.createEnumUtil(GroupUserRole, { numbers: [0, 1], jsonNames: true });

export enum BrandKind {
  PERSONAL = 1,
  THIRD_PARTY_BRAND,
  CONTRIBUTOR,
  LAYOUT_CONTRIBUTOR,
}
export const BrandKindUtil = Proto.createEnumUtil(BrandKind, { jsonNames: true });

export const AgeStatusUtil = Proto.createEnumUtil(4, { numbers: [0, 2, 3, 1] });
export type AgeStatus = Proto.Infer<typeof AgeStatusUtil>;

/**
 * Differs from `AgeStatusUtil` only in the last two numbers: the third member has 1 here and 3
 * there, and the fourth the reverse.
 */
export const RawAgeStatusUtil = Proto.createEnumUtil(4, { numbers: [0, 2, 1, 3] });
export type RawAgeStatus = Proto.Infer<typeof RawAgeStatusUtil>;

/**
 * The only member has number 2, not 1.
 */
export const ProductVariantUtil = Proto.createEnumUtil(1, { numbers: [2], offset: 1 });
export type ProductVariant = Proto.Infer<typeof ProductVariantUtil>;

export const ReadConsistencyUtil = Proto.createEnumUtil(2);
export type ReadConsistency = Proto.Infer<typeof ReadConsistencyUtil>;

export const AccountEnumAUtil = Proto.createEnumUtil(3, { numbers: [0, 1, 2] });
export type AccountEnumA = Proto.Infer<typeof AccountEnumAUtil>;

export const AccountEnumBUtil = Proto.createEnumUtil(1);
export type AccountEnumB = Proto.Infer<typeof AccountEnumBUtil>;

/**
 * Five members, of which the second has number 4 and the third 2.
 */
export const AccountEnumCUtil = Proto.createEnumUtil(5, { numbers: [1, 4, 2, 3, 5], offset: 1 });
export type AccountEnumC = Proto.Infer<typeof AccountEnumCUtil>;

export const AccountEnumDUtil = Proto.createEnumUtil(2);
export type AccountEnumD = Proto.Infer<typeof AccountEnumDUtil>;

/**
 * Has no fields, so its presence is all it can tell.
 */
export const AccountEmptyRecordA = Proto.createMessage(() => ({}));
export type AccountEmptyRecordA = Proto.Infer<typeof AccountEmptyRecordA>;

export const AccountEmptyRecordB = Proto.createMessage(() => ({}));
export type AccountEmptyRecordB = Proto.Infer<typeof AccountEmptyRecordB>;
