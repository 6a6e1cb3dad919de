import { buildSettings } from "#base/build_settings.ts";
import { getServerBaseUrl } from "#main/foundation/routes/server_addresses.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import type { SendBasicAuthCredsRequest as Credentials } from "#schemas/host_services/auth/basic_auth.ts";

interface Challenge {
  authUrl: URL;
  isProxy: boolean;
  realm: string;
  scheme: string;
  /** Takes the challenge over from the shell, which would cancel it. */
  beginLogin(): void;
  completeLogin(username: string, password: string): void;
}

interface Collaborators {
  baseUrl: URL;
  exitApp: () => void;
  getAppWindow: () => Pick<AppWindow, "loadWindowChrome"> | undefined;
  /** Fails when the user gives none. */
  getBasicAuthCreds: () => Promise<Credentials>;
  initialCreds?: Credentials;
  loginRealm: string;
  loginScheme: string;
}

const SERVERS_WITH_APPS = ["staging", "staging-cn", "dev"] as const;

/** Answers the password challenges of our test servers, one at a time, and nobody else's. */
export class BasicAuthLoginHandler {
  private preferToUseInitialCreds = true;
  private isWaitingForUserCreds = false;

  constructor(private readonly deps: Collaborators) {}

  /** Whether it takes the challenge over is decided before this returns. */
  async handleLogin(challenge: Challenge): Promise<void> {
    const { exitApp, getAppWindow } = this.deps;
    if (this.isWaitingForUserCreds || !this.isOurs(challenge) || !getAppWindow()) return;

    challenge.beginLogin();
    this.isWaitingForUserCreds = true;
    let credentials: Credentials;
    try {
      credentials = await this.getCredentials();
    } catch {
      // The user has closed the window, and nothing on this server works without a login.
      return exitApp();
    }
    this.isWaitingForUserCreds = false;
    challenge.completeLogin(credentials.username, credentials.password);
    // What the tab bar requested meanwhile was refused.
    await getAppWindow()?.loadWindowChrome();
  }

  /** The initial credentials get one try: a second challenge means that they were wrong. */
  private async getCredentials(): Promise<Credentials> {
    const initial = this.preferToUseInitialCreds ? this.deps.initialCreds : undefined;
    this.preferToUseInitialCreds = false;
    return initial ?? this.deps.getBasicAuthCreds();
  }

  private isOurs({ authUrl, isProxy, realm, scheme }: Challenge): boolean {
    const { baseUrl, loginRealm, loginScheme } = this.deps;
    // A proxy on the way to our server can claim to be it.
    if (isProxy || realm !== loginRealm || scheme !== loginScheme) return false;
    if (authUrl.origin === baseUrl.origin) return true;

    const server = SERVERS_WITH_APPS.find((name) => getServerBaseUrl(name) === baseUrl.origin);
    const appsDomain = server && buildSettings.appsDomains[server];
    if (!appsDomain) return false;
    // With a port, the host ends otherwise.
    return authUrl.protocol === "https:" && authUrl.host.endsWith(`.${appsDomain}`);
  }
}
