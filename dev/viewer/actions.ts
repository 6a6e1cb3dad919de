import type { Installation } from "../driver/installation.ts";
import { InputQueue } from "./input_queue.ts";
import type { Actions } from "./protocol.ts";

export function createActions(app: Installation, setServiceDown: Actions["setServiceDown"]): Actions {
  const input = new InputQueue();
  return {
    mouse: (windowId, event) => input.add(() => app.call("mouse", windowId, event), event.type === "move"),
    key: (windowId, event) => input.add(() => app.call("key", windowId, event)),
    actOnWindow: (...args) => app.call("actOnWindow", ...args),
    setWindowBounds: (...args) => input.add(() => app.call("setWindowBounds", ...args), true),
    chooseMenuItem: (commandId) => app.call("chooseMenuItem", commandId),
    closePopupMenu: () => app.call("closePopupMenu"),
    clickTray: () => app.call("clickTray", "click"),
    answerDialog: (...args) => app.call("answerDialog", ...args),
    answerNotification: (...args) => app.answerNotification(...args),
    activate: () => (app.platform === "darwin" ? app.call("activate") : app.startSecondInstance().ended),
    open: (target) => app.open(/^\w{2,}:/.test(target) ? "openUrl" : "openFile", target),
    setDarkMode: (darkMode) => app.call("setSystem", { darkMode }),
    setServiceDown,
  };
}
