import { withTimeout } from "#base/async/timers.ts";

export const TAB_DRAG_CHANNEL_NAME = "cross-window-tab-dnd-channel";
/** How long after the end of a drag another window may still claim it. A new window for the tabs waits for this. */
const LATE_NOTICE_MS = 100;
/** A claim that comes first is kept until the drag has ended here, which a busy page can be slow to hear. */
const EARLY_NOTICE_MS = 10_000;

/** Lets the window in which a drag began learn that another has taken the tabs in. */
export class CrossWindowTabDragChannel {
  private readonly waiters = new Map<unknown, (wasConsumed: true) => void>();
  private readonly earlyNotices = new Set<unknown>();

  constructor(private readonly channel: Pick<BroadcastChannel, "onmessage" | "postMessage">) {
    channel.onmessage = ({ data }) => this.receive(data);
  }

  notify(requestId: string): void {
    this.channel.postMessage(requestId);
  }

  async wasConsumed(requestId: string): Promise<boolean> {
    if (this.earlyNotices.delete(requestId)) return true;
    const notice = new Promise<true>((resolve) => this.waiters.set(requestId, resolve));
    return withTimeout(notice, LATE_NOTICE_MS, () => false).finally(() => this.waiters.delete(requestId));
  }

  private receive(requestId: unknown): void {
    const waiter = this.waiters.get(requestId);
    if (waiter) {
      waiter(true);
    } else {
      this.earlyNotices.add(requestId);
      setTimeout(() => this.earlyNotices.delete(requestId), EARLY_NOTICE_MS);
    }
  }
}
