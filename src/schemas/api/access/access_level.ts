// How much someone may do with a design.

import * as Proto from "#base/proto/proto.ts";

export enum AccessLevel {
  NONE = 1,
  VIEWER,
  REMIXER,
  INVESTIGATOR,
  COMMENTER,
  EDITOR,
  CONTENT_MANAGER,
  ADMIN,
  OWNER,
}
/**
 * `numbers` pairs with the members by position: EDITOR is 6 in the enum but 3 here, and OWNER is 9
 * but 4. Since ADMIN has 7, these numbers do not rank the levels.
 */
export const AccessLevelUtil = Proto.createEnumUtil(AccessLevel, {
  numbers: [0, 1, 2, 8, 5, 3, 6, 7, 4],
  jsonNames: true,
});

export enum DocumentAction {
  READ_SUMMARY = 1,
  READ,
  READ_HISTORY,
  REMIX,
  READ_COMMENT,
  COMMENT,
  WRITE,
  SHARE,
  EXPORT,
  TRASH,
  UNTRASH,
  DELETE,
  PUBLISH,
  UPDATE_TAGS,
  CHANGE_OWNER,
  UPDATE_SHARING_RESTRICTION,
}
export const DocumentActionUtil = Proto.createEnumUtil(DocumentAction, {
  numbers: [12, 1, 14, 5, 16, 11, 2, 3, 4, 6, 7, 8, 9, 10, 13, 15],
  jsonNames: true,
});
