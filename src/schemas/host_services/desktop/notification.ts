/*
 * Lets a page set the unread count and ask for a system notification. Both methods answer with
 * `Empty`, so the page learns of no click or dismissal through them. A host may lack
 * `showNotification`, so callers must check for it first.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/**
 * Holds the whole count, not a change to it: going from 3 unread to 2 is sent as 2.
 */
export const SetUnreadNotificationCountRequest = Proto.createMessage(() => ({
  count: Proto.requiredInt32(1),
}));
export type SetUnreadNotificationCountRequest = Proto.Infer<typeof SetUnreadNotificationCountRequest>;

/**
 * May be left out of a notification, but once present it needs both its id and its type.
 */
export const NotificationAnalyticsProperties = Proto.createMessage(() => ({
  notificationId: Proto.requiredString(1),
  notificationType: Proto.requiredString(2),
  triggeringUserId: Proto.optionalString(3),
}));
export type NotificationAnalyticsProperties = Proto.Infer<typeof NotificationAnalyticsProperties>;

export const ShowNotificationRequest = Proto.createMessage(() => ({
  title: Proto.requiredString(1),
  body: Proto.optionalString(2),
  iconUrl: Proto.optionalString(3),
  ctaUrl: Proto.requiredString(4),
  analyticsEventProperties: Proto.optionalObject(5, NotificationAnalyticsProperties),
}));
export type ShowNotificationRequest = Proto.Infer<typeof ShowNotificationRequest>;

/** The badge on the application's icon, and the system's notifications. */
export const NotificationService = declareHostService(
  "NotificationService",
  { key: "notification", tag: 61 },
  {
    setUnreadNotificationCount: requiredMethod(2, SetUnreadNotificationCountRequest, Empty),
    showNotification: optionalMethod(3, ShowNotificationRequest, Empty),
  },
);
