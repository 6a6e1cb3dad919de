import { defineEvent } from "./definition.ts";

export const SessionStartedEvent = defineEvent<{
  isUserLoggedOut: boolean;
  initialEventName?: string;
  initialEventId?: string;
}>("session_started");

export const PageVisitedEvent = defineEvent<{
  pageName: string;
  initialNetworkStatus?: "online" | "offline";
  navigationCorrelationId?: string;
  pageLoadId?: string;
  analyticsCorrelationId?: string;
  isIframeEmbedded?: boolean;
}>("page_visited");
