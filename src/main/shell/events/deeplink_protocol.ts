/*
 * Registers the application with the operating system as the client of one URL scheme, and picks
 * that scheme's links out of other input. Registration runs once, in the constructor, so its
 * outcome can be read as soon as the object exists. The lookups depend on the configured scheme
 * name alone and work even after a failed registration.
 */
import type { App } from "electron";
import type { ErrorService } from "#services/errors/error_service.ts";

export enum DeeplinkRegistrationState {
  INITIAL = 1,
  SUCCESS,
  FAILED,
}

export type ProtocolRegistry = Pick<App, "isDefaultProtocolClient" | "setAsDefaultProtocolClient">;

/** Windows appends the link to these. After "--" no link can pass for a switch. */
const CLIENT_ARGUMENTS = ["--"];

/** Makes the application the handler of its URL scheme, and recognises the scheme's links. */
export class DeeplinkProtocol {
  private state = DeeplinkRegistrationState.INITIAL;

  constructor(
    private readonly deps: {
      app: ProtocolRegistry;
      customProtocolName: string;
      errorService: Pick<ErrorService, "error">;
    },
  ) {
    this.setDefaultProtocolClient();
  }

  get registrationState(): DeeplinkRegistrationState {
    return this.state;
  }

  isDeeplink(url: URL): boolean {
    // `URL.protocol` is in lower case and keeps its colon, so a name configured with capitals
    // would never match.
    return url.protocol === `${this.deps.customProtocolName}:`;
  }

  getDeeplinkUrlFromArgs(args: readonly string[]): string | undefined {
    return args.find((arg) => arg.startsWith(`${this.deps.customProtocolName}://`));
  }

  private setDefaultProtocolClient(): void {
    const { app, customProtocolName, errorService } = this.deps;
    const client = [customProtocolName, process.execPath, CLIENT_ARGUMENTS] as const;
    // Registers only if the check says no. Both calls have to name the same executable and
    // arguments, or Windows would not recognise the existing entry.
    if (app.isDefaultProtocolClient(...client) || app.setAsDefaultProtocolClient(...client)) {
      this.state = DeeplinkRegistrationState.SUCCESS;
    } else {
      this.state = DeeplinkRegistrationState.FAILED;
      errorService.error(new Error("Failed to register a default protocol client."));
    }
  }
}
