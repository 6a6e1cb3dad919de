import { EventEmitter } from "node:events";
import { foldersOf } from "../shell/control/folders.ts";
import type { SystemSettings } from "../shell/control/launch_settings.ts";
import { prepareHome } from "./home_folder.ts";
import type { LaunchOptions } from "./launch_options.ts";
import { type Call, type ShellEvents, ShellProcess } from "./shell_process.ts";

interface InstallationEvents extends ShellEvents {
  /** A new process is ready, after `start` or after the application has relaunched itself. */
  started: [];
  /** The process has ended, and no other follows. */
  exit: [code: number | null];
}

/** The application on its home folder, through all its starts and relaunches. */
export class Installation extends EventEmitter<InstallationEvents> {
  readonly folders: ReturnType<typeof foldersOf>;
  private options: LaunchOptions;
  private current: ShellProcess | undefined;
  private readonly processes = new Set<ShellProcess>();
  private isStopping = false;

  constructor(options: LaunchOptions) {
    super();
    this.options = options;
    this.folders = foldersOf(options.home);
  }

  get platform(): "darwin" | "win32" {
    return this.options.platform ?? "darwin";
  }

  get process(): ShellProcess {
    if (!this.current) throw new Error("The application has not been started.");
    return this.current;
  }

  get isRunning(): boolean {
    return this.current?.isRunning ?? false;
  }

  /** See dev/shell/control/commands.ts. */
  readonly call: Call = (command, ...args) => this.process.call(command, ...args);

  /** Changed options hold for later starts too. Arguments, cookies, files and dialog answers count once. */
  async start(changes: Partial<LaunchOptions> = {}): Promise<void> {
    const options = { ...this.options, ...changes };
    this.options = { ...options, args: [], cookies: [], files: {}, dialogAnswers: [] };
    this.isStopping = false;
    prepareHome(options);
    const process = this.spawn(options);
    this.current = process;
    process.on("changed", () => this.emit("changed"));
    process.on("frame", (contentsId, png) => this.emit("frame", contentsId, png));
    void process.ended.then(async ({ code, relaunchArgs }) => {
      if (relaunchArgs && !this.isStopping) await this.start({ args: relaunchArgs });
      else this.emit("exit", code);
    });
    await process.started;
    if (process.isRunning) this.emit("started");
  }

  /** Starts another process on the same data, as a second click on the application's icon does. */
  startSecondInstance(args: readonly string[] = []): ShellProcess {
    return this.spawn({ ...this.options, args });
  }

  /** Hands over a link or a document as the system does: by an event on macOS, by a new launch on Windows. */
  async open(kind: "openUrl" | "openFile", target: string): Promise<void> {
    if (this.platform === "darwin") await this.call(kind, target);
    else await this.startSecondInstance(kind === "openUrl" ? ["--", target] : [target]).ended;
  }

  /** The system outlives the process, so the change holds for later starts too. */
  async setSystem(change: Partial<SystemSettings>): Promise<void> {
    this.options = { ...this.options, system: { ...this.options.system, ...change } };
    if (this.isRunning) await this.call("setSystem", change);
  }

  async answerNotification(id: number, action: "click" | "close"): Promise<void> {
    const launchUrl = await this.call("answerNotification", id, action);
    if (launchUrl) await this.open("openUrl", launchUrl);
  }

  /** Asks for an orderly end, and waits for it. Gives the exit code. */
  quit(): Promise<number | null> {
    return this.endBy("quit");
  }

  /** Logs the user off the system, and waits for the end. */
  endSession(): Promise<number | null> {
    return this.endBy("endSession");
  }

  private async endBy(command: "quit" | "endSession"): Promise<number | null> {
    const { process } = this;
    // The process may be gone before it has answered.
    await Promise.allSettled([process.call(command)]);
    return (await process.ended).code;
  }

  /** Ends every process at once. */
  async kill(): Promise<void> {
    this.isStopping = true;
    await Promise.all([...this.processes].map((process) => process.kill()));
  }

  private spawn(options: LaunchOptions): ShellProcess {
    const process = new ShellProcess(options);
    this.processes.add(process);
    process.on("output", (text) => this.emit("output", text));
    process.on("uncaught-error", (stack) => this.emit("uncaught-error", stack));
    return process;
  }
}
