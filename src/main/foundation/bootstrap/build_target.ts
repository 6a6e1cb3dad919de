export const SERVERS = [
  "prod",
  "prod-cn",
  "staging",
  "staging-cn",
  "dev",
  "local-assets",
  "localhost-proxy",
  "localhost-sde",
] as const;
/** The deployment of the service that a build talks to. */
export type Server = (typeof SERVERS)[number];

const LOCAL_SERVERS = ["local-assets", "localhost-proxy", "localhost-sde"] as const;
export type LocalServer = (typeof LOCAL_SERVERS)[number];
export type RemoteServer = Exclude<Server, LocalServer>;

export const DISTRIBUTION_CHANNELS = [
  "apple-retail-demo",
  "debug",
  "integration-test",
  "mac-app-store",
  "microsoft-store",
  "web",
  "windows-enterprise",
] as const;
/** How a build reaches its users. */
export type DistributionChannel = (typeof DISTRIBUTION_CHANNELS)[number];

/** Whether the server runs on a developer's own machine. */
export function isLocalServer(server: Server): server is LocalServer {
  return LOCAL_SERVERS.some((local) => local === server);
}

export function isProductionServer(server: Server): boolean {
  return server === "prod" || server === "prod-cn";
}
