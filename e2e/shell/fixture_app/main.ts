// A bare application. It writes down what it hears, and the tests do the rest by evaluating in it.
import type { EventEmitter } from "node:events";
import { join } from "node:path";
import { app, BaseWindow, protocol, type Rectangle, session, WebContentsView } from "electron";
import { platform } from "#main/foundation/platform.ts";

/**
 * The tests read this array through `fixtureApp.heard` and empty it in place, so it has to stay
 * the same array for as long as the process runs.
 */
const heard: string[] = [];

/**
 * Objects, null and undefined drop out, while an empty string stays and leaves its space in the
 * line.
 */
function note(...parts: unknown[]): void {
  heard.push(parts.filter((part) => ["string", "number", "boolean"].includes(typeof part)).join(" "));
}

/**
 * Leaves out the event object and opens lists one level, so the addresses of
 * `page-favicon-updated` become words of the line.
 */
function listen(emitter: EventEmitter, events: string[]): void {
  for (const name of events) emitter.on(name, (_event, ...args) => note(name, ...args.flat()));
}

function addView(window: BaseWindow, bounds: Rectangle): WebContentsView {
  const view = new WebContentsView({
    webPreferences: { preload: join(__dirname, "../fixture_preload/index.cjs") },
  });
  view.setBounds(bounds);
  window.contentView.addChildView(view);
  return view;
}

interface Opened {
  window: BaseWindow;
  view: WebContentsView;
  contents: Electron.WebContents;
}

/** A window that one view fills. */
function open(): Opened {
  const window = new BaseWindow({ width: 600, height: 400 });
  const view = addView(window, { x: 0, y: 0, width: 600, height: 400 });
  // Written onto the shared tools, so a second call replaces `window`, `view` and `contents`,
  // though the first window stays open.
  return Object.assign(fixtureApp, { window, view, contents: view.webContents });
}

const loadNativeModule = process.getBuiltinModule("node:module").createRequire(__filename);
const tools = { heard, note, addView, open, platform, loadNativeModule };
Object.assign(globalThis, { fixtureApp: tools });

declare global {
  /** With what `open` has made last. */
  var fixtureApp: typeof tools & Opened;
}

protocol.registerSchemesAsPrivileged([
  { scheme: "fixture", privileges: { standard: true, supportFetchAPI: true } },
]);
listen(app, ["second-instance", "open-url", "open-file"]);
const emitter: EventEmitter = app;
// Printed, since the list in `heard` ends with the process, while its output can still be read
// afterwards.
for (const name of ["before-quit", "will-quit", "quit"]) emitter.on(name, () => console.log(name));
// With a listener here, Electron does not quit by itself when the last window closes.
app.on("window-all-closed", () => note("window-all-closed"));
app.on("web-contents-created", (_event, contents) => {
  listen(contents, [
    "did-start-navigation",
    "will-navigate",
    "did-navigate",
    "did-navigate-in-page",
    "did-fail-load",
    "will-prevent-unload",
    "page-title-updated",
    "page-favicon-updated",
    "enter-html-full-screen",
    "leave-html-full-screen",
    "render-process-gone",
    "destroyed",
  ]);
  contents.on("ipc-message", (_event, channel, data) => contents.send(channel, data));
});
app.on("ready", () => {
  // A second copy ends here, and the first one hears `second-instance`.
  if (!app.requestSingleInstanceLock()) app.quit();
  session.defaultSession.cookies.on("changed", (_event, { name, value }, cause, removed) =>
    note("cookie", name, value, cause, removed),
  );
});
