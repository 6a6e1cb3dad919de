import { EventEmitter } from "node:events";
import { checkExists } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import type { NotificationState } from "../control/state.ts";
import { fire } from "../emitter.ts";
import { isMac, settings } from "../settings.ts";

const shown: { notification: Notification; state: NotificationState }[] = [];

/** On macOS the user has to say yes, as this one always does. What comes before that is lost. */
let isPermitted = !isMac;

/** The system asks when notifications are first used, not when the application starts. */
function askForPermission(): void {
  setImmediate(() => {
    isPermitted = true;
  });
}

/** A badge needs the same permission, but does not ask for it. */
export const canShowBadge = () => isPermitted;

const ENTITIES: Record<string, string> = { "&amp;": "&", "&lt;": "<", "&gt;": ">", "&#x2F;": "/" };

/** Of a Windows toast, its two lines and the link that a click opens. */
function readToast(xml: string) {
  const decode = (text = "") => text.replaceAll(/&[#\w]+;/g, (entity) => ENTITIES[entity] ?? entity);
  const [title, body] = [...xml.matchAll(/<text[^>]*>([^<]*)<\/text>/g)].map(([, text]) => decode(text));
  const launchUrl = xml.includes('activationType="protocol"')
    ? decode(/launch="([^"]*)"/.exec(xml)?.[1])
    : undefined;
  return { title, body, launchUrl };
}

export class Notification
  extends EventEmitter
  implements Pick<Electron.Notification, "title" | "body" | "show" | "close">
{
  title: string;
  body: string;
  silent: boolean;
  readonly #details: Pick<NotificationState, "hasIcon" | "launchUrl">;

  static isSupported(): boolean {
    askForPermission();
    return true;
  }

  static removeAll(): void {
    askForPermission();
    if (isMac) for (const { notification } of shown) dismiss(notification);
  }

  constructor({ icon, silent = false, toastXml, ...texts }: Electron.NotificationConstructorOptions = {}) {
    super();
    checkReady("Notification");
    askForPermission();
    const toast = toastXml && !isMac ? readToast(toastXml) : undefined;
    const { title = "", body = "" } = toast ?? texts;
    this.#details = { hasIcon: typeof icon === "object" && !icon.isEmpty(), launchUrl: toast?.launchUrl };
    this.title = title;
    this.body = body;
    this.silent = silent;
  }

  show(): void {
    dismiss(this);
    const notificationError = isPermitted
      ? settings.system.notificationError
      : "Notifications are not allowed";
    if (notificationError) return void setImmediate(() => fire(this, "failed", notificationError));
    const { title, body, silent } = this;
    shown.push({
      notification: this,
      state: { id: shown.length, title, body, silent, ...this.#details, open: true },
    });
    reportChange();
    setImmediate(() => fire(this, "show"));
  }

  close(): void {
    if (dismiss(this)) setImmediate(() => fire(this, "close"));
  }
}

function dismiss(notification: Notification): boolean {
  const entry = shown.find((entry) => entry.notification === notification && entry.state.open);
  if (!entry) return false;
  entry.state = { ...entry.state, open: false };
  reportChange();
  return true;
}

export const describeNotifications = () => shown.map(({ state }) => state);

/** Gives the link that the system opens for such a click, in place of telling the application. */
export function answerNotification(id: number, action: "click" | "close"): string | undefined {
  const { notification, state } = checkExists(shown[id], "There is no notification {}.", id);
  if (!dismiss(notification)) return undefined;
  if (action === "click" && state.launchUrl) return state.launchUrl;
  fire(notification, action);
  return undefined;
}
