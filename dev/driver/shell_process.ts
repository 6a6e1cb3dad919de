import { type ChildProcess, fork, spawnSync } from "node:child_process";
import { EventEmitter, once } from "node:events";
import { existsSync, mkdtempSync } from "node:fs";
import { rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { OUT } from "../../scripts/build/common.ts";
import type { Commands } from "../shell/control/commands.ts";
import { SETTINGS_VARIABLE } from "../shell/control/launch_settings.ts";
import type { ShellNotice, ShellReply } from "../shell/control/messages.ts";
import { appFolderIn } from "./home_folder.ts";
import { type LaunchOptions, toSettings } from "./launch_options.ts";

export type Call = <Name extends keyof Commands>(
  command: Name,
  ...args: Parameters<Commands[Name]>
) => Promise<Awaited<ReturnType<Commands[Name]>>>;

export interface Ending {
  /** None when a signal ended it. */
  readonly code: number | null;
  /** Present when the application has asked to be started again. */
  readonly relaunchArgs: readonly string[] | undefined;
}

export interface ShellEvents {
  /** Something in the state has changed. */
  changed: [];
  frame: [contentsId: number, png: Buffer];
  output: [text: string];
  "uncaught-error": [stack: string];
}

/** One process of the application, with its browser. */
export class ShellProcess extends EventEmitter<ShellEvents> {
  /** Settles when the platform is ready, or the process has ended before that. */
  readonly started: Promise<unknown>;
  /** Settles when nothing is left of the process and its browser. */
  readonly ended: Promise<Ending>;
  private readonly child: ChildProcess;
  private readonly ready = Promise.withResolvers<void>();
  private readonly calls = new Map<number, (reply: ShellReply) => void>();
  private lastCallId = 0;
  private browserPid: number | undefined;
  private relaunchArgs: readonly string[] | undefined;

  constructor(options: LaunchOptions) {
    super();
    const script = join(OUT, "shell", options.program ?? "main", "index.cjs");
    if (!existsSync(script)) throw new Error(`${script} is missing: run \`npm run build\`.`);
    const settings = toSettings(options, appFolderIn(options.home));
    const scratch = mkdtempSync(join(tmpdir(), "pelko-"));
    this.child = fork(script, {
      execArgv: ["--expose-gc"],
      env: { ...process.env, ...options.env, [SETTINGS_VARIABLE]: JSON.stringify({ ...settings, scratch }) },
      stdio: ["ignore", "pipe", "pipe", "ipc"],
      serialization: "advanced",
    });
    this.child.on("message", (message: ShellNotice | ShellReply) => this.receive(message));
    for (const stream of [this.child.stdout, this.child.stderr]) {
      stream?.setEncoding("utf8").on("data", (text: string) => this.emit("output", text));
    }
    this.ended = this.cleanUpAfterExit(scratch);
    this.started = Promise.race([this.ready.promise, this.ended]);
  }

  get pid(): number | undefined {
    return this.child.pid;
  }

  get isRunning(): boolean {
    return this.child.connected;
  }

  readonly call: Call = (command, ...args) =>
    new Promise((resolve, reject) => {
      const id = ++this.lastCallId;
      this.calls.set(id, (reply) => {
        if (reply.type === "result") Reflect.apply(resolve, undefined, [reply.value]);
        else reject(new Error(`${command}: ${reply.message}`));
      });
      this.child.send({ id, command, args }, (error) => error && this.failCall(id));
    });

  /** Ends it as a power cut would. */
  async kill(): Promise<void> {
    this.child.kill("SIGKILL");
    await this.ended;
  }

  private receive(message: ShellNotice | ShellReply): void {
    switch (message.type) {
      case "result":
      case "failure":
        this.calls.get(message.id)?.(message);
        this.calls.delete(message.id);
        break;
      case "ready":
        this.ready.resolve();
        break;
      case "changed":
        this.emit("changed");
        break;
      case "frame":
        this.emit("frame", message.contentsId, message.png);
        break;
      case "uncaught-error":
        this.emit("uncaught-error", message.stack);
        break;
      case "browser-started":
        this.browserPid = message.pid;
        break;
      case "relaunch":
        this.relaunchArgs = message.args;
        break;
    }
  }

  private failCall(id: number): void {
    this.receive({ type: "failure", id, message: "the application has ended" });
  }

  private async cleanUpAfterExit(scratch: string): Promise<Ending> {
    const [[code]] = await Promise.all([once(this.child, "exit"), once(this.child, "disconnect")]);
    for (const id of this.calls.keys()) this.failCall(id);
    // The browser would end by itself, but too late for a next start on the same profile.
    if (this.browserPid) killWithHelpers(this.browserPid);
    await rm(scratch, { recursive: true, force: true, maxRetries: 10 });
    return { code, relaunchArgs: this.relaunchArgs };
  }
}

function killWithHelpers(leader: number): void {
  if (process.platform === "win32") {
    // There are no process groups to signal. It fails, harmlessly, if the browser has ended already.
    spawnSync("taskkill", ["/pid", String(leader), "/t", "/f"], { windowsHide: true });
    return;
  }
  try {
    process.kill(-leader, "SIGKILL");
  } catch {
    // All of the group has ended already.
  }
}
