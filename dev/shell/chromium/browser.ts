import { spawn } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import { Readable, Writable } from "node:stream";
import { setTimeout as delay } from "node:timers/promises";
import { checkState } from "#base/preconditions.ts";
import { tellLauncher } from "../control/channel.ts";
import { takeLock } from "../process/pid_lock.ts";
import { settings } from "../settings.ts";
import { Connection, type ProtocolSession } from "./connection.ts";
import { restoreCookies, saveCookies } from "./cookie_file.ts";
import { chromiumSwitches } from "./switches.ts";

const KEPT_OUTPUT_LENGTH = 4000;
const CLOSE_PATIENCE_MS = 15_000;

/** A page of the browser. It runs nothing until it is told `Runtime.runIfWaitingForDebugger`. */
export interface Target {
  readonly id: string;
  readonly session: ProtocolSession;
}

/** The Chromium process that shows every page. */
class Browser {
  readonly session: ProtocolSession;
  /** Where another client of the debugging protocol can attach. */
  readonly endpoint: Promise<string>;
  readonly cookiesRestored: Promise<void>;
  /** Takes the pages that other pages open, by the id of the opener's target. */
  readonly popupHandlers = new Map<string, (popup: Target) => void>();
  private readonly unclaimed = new Map<string, Target>();
  private readonly exited: Promise<unknown>;
  private readonly connection: Connection;
  /** A second instance cannot share the profile of the first, and gets one that is thrown away. */
  private readonly ownsProfile = takeLock(join(settings.home, "profile.lock"));
  private readonly profile = join(this.ownsProfile ? settings.home : settings.scratch, "profile");
  private isClosing = false;

  constructor() {
    const child = spawn(settings.chromium, chromiumSwitches(this.profile), {
      stdio: ["ignore", "ignore", "pipe", "pipe", "pipe"],
      env: { ...process.env, TMPDIR: settings.scratch },
      cwd: settings.scratch,
      // A process group of its own lets the launcher end all of the browser's processes at once.
      detached: true,
    });
    const [, , log, output, input] = child.stdio;
    checkState(log instanceof Readable && output instanceof Writable && input instanceof Readable);
    if (child.pid) void tellLauncher({ type: "browser-started", pid: child.pid });

    let lastOutput = "";
    this.endpoint = new Promise((resolve) => {
      log.setEncoding("utf8").on("data", (text: string) => {
        lastOutput = (lastOutput + text).slice(-KEPT_OUTPUT_LENGTH);
        const address = /DevTools listening on (\S+)\s/.exec(lastOutput)?.[1];
        if (address) resolve(address);
      });
    });
    // A broken pipe means that the browser has ended, which is reported below.
    for (const pipe of [output, input]) pipe.on("error", () => {});
    this.exited = once(child, "exit").then(async ([code, signal]) => {
      if (this.isClosing) return;
      await tellLauncher({
        type: "uncaught-error",
        stack: `Chromium ended (${code ?? signal}):\n${lastOutput}`,
      });
      process.exit(1);
    });

    this.connection = new Connection(output, input);
    this.session = this.connection.browser;
    this.session.on("Target.attachedToTarget", ({ sessionId, targetInfo: { targetId, openerId } }) => {
      const session = this.connection.session(sessionId);
      if (!session) return;
      const target = { id: targetId, session };
      if (openerId) this.popupHandlers.get(openerId)?.(target);
      else this.unclaimed.set(targetId, target);
    });
    this.session.post("Target.setAutoAttach", {
      autoAttach: true,
      waitForDebuggerOnStart: true,
      flatten: true,
      filter: [{ type: "page" }],
    });
    this.cookiesRestored = restoreCookies(this.session, this.profile);
  }

  async openTarget(browserContextId: string | undefined): Promise<Target> {
    const { targetId } = await this.session.send("Target.createTarget", {
      url: "about:blank",
      newWindow: true,
      browserContextId,
    });
    const target = this.unclaimed.get(targetId);
    checkState(target !== undefined, "The browser did not attach to its new page.");
    this.unclaimed.delete(targetId);
    return target;
  }

  /** For the next start. An end that is not orderly loses whatever has changed since. */
  async saveCookies(): Promise<void> {
    if (this.ownsProfile) await saveCookies(this.session, this.profile);
  }

  /** An orderly end, which writes cookies and storage to disk. */
  async close(): Promise<void> {
    this.isClosing = true;
    // A launch that ends at once would otherwise save the jar while it is still empty.
    await this.cookiesRestored;
    // The application has ended, and must not hear of its pages closing.
    this.connection.stopListening();
    await this.saveCookies();
    this.connection.closeBrowser();
    if (this.ownsProfile) await Promise.race([this.exited, delay(CLOSE_PATIENCE_MS)]);
  }
}

export const browser = new Browser();
