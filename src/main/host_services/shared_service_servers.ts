import type { AnalyticsServiceServer } from "#main/analytics/analytics_service_server.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import type { ExternalPaymentServiceServer } from "./payment/external_payment_server.ts";

/** The servers that act on no particular tab, so that one of each serves all pages. */
export type SharedServiceServers = Pick<
  HostServiceServers,
  | "appSettings"
  | "appUpdate"
  | "externalNavigation"
  | "hostFlags"
  | "localExport"
  | "recording"
  | "theme"
  | "windowManagement"
> & { analyticsV2?: AnalyticsServiceServer; externalPayment: ExternalPaymentServiceServer };
