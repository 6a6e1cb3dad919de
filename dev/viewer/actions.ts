/*
 * Turns what a person does in the viewer into calls on the application. Mouse, key and bounds
 * input passes through one queue, which keeps its order, while menus, dialogs and the like are
 * called at once. After each mouse event the pointer watch asks the application what lies under
 * the pointer.
 */
import type { Installation } from "../driver/installation.ts";
import { InputQueue } from "./input_queue.ts";
import { PointerWatch } from "./pointer_watch.ts";
import type { Actions, Update } from "./protocol.ts";

interface Dependencies extends Pick<Actions, "setDarkMode" | "setServiceDown"> {
  readonly app: Installation;
  tell(update: Update): void;
  tellScene(): void;
}

export function createActions({ app, setDarkMode, setServiceDown, tell, tellScene }: Dependencies): Actions {
  const input = new InputQueue();
  const pointer = new PointerWatch({ describePointer: () => app.call("describePointer"), tell });
  return {
    async mouse(windowId, event) {
      await input.add(() => app.call("mouse", windowId, event), event.type === "move");
      // Asked only once the application has handled the event, so the answer reflects it.
      await (event.type === "down" ? pointer.afterPress() : pointer.afterMove());
    },
    key: (windowId, event) => input.add(() => app.call("key", windowId, event)),
    actOnWindow: (...args) => app.call("actOnWindow", ...args),
    // Counts as a move, so bounds that were overtaken while waiting are skipped.
    setWindowBounds: (...args) => input.add(() => app.call("setWindowBounds", ...args), true),
    chooseMenuItem: (commandId) => app.call("chooseMenuItem", commandId),
    closePopupMenu: () => app.call("closePopupMenu"),
    clickTray: () => app.call("clickTray", "click"),
    answerDialog: (...args) => app.call("answerDialog", ...args),
    answerNotification: (...args) => app.answerNotification(...args),
    async activate() {
      // A process that has only just quit still holds the home folder.
      if (!app.isRunning) await app.process.ended;
      // Checked again, as another click may have started it during the wait.
      if (!app.isRunning) {
        const started = app.start();
        tellScene();
        return started;
      }
      return app.platform === "darwin" ? app.call("activate") : app.startSecondInstance().ended;
    },
    open: (target) => app.open(/^\w{2,}:/.test(target) ? "openUrl" : "openFile", target),
    setDarkMode,
    setServiceDown,
  };
}
