import type { EndedSpanUtils } from "../span.ts";

/** The callbacks that wait for a span or a user operation. One that comes late is called at once. */
export class OutcomeCallbacks {
  private readonly onEndCallbacks: ((utils: EndedSpanUtils) => void)[] = [];
  private readonly onAbortCallbacks: (() => void)[] = [];
  private utils: EndedSpanUtils | undefined;

  constructor(private readonly subject: { readonly aborted: boolean }) {}

  addOnEnd(callback: (utils: EndedSpanUtils) => void): void {
    if (this.subject.aborted) return;
    if (this.utils) callback(this.utils);
    else this.onEndCallbacks.push(callback);
  }

  addOnAbort(callback: () => void): void {
    if (this.subject.aborted) callback();
    else this.onAbortCallbacks.push(callback);
  }

  notifyEnd(utils: EndedSpanUtils): void {
    this.utils = utils;
    for (const callback of this.onEndCallbacks.splice(0)) callback(utils);
  }

  notifyAbort(): void {
    for (const callback of this.onAbortCallbacks.splice(0)) callback();
  }
}
