/*
 * Lets a page call the application's services by names such as "SsoService.login". Host.over asks
 * for the capabilities once, and offers and callIfOffered go by that answer from then on. The
 * other calls go to the connection without this check. With no connection the capabilities are
 * empty, so callIfOffered gives nothing while a direct call fails.
 */
import { type Channel, type ChannelListener, type Connection, nested, type Wire } from "./connection.ts";

/** The key of each service's record among the host's capabilities. */
export const CAPABILITY_KEYS = {
  AnalyticsService: "4",
  AppHostService: "F",
  AppSettingsService: "BS",
  AppStoreService: "BO",
  AppUpdateService: "9",
  AuthSuccessService: "c",
  BaseNavigationService: "u",
  ContentNotificationService: "BD",
  DemoService: "Bn",
  DownloadService: "o",
  EchoService: "BR",
  ExternalAppConfigService: "b",
  ExternalBrowserAuthService: "-",
  ExternalNavigationService: "W",
  ExternalPaymentService: "i",
  FileDropService: "BF",
  HostFlagsService: "w",
  HostOauthService: "Q",
  LocalExportService: "D",
  LocalRendererService: "X",
  NotificationService: "8",
  PerformanceService: "7",
  RecordingControlsService: "BQ",
  RecordingService: "BU",
  SessionService: "K",
  SsoService: "f",
  TabManagementService: "P",
  ThemeService: "6",
  WindowManagementService: "V",
};

export type ServiceName = keyof typeof CAPABILITY_KEYS;
/**
 * The compiler checks the service's name only; a misspelt method passes and shows up at run time.
 */
export type Method = `${ServiceName}.${string}`;

const KEYS = new Map(Object.entries(CAPABILITY_KEYS));

function split(name: string): [service: string, method: string] {
  // Only the first two parts count: "A.b.c" gives "A" and "b".
  const [service = "", method = ""] = name.split(".");
  return [service, method];
}

/** The desktop application as a page sees it. In an ordinary browser it offers nothing. */
export class Host {
  readonly capabilities: Wire;
  private readonly connection: Connection | undefined;

  constructor(connection: Connection | undefined, capabilities: Wire) {
    this.connection = connection;
    this.capabilities = capabilities;
  }

  /**
   * Without a connection no call is made, and the host gets an empty record of capabilities.
   */
  static async over(connection: Connection | undefined): Promise<Host> {
    const response = await connection?.call("HostCapabilitiesService", "getCapabilities");
    return new Host(connection, nested(response ?? {}, "A"));
  }

  /**
   * For "SsoService.login" the key is "f", and "login" is looked for among the values of the
   * record under it. A service without a record counts as not offering the method.
   */
  offers(name: Method): boolean {
    const [service, method] = split(name);
    return Object.values(nested(this.capabilities, KEYS.get(service))).includes(method);
  }

  /**
   * Without a connection this throws at once instead of returning a rejected promise; inside an
   * async caller it becomes a rejection.
   */
  call(name: Method, request?: Wire): Promise<Wire> {
    return this.connected().call(...split(name), request);
  }

  /** Gives nothing where the method isn't offered. */
  async callIfOffered(name: Method, request?: Wire): Promise<Wire | undefined> {
    return this.offers(name) ? this.call(name, request) : undefined;
  }

  openChannel(name: Method, request?: Wire, listener?: ChannelListener): Promise<Channel> {
    return this.connected().openChannel(...split(name), request, listener);
  }

  /** Repeats a call until its answer is final. */
  async poll(name: Method, request: Wire, isFinal: (response: Wire) => unknown): Promise<Wire> {
    // Each round waits for the answer and then 250 ms, so calls never overlap. There is no limit
    // on rounds; a final answer or a failing call ends the loop.
    for (;;) {
      const response = await this.call(name, request);
      if (isFinal(response)) return response;
      await new Promise((resolve) => setTimeout(resolve, 250));
    }
  }

  private connected(): Connection {
    if (!this.connection) throw new Error("This needs the desktop application.");
    return this.connection;
  }
}

declare global {
  /** Set once the page is drawn, for tests and for the developer tools' console. */
  var pelkoHost: Host | undefined;
}
