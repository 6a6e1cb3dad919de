import { EventEmitter } from "node:events";
import { checkState } from "#base/preconditions.ts";
import type { Page } from "./page.ts";

/** Commands go down the shell's own line to the page. Events are not passed back. */
export class Debugger
  extends EventEmitter
  implements Pick<Electron.Debugger, "attach" | "detach" | "isAttached" | "sendCommand">
{
  #isAttached = false;

  constructor(private readonly page: Page) {
    super();
  }

  attach(): void {
    checkState(!this.#isAttached, "Debugger is already attached to the target");
    this.#isAttached = true;
  }

  /** The line stays, so an emulated network has to be ended by hand. */
  detach(): void {
    const unlimited = { offline: false, latency: 0, downloadThroughput: -1, uploadThroughput: -1 };
    if (this.#isAttached) this.page.post("Network.emulateNetworkConditions", unlimited);
    this.#isAttached = false;
  }
  isAttached(): boolean {
    return this.#isAttached;
  }

  async sendCommand(method: string, params?: object): Promise<unknown> {
    checkState(this.#isAttached, "No target available");
    return (await this.page.opened).sendUnchecked(method, params);
  }
}
