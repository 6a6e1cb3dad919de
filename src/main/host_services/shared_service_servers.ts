import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";

/** The servers that act on no particular tab, so that one of each serves all pages. */
export type SharedServiceServers = Pick<
  HostServiceServers,
  | "analyticsV2"
  | "appSettings"
  | "appUpdate"
  | "auth"
  | "externalNavigation"
  | "externalPayment"
  | "hostFlags"
  | "localExport"
  | "recording"
  | "theme"
  | "windowManagement"
>;
