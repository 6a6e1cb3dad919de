/*
 * Numbers the two connection states from 1, so neither is falsy.
 */
import * as Proto from "#base/proto/proto.ts";

export enum OfflineStatus {
  ONLINE = 1,
  OFFLINE,
}
export const OfflineStatusUtil = Proto.createEnumUtil(OfflineStatus);
