import { EventEmitter } from "node:events";

/** Only the end of the user's session is ever announced, on macOS. */
export const powerMonitor = new EventEmitter();
