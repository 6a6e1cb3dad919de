/*
 * Connects the page to a WebSocket: messages that arrive go to the page's parts, and what the user
 * does goes back through `act` as JSON of a name and its arguments. A text message carries a whole
 * scene or a single change such as a cursor. The latest scene stays in `shown`, so that the page
 * can be drawn from it once more when the socket closes.
 */
import type { Act, Scene, Update } from "../protocol.ts";
import { Cards } from "./cards.ts";
import { Desktop } from "./desktop.ts";
import { Dialogs } from "./dialogs.ts";
import { Menus } from "./menus.ts";
import { TopBar } from "./top_bar.ts";

const socket = new WebSocket("socket");
socket.binaryType = "arraybuffer";
const act: Act = (name, ...args) => socket.send(JSON.stringify({ name, args }));

const menus = new Menus(act);
const desktop = new Desktop(act);
const topBar = new TopBar(act, menus);
const dialogs = new Dialogs(act);
const cards = new Cards(act);
document.body.append(topBar.element, desktop.element, cards.browser, cards.element, menus.element);

let shown: Scene = {
  shell: undefined,
  isStarting: false,
  isDark: false,
  isServiceDown: false,
  downloadsFolder: "",
};

function show(scene: Scene): void {
  shown = scene;
  const { shell, isDark } = scene;
  document.documentElement.style.colorScheme = isDark ? "dark" : "light";
  topBar.update(scene);
  desktop.update(scene);
  menus.updatePopup(shell, ({ windowId, position }) => desktop.toPagePoint(windowId, position));
  dialogs.update(scene);
  cards.updateNotifications(shell?.notifications ?? []);
}

socket.onmessage = async ({ data }) => {
  // Four bytes of big-endian number come first, then the picture: a message of 1004 bytes gives a
  // Blob of 1000.
  if (data instanceof ArrayBuffer)
    return desktop.draw(new DataView(data).getUint32(0), new Blob([data.slice(4)]));
  const update: Update = JSON.parse(data);
  if (update.type === "scene") show(update.scene);
  else if (update.type === "browser-page") cards.showBrowserPage(update.page);
  else if (update.type === "cursor") desktop.setCursor(update.cursor);
  else if (update.type === "window-grabbed") desktop.grabPressedWindow();
  else cards.showMessage(update.text);
};
socket.onclose = () => {
  // Without a shell, an application's open pop-up closes and the notifications go, while the
  // colour scheme stays.
  show({ ...shown, shell: undefined, isStarting: false });
  desktop.showNotice("Pelko has ended. Run “npm start” for a new address.");
  topBar.element.inert = true;
};
