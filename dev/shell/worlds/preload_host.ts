import { exposeInMainWorld } from "./context_bridge.ts";
import { ask, listenToIpc, tell, world } from "./link.ts";

type Listener = (event: object, ...args: unknown[]) => void;
export type Preload = (
  require: (id: string) => unknown,
  module: object,
  exports: object,
  process: object,
) => void;

let subscriptions: { channel: string; listener: Listener; once: boolean }[] = [];

const ipcRenderer = {
  send: (channel: string, ...args: unknown[]) => tell({ kind: "ipc", channel, args }),
  invoke: (channel: string, ...args: unknown[]) => ask({ kind: "invoke", channel, args }),
  on: (channel: string, listener: Listener) => subscribe(channel, listener, false),
  once: (channel: string, listener: Listener) => subscribe(channel, listener, true),
  off: unsubscribe,
  removeListener: unsubscribe,
};

function subscribe(channel: string, listener: Listener, once: boolean): void {
  subscriptions.push({ channel, listener, once });
}

/**
 * Removes all entries of this listener on the channel, however often it was added, and makes a new
 * array.
 */
function unsubscribe(channel: string, listener: Listener): void {
  subscriptions = subscriptions.filter((other) => other.channel !== channel || other.listener !== listener);
}

function requireInSandbox(id: string): unknown {
  if (id !== "electron" && id !== "electron/renderer") throw new Error(`module not found: ${id}`);
  return { ipcRenderer, contextBridge: { exposeInMainWorld } };
}

export function runPreload(preload: Preload): void {
  listenToIpc((channel, args) => {
    // The filtered copy stays fixed, so listeners added or removed during a delivery count from
    // the next message.
    for (const { listener, once } of subscriptions.filter((other) => other.channel === channel)) {
      // Removed before the call, so a listener that throws is still gone.
      if (once) unsubscribe(channel, listener);
      listener({ sender: ipcRenderer }, ...args);
    }
  });
  // The script's `exports` is this same inner object, as in CommonJS.
  const module = { exports: {} };
  const process = {
    type: "renderer",
    platform: world.platform,
    sandboxed: true,
    contextIsolated: true,
    env: {},
  };
  // An error in the script is told to the shell and goes no further; subscriptions made before it
  // stay.
  try {
    preload(requireInSandbox, module, module.exports, process);
  } catch (error) {
    tell({ kind: "preload-error", message: String(error) });
  }
}
