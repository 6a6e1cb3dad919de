/*
 * Keeps a record of each dialog the application opens and settles it with an answer given from
 * outside or scripted in advance. An asynchronous dialog is recorded as open and waits on a
 * promise that answerDialog resolves; a blocking one is recorded as already closed and read at
 * once. Both paths go through open, takeScriptedAnswer and read, which turns an answer into
 * Electron's return values. Entries are never removed, because a dialog's id is its index in the
 * list.
 */
import { resolve } from "node:path";
import { checkArgument, checkExists } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import { foldersOf } from "../control/folders.ts";
import type { DialogAnswer } from "../control/launch_settings.ts";
import type { DialogState } from "../control/state.ts";
import { isMac, settings } from "../settings.ts";

export type DialogParent = Pick<Electron.BaseWindow, "id" | "isDestroyed">;
type Options = Partial<Electron.MessageBoxOptions & Electron.SaveDialogOptions>;
type Arguments = [options: Options] | [parent: DialogParent | undefined, options: Options];

const dialogs: { state: DialogState; resolve?: (answer: DialogAnswer) => void }[] = [];
/**
 * A copy, so that using up answers leaves the settings as they were.
 */
const scripted = [...settings.dialogAnswers];

function fits(state: DialogState, answer: DialogAnswer): boolean {
  // A button answer must name one of the dialog's own labels, which also rules it out for a save
  // dialog, as that has none. A path answer suits anything but a message.
  return "button" in answer ? state.buttons.includes(answer.button) : state.kind !== "message";
}

/** It knows two English labels. Otherwise Escape takes the first button that is not the default one. */
function guessCancelId(buttons: readonly string[], defaultId: number | undefined): number {
  const named = buttons.findIndex((label) => /^(cancel|no)$/i.test(label));
  if (named >= 0) return named;
  // With "Save" and "Discard" and a default of 0 this gives 1; with a default of 1, or none
  // stated, it gives 0.
  return defaultId === 0 && buttons.length > 1 ? 1 : 0;
}

function open(
  kind: DialogState["kind"],
  args: Arguments,
  resolve?: (answer: DialogAnswer) => void,
): DialogState {
  checkReady("The dialog module");
  const [parent, options] = args.length === 1 ? [undefined, args[0]] : args;
  const { title = "", message = "", detail = "", defaultId = 0, defaultPath, filters = [] } = options;
  const buttons = kind !== "message" ? [] : options.buttons?.length ? options.buttons : ["OK"];
  // The default is passed on as the caller gave it, not as the 0 filled in above, since
  // guessCancelId treats a missing default differently from an explicit 0.
  const cancelId = options.cancelId ?? guessCancelId(buttons, options.defaultId);
  const state = {
    id: dialogs.length,
    kind,
    windowId: parent?.isDestroyed() ? undefined : parent?.id,
    open: resolve !== undefined,
    title,
    message,
    detail,
    buttons,
    defaultId,
    cancelId,
    checkboxLabel: options.checkboxLabel ?? "",
    defaultPath,
    filters,
  };
  dialogs.push({ state, resolve });
  reportChange();
  return state;
}

function takeScriptedAnswer(state: DialogState): DialogAnswer | undefined {
  const index = scripted.findIndex((answer) => fits(state, answer));
  // Each scripted answer is used once. The first that fits is taken, and those before it that do
  // not fit stay queued for later dialogs.
  return index < 0 ? undefined : scripted.splice(index, 1)[0];
}

/** Stays open until it is answered. */
async function ask(kind: DialogState["kind"], args: Arguments) {
  const { promise, resolve } = Promise.withResolvers<DialogAnswer>();
  const state = open(kind, args, resolve);
  const answer = takeScriptedAnswer(state);
  // Answering in a later turn lets the dialog be seen as open first, and takes the same route as
  // an answer from outside.
  if (answer) setImmediate(answerDialog, state.id, answer);
  return read(state, await promise);
}

/** Nobody can answer while the process is blocked, so without a scripted answer it is cancelled. */
function askBlocking(kind: DialogState["kind"], args: Arguments) {
  const state = open(kind, args);
  // No resolver was passed to open, so the dialog is never listed as open and endDialogsOf passes
  // over it.
  return read(state, takeScriptedAnswer(state));
}

function read({ buttons, cancelId, checkboxLabel }: DialogState, answer: DialogAnswer | undefined) {
  // Without a button answer the response is the cancel button. If two buttons share a label, the
  // first one's index is given.
  return {
    response: answer && "button" in answer ? buttons.indexOf(answer.button) : cancelId,
    checkboxChecked: Boolean(checkboxLabel && answer && "button" in answer && answer.isChecked),
    path: (answer && "path" in answer && answer.path) || "",
  };
}

export const dialog = {
  async showMessageBox(...args: Arguments): Promise<Electron.MessageBoxReturnValue> {
    const { response, checkboxChecked } = await ask("message", args);
    return { response, checkboxChecked };
  },
  async showSaveDialog(...args: Arguments): Promise<Electron.SaveDialogReturnValue> {
    const { path } = await ask("save", args);
    // A null path has become an empty text in read, and that counts as cancelled.
    return { canceled: !path, filePath: path };
  },
  showMessageBoxSync: (...args: Arguments) => askBlocking("message", args).response,
};

export const describeDialogs = () => dialogs.map(({ state }) => state);

export function scriptDialogAnswer(answer: DialogAnswer): void {
  scripted.push(answer);
}

export function answerDialog(id: number, answer: DialogAnswer): void {
  const entry = checkExists(dialogs[id], "There is no dialog {}.", id);
  checkArgument(
    fits(entry.state, answer),
    "{} does not answer {}",
    JSON.stringify(answer),
    JSON.stringify(entry.state),
  );
  // The state is replaced, not changed, so descriptions handed out earlier keep their values.
  entry.state = { ...entry.state, open: false };
  entry.resolve?.(answer);
  reportChange();
}

/** A window takes its dialogs with it. On macOS a save dialog takes that for a yes to what it proposes. */
export function endDialogsOf(windowId: number): void {
  const openDialogs = describeDialogs().filter((state) => state.open && state.windowId === windowId);
  for (const { id, buttons, cancelId, defaultPath = "Untitled" } of openDialogs) {
    // A save dialog has no buttons, so this is undefined and the path is used instead. On macOS
    // "a.txt" lands in the downloads folder while an absolute default path is kept as it is;
    // elsewhere null cancels the dialog.
    const button = buttons[cancelId];
    const path = isMac ? resolve(foldersOf(settings.home).downloads, defaultPath) : null;
    answerDialog(id, button === undefined ? { path } : { button });
  }
}
