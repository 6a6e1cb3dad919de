import { withTimeout } from "#base/async/timers.ts";

export const TAB_DRAG_CHANNEL_NAME = "cross-window-tab-dnd-channel";
/** How long after the end of a drag another window may still claim it. A new window for the tabs waits for this. */
const LATE_NOTICE_MS = 100;
/** A claim that comes first is kept until the drag has ended here, which a busy page can be slow to hear. */
const EARLY_NOTICE_MS = 10_000;

/** Lets the window in which a drag began learn that another has taken the tabs in. */
export class CrossWindowTabDragChannel {
  private readonly notices = new Map<unknown, PromiseWithResolvers<true>>();

  constructor(private readonly channel: Pick<BroadcastChannel, "onmessage" | "postMessage">) {
    channel.onmessage = ({ data }) => {
      this.noticeOf(data).resolve(true);
      setTimeout(() => this.notices.delete(data), EARLY_NOTICE_MS);
    };
  }

  notify(requestId: string): void {
    this.channel.postMessage(requestId);
  }

  wasConsumed(requestId: string): Promise<boolean> {
    const notice = this.noticeOf(requestId).promise;
    return withTimeout(notice, LATE_NOTICE_MS, () => false).finally(() => this.notices.delete(requestId));
  }

  /** Made by whichever comes first: the notice itself, or the wait for it. */
  private noticeOf(requestId: unknown): PromiseWithResolvers<true> {
    const notice = this.notices.get(requestId) ?? Promise.withResolvers<true>();
    this.notices.set(requestId, notice);
    return notice;
  }
}
