/*
 * Carries out one message from a document and returns its answer, either directly or as a promise.
 * A switch on `kind` picks the route: IPC goes to listeners or to an invoke handler, changes in
 * the page become events on its contents, and permission and capture requests are put to the
 * handlers set on the session. Code that belongs to the application runs through the emitter's
 * helpers.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import { ignoreIfGone } from "../chromium/connection.ts";
import { reportChange } from "../control/channel.ts";
import { callApplication, createEvent, fire, fireWith, runApplication } from "../emitter.ts";
import type { WorldMessage } from "../worlds/messages.ts";
import { ipcMain } from "./ipc.ts";
import type { MainFrame } from "./main_frame.ts";
import type { Page } from "./page.ts";

/** Acts on what the shell's scripts report from a document. The result answers those that ask. */
export function handlePageMessage(page: Page, frame: MainFrame, message: WorldMessage): unknown {
  // The document number is copied now, because the page's own number can move on while the message
  // is being handled. The senderFrame getter compares the two.
  const { contents, session, documentNumber } = page;
  const { url } = frame;
  const ipcDetails = {
    type: "frame",
    sender: contents,
    processId: page.processId,
    /** Looked up when it is read, so it is null once the document that sent the message has gone. */
    get senderFrame() {
      return page.isClosed || page.documentNumber !== documentNumber ? null : frame;
    },
  };
  switch (message.kind) {
    case "ipc":
      // Listeners on the contents hear the message before those on ipcMain.
      fireWith(contents, "ipc-message", ipcDetails, message.channel, ...message.args);
      return fireWith(ipcMain, message.channel, ipcDetails, ...message.args);
    case "invoke":
      // Promise.try turns a synchronous throw into a rejection, so the asking side gets a promise
      // in either case.
      return Promise.try(() =>
        runApplication(() => ipcMain.invoke(message.channel, createEvent(ipcDetails), message.args)),
      );
    case "preload-error":
      return callApplication(() => {
        throw new Error(`The preload script failed in ${url}: ${message.message}`);
      });
    case "title":
      // The title is stored before the event is fired, so getTitle() inside a listener returns the
      // new one.
      page.title = message.title;
      reportChange();
      fire(contents, "page-title-updated", message.title, true);
      return page.emit("title", message.title);
    case "favicons":
      return fire(contents, "page-favicon-updated", message.urls);
    case "full-screen":
      return page.fullScreen.set(message.isOn);
    case "context-menu": {
      const spelling = { misspelledWord: "", dictionarySuggestions: [] };
      return fire(contents, "context-menu", {
        ...message.request,
        ...spelling,
        pageURL: url,
        mediaType: "none",
        frame: null,
      });
    }
    case "cookies-changed":
      return session.cookies.refresh().catch(ignoreIfGone);
    case "close":
      return page.requestClose();
    case "uncovered":
      return page.whenUncovered();
    case "permission": {
      // A window that was opened without an address has none here, and "about:blank" in the page.
      const isMainFrame = message.url === (url || "about:blank");
      const details = { ...message.details, requestingUrl: message.url, isMainFrame };
      // Without a handler the permission is granted. With one, the promise settles when the
      // handler calls `resolve`, and stays pending for as long as it does not.
      return new Promise((resolve) =>
        session.permissionHandler
          ? callApplication(() => session.permissionHandler?.(contents, message.permission, resolve, details))
          : resolve(true),
      );
    }
    case "display-media": {
      const request = {
        frame: message.url === url ? frame : { url: message.url, parent: frame, top: frame },
        securityOrigin: new URL(message.url).origin,
        videoRequested: true,
        audioRequested: message.audio,
        userGesture: true,
      };
      // Without a handler the capture is refused, unlike a permission. The answer is true only if
      // the handler passes streams with a video source: streams with audio alone resolve to false.
      return new Promise((resolve) =>
        session.displayMediaHandler
          ? callApplication(() =>
              session.displayMediaHandler?.(request, (streams) => resolve(streams?.video !== undefined)),
            )
          : resolve(false),
      );
    }
    default:
      throw new UnhandledCaseError(message);
  }
}
