/*
 * Connects one page's protocol session to its contents and to the objects that hold the page's
 * state. relayPageEvents subscribes to console calls, uncaught exceptions, script dialogs and
 * crashes. Dialogs pass through answerScriptDialog, whose boolean is sent back to the browser as
 * the answer.
 */
import type { Protocol, ProtocolSession } from "../chromium/connection.ts";
import { fire, fireWith } from "../emitter.ts";
import type { Navigation } from "./navigation.ts";
import type { Page } from "./page.ts";
import type { Popups } from "./popups.ts";
import type { ScriptDialogs } from "./script_dialogs.ts";
import { WORLD_SECRET } from "./worlds.ts";

/**
 * Console types without an entry, such as "log", are reported as "info". A failed assertion counts
 * as an error.
 */
const CONSOLE_LEVELS: Record<string, string> = {
  debug: "debug",
  warning: "warning",
  error: "error",
  assert: "error",
};

async function answerScriptDialog(
  page: Page,
  navigation: Navigation,
  popups: Popups,
  dialogs: ScriptDialogs,
  { type, message, url, defaultPrompt = "" }: Protocol.Page.javascriptDialogOpeningPayload,
): Promise<boolean> {
  // The comparison comes first, so the default text is parsed as a window request only when the
  // message matches. Any other prompt is dismissed.
  if (type === "prompt") return message === WORLD_SECRET && popups.ask(JSON.parse(defaultPrompt));
  if (type === "beforeunload") {
    // Preventing this event overrules the page's objection.
    const stays = fire(page.contents, "will-prevent-unload");
    // `stays` is true when no listener prevented the event. The dialog is then declined, which
    // keeps the document.
    navigation.noticeObjection(stays);
    if (stays) page.emit("unload-refused");
    return !stays;
  }
  return dialogs.show(type, message, url, navigation.url);
}

/** Passes on a page's dialogs, console lines and the loss of its process. */
export function relayPageEvents(
  page: Page,
  line: ProtocolSession,
  navigation: Navigation,
  popups: Popups,
  dialogs: ScriptDialogs,
): void {
  const log = (level: string, message: string) => {
    fireWith(page.contents, "console-message", { level, message, lineNumber: 0, sourceId: navigation.url });
  };
  line.on("Runtime.consoleAPICalled", ({ type, args }) => {
    log(
      CONSOLE_LEVELS[type] ?? "info",
      args.map(({ value, description }) => String(value ?? description)).join(" "),
    );
  });
  line.on("Runtime.exceptionThrown", ({ exceptionDetails: { text, exception } }) => {
    log("error", `${text} ${exception?.description ?? ""}`);
  });
  line.on("Page.javascriptDialogOpening", async (event) => {
    line.post("Page.handleJavaScriptDialog", {
      accept: await answerScriptDialog(page, navigation, popups, dialogs, event),
    });
  });
  line.on("Inspector.targetCrashed", () => {
    // The flag is set before the event is fired, so a listener that calls isCrashed() already gets
    // true.
    page.isCrashed = true;
    page.fullScreen.set(false);
    navigation.failAll();
    fire(page.contents, "render-process-gone", { reason: "crashed", exitCode: 1 });
  });
}
