import * as Proto from "#base/proto/proto.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { declareHostService, Empty, requiredMethod } from "../declaration.ts";

// The bridge spells the members one letter earlier than a page's bootstrap does.
const BridgeOfflineStatusUtil = Proto.createEnumUtil(OfflineStatus, { offset: 1 });

export const NotifyOfflineStatusChangedRequest = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, BridgeOfflineStatusUtil),
}));
export type NotifyOfflineStatusChangedRequest = Proto.Infer<typeof NotifyOfflineStatusChangedRequest>;

/** Lets a page say whether it can reach the web service. */
export const OfflineStatusService = declareHostService(
  "OfflineStatusService",
  { key: "offlineStatus", tag: 19 },
  {
    notifyOfflineStatusChanged: requiredMethod(2, NotifyOfflineStatusChangedRequest, Empty),
  },
);
