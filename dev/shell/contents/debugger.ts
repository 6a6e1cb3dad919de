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

  detach(): void {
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
