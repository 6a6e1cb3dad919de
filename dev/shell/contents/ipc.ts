/*
 * Keeps at most one handler for a channel and calls it on request, beside the ordinary events of
 * the emitter it extends.
 */
import { EventEmitter } from "node:events";
import { checkExists, checkState } from "#base/preconditions.ts";

type InvokeHandler = (event: object, ...args: unknown[]) => unknown;

class IpcMain extends EventEmitter {
  readonly #handlers = new Map<string, InvokeHandler>();

  handle(channel: string, handler: InvokeHandler): void {
    checkState(!this.#handlers.has(channel), "Attempted to register a second handler for '{}'", channel);
    this.#handlers.set(channel, handler);
  }

  removeHandler(channel: string): void {
    this.#handlers.delete(channel);
  }

  /**
   * The handler's result is passed on as it is, so a promise is left for the caller to await.
   */
  invoke(channel: string, event: object, args: unknown[]): unknown {
    return checkExists(
      this.#handlers.get(channel),
      "No handler registered for '{}'",
      channel,
    )(event, ...args);
  }
}

export const ipcMain = new IpcMain();
