import { checkExists } from "#base/preconditions.ts";
import type { DeeplinkSettings, RouteSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { WebLinkBuilder } from "#services/links/web_link_builder.ts";
import type { Server } from "../bootstrap/build_target.ts";
import { DeeplinkPatterns } from "./deeplink_patterns.ts";
import { MatcherList } from "./matcher_list.ts";
import {
  getServerBaseUrl,
  getServerDomainName,
  getServerDownloadOrigins,
  localOrigin,
} from "./server_addresses.ts";

/** A link of the service, and the kind of tab that shows it. */
export type DeeplinkRoute =
  | { readonly tab: "HOME"; readonly url: string }
  | { readonly tab: "EDITOR"; readonly url: string; readonly documentId?: string };

export interface RemoteRoutesOptions {
  deeplinkSettings?: DeeplinkSettings;
  errorService: Pick<ErrorService, "errorException">;
  kivoServicesPagePort?: number;
  routeSettings: RouteSettings;
}

/**
 * The addresses of one server, and the rules that read its links. Where the user's region chooses the server,
 * code that runs before that choice may ask only `isServiceUrl`, `maybeBaseUrl` and `downloadServerUrlOrigins`.
 */
export class RemoteRoutes {
  private maybeTable: RouteTable | undefined;

  constructor(private readonly options: RemoteRoutesOptions & { server?: Server }) {
    if (options.server) this.load(options.server);
  }

  get server(): Server {
    return this.table.server;
  }

  /** An origin: no path and no trailing slash. */
  get baseUrl(): string {
    return this.table.baseUrl;
  }

  get maybeBaseUrl(): string | undefined {
    return this.maybeTable?.baseUrl;
  }

  /** Whether an address, or an origin by itself, is the service's. Until there is a server, none is. */
  isServiceUrl(address: string): boolean {
    const { maybeBaseUrl } = this;
    return maybeBaseUrl !== undefined && URL.parse(address)?.origin === maybeBaseUrl;
  }

  get domainName(): string {
    return getServerDomainName(this.server);
  }

  get downloadServerUrlOrigins(): ReadonlySet<string> {
    return this.maybeTable?.downloadOrigins ?? new Set();
  }

  get backgroundServiceUrl(): string {
    return `${this.baseUrl}/_desktop-background-service`;
  }

  get demoHomeUrl(): string {
    return `${this.baseUrl}/_apple-retail`;
  }

  get onlineCheckUrl(): string {
    return `${this.baseUrl}/_online`;
  }

  get settingsUrl(): string {
    return `${this.baseUrl}/settings`;
  }

  /** The page on which developers try the host services. */
  get kivoServicesPageUrl(): string | undefined {
    const port = this.options.kivoServicesPagePort;
    return port ? `${localOrigin(port)}/harness/kivo?runtime=ELECTRON` : undefined;
  }

  get shortlinkUrlMatchers(): readonly string[] {
    return this.table.shortlinkUrls.sources;
  }

  getDeeplinkRoute(text: string): DeeplinkRoute | undefined {
    const url = URL.parse(text);
    if (!url) return undefined;
    if (this.baseUrl.startsWith("https://") && !url.host.startsWith("www.")) url.host = `www.${url.host}`;
    if (!this.isServiceUrl(url.href)) return undefined;

    switch (this.table.deeplinks.getDestination(url.pathname)) {
      case "HOME":
        return { tab: "HOME", url: url.href };
      case "EDITOR":
        return { tab: "EDITOR", url: url.href, documentId: this.getDocumentId(url.href) };
      default:
        return undefined;
    }
  }

  guessIsHomeUrl(url: string): boolean {
    return this.getDeeplinkRoute(url)?.tab === "HOME";
  }

  /** What an address shows. Two tabs with one content id show the same thing. */
  getContentId(address: string): string | undefined {
    return this.table.contentIds.extract(this.pathOf(address), ([, ...groups]) =>
      groups.some(Boolean) ? groups.join("/") : undefined,
    );
  }

  getDocumentId(address: string): string | undefined {
    return this.table.documentIds.extract(this.pathOf(address), ({ groups }) => groups?.docId || undefined);
  }

  isEditDocumentPath(path: string): boolean {
    return this.table.editPaths.test(path);
  }

  isViewDocumentPath(path: string): boolean {
    return this.table.viewPaths.test(path);
  }

  isWatchDocumentPath(path: string): boolean {
    return this.table.watchPaths.test(path);
  }

  isShortlinkUrl(url: string): boolean {
    return this.table.shortlinkUrls.test(url);
  }

  /** The address that makes a new design from a finished recording. */
  getUploadAndCreateRecordingUrl({
    recordingId,
    width,
    height,
    ...design
  }: {
    analyticsCorrelationId?: string;
    categoryId: string;
    doctypeId: string;
    height: number;
    recordingId: string;
    title?: string;
    width: number;
  }): string {
    return new WebLinkBuilder(this.baseUrl).getUploadAndCreateDesignUrl({
      ...design,
      strategy: "background",
      videoKey: `upload_pelko_recording_${recordingId}`,
      videoWidth: width,
      videoHeight: height,
      resizePageToDimensions: true,
    });
  }

  protected load(server: Server): void {
    this.maybeTable = createRouteTable(server, this.options);
  }

  private pathOf(address: string): string {
    return this.isServiceUrl(address) ? new URL(address).pathname : "";
  }

  private get table(): RouteTable {
    return checkExists(this.maybeTable, "invalid state");
  }
}

/** Routes that have no server until the user's region is known. */
export class RegionSwitchableRemoteRoutes extends RemoteRoutes {
  setServer(server: Server): void {
    this.load(server);
  }
}

type RouteTable = ReturnType<typeof createRouteTable>;

function createRouteTable(
  server: Server,
  { deeplinkSettings, errorService, routeSettings }: RemoteRoutesOptions,
) {
  const compile = (sources: readonly string[]) => new MatcherList(sources, errorService);
  return {
    server,
    baseUrl: getServerBaseUrl(server),
    downloadOrigins: new Set(getServerDownloadOrigins(server)),
    deeplinks: new DeeplinkPatterns(deeplinkSettings),
    contentIds: compile(routeSettings.contentIdMatchers),
    documentIds: compile(routeSettings.designDocumentIdMatchers),
    editPaths: compile(routeSettings.designEditPathMatchers),
    viewPaths: compile(routeSettings.designViewPathMatchers),
    watchPaths: compile(routeSettings.designWatchPathMatchers),
    shortlinkUrls: compile(routeSettings.shortlinkUrlMatchers),
  };
}
