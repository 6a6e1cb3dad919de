/*
 * Carries notices from a page to its host, each answered with an empty message. Only the notice
 * that an editing session will close is required of a host. `notifyOfflineEdits` has a name and a
 * number but no messages.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod, unservedMethod } from "../declaration.ts";

/**
 * `isEdited` has to be sent even when nothing was changed, so the receiver need not guess what a
 * missing flag means.
 */
export const NotifyEditingSessionWillCloseRequest = Proto.createMessage(() => ({
  isEdited: Proto.requiredBoolean(1),
}));
export type NotifyEditingSessionWillCloseRequest = Proto.Infer<typeof NotifyEditingSessionWillCloseRequest>;

/**
 * Only the session's id is certain; a receiver must not rely on `designId` to tell sessions apart.
 */
export const NotifyEditingSessionHasOpenedRequest = Proto.createMessage(() => ({
  designSessionId: Proto.requiredString(1),
  designId: Proto.optionalString(2),
}));
export type NotifyEditingSessionHasOpenedRequest = Proto.Infer<typeof NotifyEditingSessionHasOpenedRequest>;

/**
 * One message serves both changes: true on opening, false on closing.
 */
export const NotifyGlobalNavigationStateChangedRequest = Proto.createMessage(() => ({
  isOpen: Proto.requiredBoolean(1),
}));
export type NotifyGlobalNavigationStateChangedRequest = Proto.Infer<
  typeof NotifyGlobalNavigationStateChangedRequest
>;

/** Lets a tab's page say what it is showing now. */
export const ContentNotificationService = declareHostService(
  "ContentNotificationService",
  { key: "contentNotification", tag: 68 },
  {
    notifyEditingSessionWillClose: requiredMethod(2, NotifyEditingSessionWillCloseRequest, Empty),
    notifyEditingSessionHasOpened: optionalMethod(3, NotifyEditingSessionHasOpenedRequest, Empty),
    notifyGlobalNavigationStateChanged: optionalMethod(4, NotifyGlobalNavigationStateChangedRequest, Empty),
    notifyOfflineEdits: unservedMethod(5),
  },
);
