import { buildSettings } from "#base/build_settings.ts";
import { isLocalServer, type Server } from "../bootstrap/build_target.ts";

const LOCAL_HOST = "localhost";

export function localOrigin(port: number): string {
  return `http://${LOCAL_HOST}:${port}`;
}

/** The origin of the server's web application. */
export function getServerBaseUrl(server: Server): string {
  if (isLocalServer(server)) return localOrigin(server === "localhost-sde" ? 8080 : 9090);
  return `https://www.${getServerDomainName(server)}`;
}

/** The domain whose cookies make the session. */
export function getServerDomainName(server: Server): string {
  return isLocalServer(server) ? LOCAL_HOST : buildSettings.servers[server].domain;
}

/** A local server may hand out the files of any deployment. */
export function getServerDownloadOrigins(server: Server): string[] {
  if (!isLocalServer(server)) return downloadOriginsOf(buildSettings.servers[server]);
  return [
    localOrigin(8080),
    localOrigin(9090),
    ...Object.values(buildSettings.servers).flatMap(downloadOriginsOf),
  ];
}

function downloadOriginsOf({ domain }: { domain: string }): string[] {
  return buildSettings.downloadSubdomains.map((subdomain) => `https://${subdomain}.${domain}`);
}
