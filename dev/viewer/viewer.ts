/*
 * Links one application to any number of viewer pages. Events from the application lead to a fresh
 * reading of its state, which goes to every page as a scene, while pictures are passed on as they
 * arrive. In the other direction, a page's message names an action and its arguments, and
 * `perform` carries it out. The set of spectators also decides whether the application has to send
 * pictures at all.
 */
import type { WebSocket } from "ws";
import type { Installation } from "../driver/installation.ts";
import type { Service } from "../service/service.ts";
import type { ShellState } from "../shell/control/state.ts";
import { createActions } from "./actions.ts";
import { startGuardedServer } from "./guarded_server.ts";
import type { Actions, Update } from "./protocol.ts";
import { Spectator } from "./spectator.ts";
import { visit } from "./system_browser.ts";

interface Dependencies {
  readonly app: Installation;
  readonly service: Pick<Service, "port" | "setOutage">;
}

/** Shows the application in the stand-in to people, in their browsers, and passes on what they do. */
export async function startViewer(deps: Dependencies): Promise<{ url: string } & AsyncDisposable> {
  const broadcast = new Broadcast(deps);
  const server = await startGuardedServer((socket) => broadcast.admit(socket));
  return {
    url: server.url,
    [Symbol.asyncDispose]: () => {
      // Detached first, so that no more frames or changes are passed to pages that are about to be
      // cut off.
      broadcast.dispose();
      return server.close();
    },
  };
}

/**
 * Ids of the views that can be seen now. A visible window with view 3 visible and view 4 hidden
 * gives `[3]`, and a minimized window adds nothing.
 */
function idsOnShow({ windows }: ShellState): number[] {
  const shown = windows.filter(({ visible, minimized }) => visible && !minimized);
  return shown.flatMap(({ views }) => views.filter(({ visible }) => visible).map(({ id }) => id));
}

class Broadcast {
  private readonly deps: Dependencies;
  private readonly actions: Actions;
  private readonly spectators = new Set<Spectator>();
  /** A view sends a picture only when it changes, so the last one is kept for whoever joins later. */
  private readonly pictures = new Map<number, Buffer>();
  /**
   * The latest reading, or undefined until the first one of the current process.
   */
  private shell: ShellState | undefined;
  private hasOpenedWindow = false;
  private isDark = false;
  private isServiceDown = false;

  constructor(deps: Dependencies) {
    this.deps = deps;
    this.actions = createActions({
      app: deps.app,
      setDarkMode: (isDark) => {
        // Set before the scene is told, as `tellScene` reads the field. The pages needn't wait for
        // the application to follow.
        this.isDark = isDark;
        this.tellScene();
        return deps.app.setSystem({ darkMode: isDark });
      },
      setServiceDown: (isDown) => {
        this.isServiceDown = isDown;
        deps.service.setOutage(isDown);
        this.tellScene();
      },
      tell: (update) => this.tell(update),
      tellScene: () => this.tellScene(),
    });
    // These handlers are arrow fields, so they keep `this`, and `dispose` can remove the very same
    // functions.
    deps.app.on("started", this.onProcessChange).on("exit", this.onProcessChange);
    deps.app.on("changed", this.refresh).on("frame", this.onFrame);
  }

  dispose(): void {
    const { app } = this.deps;
    app.off("started", this.onProcessChange).off("exit", this.onProcessChange);
    app.off("changed", this.refresh).off("frame", this.onFrame);
  }

  admit(socket: WebSocket): void {
    const spectator = new Spectator(socket);
    this.spectators.add(spectator);
    // As `perform` is async, malformed JSON and unknown names also end up in `report` instead of
    // being thrown in the listener.
    socket.on("message", (text) => this.perform(String(text)).catch(this.report));
    // An "error" event without a listener would be thrown. Terminating leads to "close", where the
    // spectator is removed.
    socket.on("error", () => socket.terminate());
    socket.on("close", () => {
      this.spectators.delete(spectator);
      // Comes after the removal, so that the last page to leave switches the screencast off.
      this.refresh();
    });
    // The newcomer is already in the set and gets the scene before the kept pictures.
    this.tellScene();
    for (const [contentsId, png] of this.pictures) spectator.show(contentsId, png);
    // For the first page, this is what switches the screencast on.
    this.refresh();
  }

