import { EventEmitter } from "node:events";

/** Only its events are listened to. The updates themselves are the library's: see updater.ts. */
export const autoUpdater = new EventEmitter();
