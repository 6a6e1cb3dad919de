// Who caused an analytics event, where and when.

import * as Proto from "#base/proto/proto.ts";

/**
 * SERVER follows as 2. Every event context has to state its channel, as the field there is
 * required.
 */
export enum Channel {
  CLIENT = 1,
  SERVER,
}
const ChannelUtil = Proto.createEnumUtil(Channel, { offset: 1 });

/**
 * Within this module the name hides the browser's global Location, so window.location is unrelated
 * to it.
 */
const Location = Proto.createMessage(() => ({ countryCode: Proto.optionalString(1) }));

export const Campaign = Proto.createMessage(() => ({
  content: Proto.optionalString(1),
  medium: Proto.optionalString(2),
  name: Proto.optionalString(3),
  source: Proto.optionalString(4),
  term: Proto.optionalString(5),
  adgroup: Proto.optionalString(6),
  keyword: Proto.optionalString(7),
}));
export type Campaign = Proto.Infer<typeof Campaign>;

export const Page = Proto.createMessage(() => ({
  path: Proto.optionalString(2),
  referrer: Proto.optionalString(3),
  search: Proto.optionalString(4),
  url: Proto.optionalString(6),
  version: Proto.optionalString(7),
}));
export type Page = Proto.Infer<typeof Page>;

const Viewport = Proto.createMessage(() => ({
  layoutHeight: Proto.optionalInt32(1),
  layoutWidth: Proto.optionalInt32(2),
}));

/**
 * An event can lack a user, a brand and a session, but not its id, its two times and its channel.
 * Add the clock skew to a local time to get the server's: with a local time of 10,000 ms and a
 * server time of 10,500 ms the skew is 500, and it is negative when the local clock runs ahead.
 * Treat an absent skew as unknown and not as 0.
 */
export const EventContext = Proto.createMessage(() => ({
  eventId: Proto.requiredString(1),
  userId: Proto.optionalString(2),
  brandId: Proto.optionalString(4),
  /** This and `sentAt` are ISO 8601 times by the local clock. */
  createdAt: Proto.requiredString(5),
  sentAt: Proto.requiredString(6),
  timezone: Proto.optionalString(7),
  locale: Proto.optionalString(8),
  location: Proto.optionalObject(9, Location),
  experience: Proto.optionalString(10),
  /** From each experiment's name to its variant. */
  experiments: Proto.stringStringMap(11),
  channel: Proto.requiredStringEnum(13, ChannelUtil),
  campaign: Proto.optionalObject(14, Campaign),
  page: Proto.optionalObject(15, Page),
  sessionId: Proto.optionalString(17),
  organizationId: Proto.optionalString(18),
  viewport: Proto.optionalObject(19, Viewport),
  /** The server's time minus the local time. */
  clockSkewMs: Proto.optionalInt64(20),
  traceId: Proto.optionalString(21),
  pageLoadTraceId: Proto.optionalString(22),
}));
export type EventContext = Proto.Infer<typeof EventContext>;
