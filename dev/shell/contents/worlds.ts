/*
 * Puts two scripts into each new document of a page, one beside the page's own code and one in a
 * separate world together with the preload, and exchanges messages with them. Messages come in
 * through a protocol binding and go out as function calls into an execution context. Both need the
 * session that the page's "set-up" event brings. The id of the preload's present context ties it
 * together: it decides where IPC goes and whose messages count.
 */
import { randomUUID } from "node:crypto";
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { ignoreIfGone, type ProtocolSession } from "../chromium/connection.ts";
import { privilegedSchemes } from "../session/protocol.ts";
import { isMac, settings } from "../settings.ts";
import { decode, encode } from "../worlds/codec.ts";
import type { Delivery, Envelope, WorldMessage, WorldSettings } from "../worlds/messages.ts";
import type { Page } from "./page.ts";

/**
 * The underscore keeps the name a valid identifier when the UUID begins with a digit. It names the
 * binding and is the `Symbol.for` key of the receiving function.
 */
export const WORLD_SECRET = `_${randomUUID().replaceAll("-", "")}`;
const ISOLATED_WORLD = "Preload";
/**
 * Kinds accepted from whichever context sends them. Other kinds count only from the preload's
 * present context.
 */
const OPEN_TO_PAGES: readonly WorldMessage["kind"][] = ["permission", "display-media", "close", "uncovered"];

const readScript = (name: string) => readFileSync(join(__dirname, "../worlds", `${name}.js`), "utf8");
const MAIN_WORLD_SCRIPT = readScript("main_world");
const ISOLATED_WORLD_SCRIPT = readScript("isolated_world");

/** Puts the shell's scripts and the preload into every document of a page, and talks with them. */
export class Worlds {
  private line?: ProtocolSession;
  /** The preload's world in the main frame's present document. */
  private preloadContext: number | undefined;

  constructor(
    private readonly page: Page,
    preload: string,
    private readonly onMessage: (message: WorldMessage) => unknown,
  ) {
    page.on("set-up", (line, _target, schemeGateway) => {
      this.line = line;
      this.listen(line);
      this.inject(line, schemeGateway, preload);
    });
  }

  /** Dropped while there is no document to take it. */
  sendIpc(channel: string, args: unknown[]): void {
    this.deliver(this.preloadContext, { kind: "ipc", channel, args });
  }

  didPageKeepLastKey(): Promise<boolean> {
    return this.isTrue("globalThis.lastKeyDown?.defaultPrevented");
  }

  /**
   * Without a `dragStart` the comparison is `undefined === false`, so no drag counts as false.
   */
  didLastPressStartDrag(): Promise<boolean> {
    return this.isTrue("globalThis.dragStart?.defaultPrevented === false");
  }

  /**
   * No preload context, a page that has gone and a result other than `true` itself all come out as
   * false.
   */
  private async isTrue(expression: string): Promise<boolean> {
    const contextId = this.preloadContext;
    if (contextId === undefined) return false;
    return (
      (await this.page.send("Runtime.evaluate", { expression, contextId }).catch(ignoreIfGone))?.result
        .value === true
    );
  }

  private inject(line: ProtocolSession, schemeGateway: string, preload: string): void {
    const worldSettings = JSON.stringify({
      secret: WORLD_SECRET,
      schemes: [...privilegedSchemes].flatMap(([scheme, { supportFetchAPI }]) =>
        supportFetchAPI ? [scheme] : [],
      ),
      schemeGateway,
      windowControlsWidth: isMac ? 70 : 138,
      platform: settings.platform,
    } satisfies WorldSettings);
    line.post("Runtime.addBinding", { name: WORLD_SECRET });
    // The line break before the closing brace keeps a script that ends in a line comment from
    // swallowing it.
    line.post("Page.addScriptToEvaluateOnNewDocument", {
      source: `((worldSettings) => {${MAIN_WORLD_SCRIPT}\n})(${worldSettings})`,
    });
    line.post("Page.addScriptToEvaluateOnNewDocument", {
      worldName: ISOLATED_WORLD,
      source: `((worldSettings, preload) => {${ISOLATED_WORLD_SCRIPT}\n})(${worldSettings}, (require, module, exports, process) => {${preload}\n})`,
    });
  }

  private listen(line: ProtocolSession): void {
    line.on("Runtime.executionContextCreated", ({ context: { id, name, auxData } }) => {
      // Subframes have a world of the same name, so the frame id must match too.
      if (name === ISOLATED_WORLD && auxData?.frameId === this.page.targetId) this.preloadContext = id;
    });
    line.on("Runtime.executionContextsCleared", () => {
      this.preloadContext = undefined;
    });
    line.on("Runtime.bindingCalled", ({ name, payload, executionContextId: context }) => {
      if (name !== WORLD_SECRET || this.page.isClosed) return;
      const { id, message } = decode<Envelope>(payload);
      if (context !== this.preloadContext && !OPEN_TO_PAGES.includes(message.kind)) return;
      const answer = this.onMessage(message);
      if (id === undefined) return;
      // Takes plain values and promises alike, and answers the context that asked, even if the
      // preload's has changed since.
      Promise.resolve(answer).then(
        (value) => this.deliver(context, { kind: "answer", id, value }),
        (error) => this.deliver(context, { kind: "answer", id, error: String(error) }),
      );
    });
  }

  private deliver(executionContextId: number | undefined, delivery: Delivery): void {
    const value = encode(delivery);
    if (executionContextId === undefined) return;
    // The text travels as an argument, so it needs no escaping inside the function's source.
    this.line?.post("Runtime.callFunctionOn", {
      executionContextId,
      functionDeclaration: `(text) => globalThis[Symbol.for("${WORLD_SECRET}")](text)`,
      arguments: [{ value }],
    });
  }
}
