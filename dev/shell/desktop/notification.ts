import { EventEmitter } from "node:events";
import { checkExists } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { reportChange } from "../control/channel.ts";
import type { NotificationState } from "../control/state.ts";
import { fire } from "../emitter.ts";

const shown: { notification: Notification; state: NotificationState }[] = [];

export class Notification
  extends EventEmitter
  implements Pick<Electron.Notification, "title" | "body" | "show" | "close">
{
  title: string;
  body: string;
  silent: boolean;

  static isSupported(): boolean {
    return true;
  }

  constructor({ title = "", body = "", silent = false }: Electron.NotificationConstructorOptions = {}) {
    super();
    checkReady("Notification");
    this.title = title;
    this.body = body;
    this.silent = silent;
  }

  show(): void {
    dismiss(this);
    const { title, body, silent } = this;
    shown.push({ notification: this, state: { id: shown.length, title, body, silent, open: true } });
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

export function answerNotification(id: number, action: "click" | "close"): void {
  const { notification } = checkExists(shown[id], "There is no notification {}.", id);
  if (dismiss(notification)) fire(notification, action);
}
