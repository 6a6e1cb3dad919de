import { join, win32 } from "node:path";
import type { Disposer } from "#base/disposables.ts";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { maybeGetMimeType } from "#main/foundation/transfers/mime_types.ts";
import type { FileAssociation } from "#schemas/bootstrap/package_info.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { type DeeplinkProtocol, DeeplinkRegistrationState } from "./deeplink_protocol.ts";
import type { QuitGate } from "./quit_gate.ts";
import { sanitizePathname } from "./sanitize_pathname.ts";

interface AppEvents {
  activate: [];
  "open-file": [path: string];
  /**
   * Nothing holds the quit up any more, and no window has closed. An update's quit says so more than once: its
   * installation may fail, and the next notice be another quit's.
   */
  "before-quit": [];
  /** A listener that calls `markHandled` during the event keeps the link from activating the application. */
  "deep-link-request": [markHandled: () => void, url: URL];
}

interface ShellEvent {
  preventDefault(): void;
}

interface Collaborators {
  app: {
    on(event: "activate", listener: () => void): unknown;
    on(event: "before-quit", listener: (event: ShellEvent) => void): unknown;
    on(event: "open-file", listener: (event: ShellEvent, path: string) => void): unknown;
    on(event: "open-url", listener: (event: ShellEvent, url: string) => void): unknown;
    on(
      event: "second-instance",
      listener: (event: ShellEvent, args: string[], workingDirectory: string) => void,
    ): unknown;
    quit(): void;
  };
  autoUpdater: { on(event: "before-quit-for-update", listener: () => void): unknown };
  /** Absent when deep linking is off. */
  deeplinkProtocol: DeeplinkProtocol | undefined;
  enableDeeplinkSanitizing: boolean;
  enableOpenFileViaProcessArgv: boolean;
  errorService: Pick<ErrorService, "errorException">;
  fileAssociations: readonly FileAssociation[];
  quitGate: Pick<QuitGate, "isOpen" | "pass">;
  startupCommandLineArgs: readonly string[];
}

/** Two letters at least: one letter is a drive. */
const STARTS_WITH_SCHEME = /^[a-z][a-z\d+.-]+:/i;

/** How long after a click on a notification macOS may take to activate the application. */
const ACTIVATION_LIMIT_MS = 1000;

/** What the operating system hands to the application, in the same few events on every platform. */
export class AppEventSource extends EventEmitterBase<AppEvents> {
  private didHaveFirstOpenFileHaveListener = false;
  private readonly bufferedOpenFileEvents: string[] = [];
  private ignoresActivationUntil = 0;

  constructor(private readonly deps: Collaborators) {
    super();
  }

  /** This launch's arguments without its links and documents, which no relaunch is to open again. */
  get lastingArgs(): string[] {
    const args = this.deps.startupCommandLineArgs.slice(1);
    return args.filter((arg) => !STARTS_WITH_SCHEME.test(arg) && !this.isDocument(arg));
  }

  init(): this {
    const { app, autoUpdater, startupCommandLineArgs } = this.deps;
    app.on("activate", () => {
      if (performance.now() >= this.ignoresActivationUntil) this.emit("activate");
    });
    app.on("open-url", (event, url) => this.maybeHandleDeepLink(event, url));
    app.on("open-file", (event, path) => this.handleOpenFile(event, path));
    app.on("second-instance", (_event, args, workingDirectory) => this.handleLaunch(args, workingDirectory));
    this.handleLaunch(startupCommandLineArgs, ".");
    // The updater closes the windows before the shell announces the quit, which is too late to save them.
    autoUpdater.on("before-quit-for-update", () => this.emit("before-quit"));
    app.on("before-quit", (event) => this.handleQuit(event));
    return this;
  }

  /**
   * A click on a notification brings the right window forward. macOS then activates the application as well, which
   * must not put the main window over it.
   */
  ignoreActivation(): void {
    this.ignoresActivationUntil = performance.now() + ACTIVATION_LIMIT_MS;
  }

  override on<Name extends keyof AppEvents>(
    event: Name,
    listener: (...args: AppEvents[Name]) => void,
  ): Disposer {
    if (event === "open-file" && !this.didHaveFirstOpenFileHaveListener) {
      this.didHaveFirstOpenFileHaveListener = true;
      // Not at once, so that the listener's owner can finish setting itself up.
      setTimeout(() => this.openFiles(this.bufferedOpenFileEvents.splice(0)), 0);
    }
    return super.on(event, listener);
  }

  private handleQuit(event: ShellEvent): void {
    const { app, quitGate } = this.deps;
    if (quitGate.isOpen) {
      this.emit("before-quit");
    } else {
      event.preventDefault();
      // On a later turn: the shell notes the answer to this event only once all microtasks have run, and would forget a
      // quit that had begun in one of them.
      quitGate.pass(() => setImmediate(() => app.quit()));
    }
  }

  /** This launch, or a later one that found the application running. */
  private handleLaunch(args: readonly string[], workingDirectory: string): void {
    this.maybeHandleDeepLink(undefined, this.deps.deeplinkProtocol?.getDeeplinkUrlFromArgs(args));
    this.maybeCheckForOpenFilePrompts(args, workingDirectory);
  }

  private maybeCheckForOpenFilePrompts(args: readonly string[], workingDirectory: string): void {
    if (!this.deps.enableOpenFileViaProcessArgv) return;
    const documents = args.slice(1).filter((arg) => this.isDocument(arg));
    this.openFiles(documents.map((path) => (win32.isAbsolute(path) ? path : join(workingDirectory, path))));
  }

  private maybeHandleDeepLink(event: ShellEvent | undefined, link: string | undefined): void {
    const { deeplinkProtocol } = this.deps;
    const url = link && this.parseLink(link);
    if (!url || !deeplinkProtocol?.isDeeplink(url)) {
      this.emit("activate");
    } else if (deeplinkProtocol.registrationState === DeeplinkRegistrationState.SUCCESS) {
      event?.preventDefault();
      this.requestDeepLink(url);
    }
  }

  private parseLink(link: string): URL | undefined {
    const url = URL.parse(link) ?? undefined;
    return url && this.deps.enableDeeplinkSanitizing ? sanitizePathname(url) : url;
  }

  private requestDeepLink(url: URL): void {
    let isHandled = false;
    const markHandled = () => {
      isHandled = true;
    };
    this.emit("deep-link-request", markHandled, url);
    if (!isHandled) this.emit("activate");
  }

  private isDocument(arg: string): boolean {
    // Any website can supply a link, and end it as it likes.
    if (STARTS_WITH_SCHEME.test(arg)) return false;
    const type = maybeGetMimeType(arg);
    return this.deps.fileAssociations.some(({ mimeType }) => mimeType === type);
  }

  private openFiles(paths: readonly string[]): void {
    for (const path of paths) {
      reportFailure(this.deps.errorService, () => this.handleOpenFile(undefined, path));
    }
  }

  private handleOpenFile(event: ShellEvent | undefined, path: string): void {
    event?.preventDefault();
    const waiting = this.bufferedOpenFileEvents;
    // The first listener hears of those that wait a moment later, and of any that arrive meanwhile after them.
    if (this.didHaveFirstOpenFileHaveListener && waiting.length === 0) this.emit("open-file", path);
    else waiting.push(path);
  }
}