  private async perform(text: string): Promise<void> {
    const { name, args } = JSON.parse(text);
    // Only the object's own keys count, so inherited names such as `toString` are refused.
    if (!Object.hasOwn(this.actions, name)) throw new Error(`There is no action ${name}.`);
    const done = Reflect.get(this.actions, name)(...args);
    // Input that was under way when its window closed goes nowhere, as on any desktop.
    await (name === "mouse" || name === "key" ? Promise.allSettled([done]) : done);
  }

  private readonly onFrame = (contentsId: number, png: Buffer): void => {
    this.pictures.set(contentsId, png);
    for (const spectator of this.spectators) spectator.show(contentsId, png);
  };

  /** Ids start over in a new process, so nothing of the old one may be left on show. */
  private readonly onProcessChange = (): void => {
    // Runs at the start and at the exit. Without a previous reading, the next one isn't compared
    // with the lists of another process.
    this.shell = undefined;
    this.hasOpenedWindow = false;
    this.pictures.clear();
    this.tellScene();
    this.refresh();
  };

  private readonly refresh = (): void => {
    if (this.deps.app.isRunning) this.readState().catch(this.report);
  };

  private async readState(): Promise<void> {
    const { app } = this.deps;
    const shell = await app.call("state");
    // Kept before it is replaced, as the news is the difference between the two readings.
    const before = this.shell;
    this.shell = shell;
    // Once true, it stays so until the process changes. Closing the last window therefore doesn't
    // look like starting again.
    this.hasOpenedWindow ||= idsOnShow(shell).length > 0;
    this.tellScene();
    // Drops the pictures of closed contents, so that whoever joins later isn't shown them. A
    // hidden view keeps its picture.
    for (const id of this.pictures.keys()) {
      if (!shell.contents.some((contents) => contents.id === id)) this.pictures.delete(id);
    }
    // Run on every reading, so the screencast follows windows that open, hide or close. With
    // nobody watching, the list is empty.
    await Promise.all([
      app.call("setScreencast", this.spectators.size > 0 ? idsOnShow(shell) : []),
      before && this.announceNews(before, shell),
    ]);
  }

  /** Tells of what leaves no trace on the desktop. */
  private async announceNews(before: ShellState, now: ShellState): Promise<void> {
    // Relies on these lists growing only at their end: with 2 entries before and 3 now, `slice(2)`
    // is the new one.
    const added = <Key extends "shownInFolder" | "openedExternally">(key: Key) =>
      now[key].slice(before[key].length);
    // Dialogs that are new and already closed. One that was open in the reading before isn't
    // reported.
    const cancelled = now.dialogs.slice(before.dialogs.length).filter(({ open }) => !open);
    const texts = [
      ...added("shownInFolder").map((path) => `Shown in the file manager: ${path}`),
      ...cancelled.map(
        ({ message, title }) => `Cancelled, as it would block the application: ${message || title}`,
      ),
      ...(now.clipboardText === before.clipboardText ? [] : [`Copied: ${now.clipboardText}`]),
    ];
    // Sent before the visits below, which have to wait for the service.
    for (const text of texts) this.tell({ type: "message", text });
    for (const url of added("openedExternally")) {
      // One after another, so pages are told of in the order in which they were opened.
      const page = await visit(url, this.deps.service.port);
      // Nothing is left to do on a page that doesn't lead back.
      if (page.links.length > 0) this.tell({ type: "browser-page", page });
      else this.tell({ type: "message", text: `Opened in the system browser: ${url}` });
    }
  }

  private tellScene(): void {
    const { shell, isDark, isServiceDown } = this;
    const { folders, isRunning } = this.deps.app;
    const isStarting = isRunning && !this.hasOpenedWindow;
    this.tell({
      type: "scene",
      scene: { shell, isStarting, isDark, isServiceDown, downloadsFolder: folders.downloads },
    });
  }

  private tell(update: Update): void {
    for (const spectator of this.spectators) spectator.tell(update);
  }

  /** A call that fails because the application has just ended is no news. */
  private readonly report = (error: unknown): void => {
    // Keeps the first line only, which leaves out a stack or further details.
    if (this.deps.app.isRunning) this.tell({ type: "message", text: String(error).split("\n", 1).join() });
  };
}
