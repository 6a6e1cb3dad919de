/*
 * Shows notifications through Electron's own options and follows their clicks through listeners in
 * this process. Showing may wait for an icon to download, so a counter of withdrawals tells
 * whether the user has left in the meantime. Notifications on screen are held in a bounded cache,
 * which a click, a close or a failure takes them out of.
 */
import type { NativeImage } from "electron";
import { checkArgument, checkState } from "#base/preconditions.ts";
import type { AppEventSource } from "#main/shell/events/app_event_source.ts";
import type { ShowNotificationRequest } from "#schemas/host_services/desktop/notification.ts";
import {
  type NativeNotification,
  NotificationServer,
  type NotificationServerDeps,
} from "./notification_server.ts";

const MAX_NOTIFICATIONS = 30;
const ICON_TIMEOUT_MS = 10_000;

export interface MacNotificationServerDeps extends NotificationServerDeps {
  appEventSource: Pick<AppEventSource, "ignoreActivation">;
  createImage(bytes: Buffer): NativeImage;
  fetch(url: string, init: RequestInit): Promise<Response>;
  removeAllNotifications(): void;
}

export class MacNotificationServer extends NotificationServer<MacNotificationServerDeps> {
  /** The newest. A notification that has been garbage collected stays on screen, but its click is lost. */
  private cache: NativeNotification[] = [];
  /**
   * Only compared for equality: a change during an await means that withdrawAll has run.
   */
  private withdrawalCount = 0;

  withdrawAll(): void {
    this.withdrawalCount++;
    // splice empties the cache before the first close, so a "close" event that calls release finds
    // nothing left to remove.
    for (const notification of this.cache.splice(0)) notification.close();
    // Also those that have left the cache, and those of earlier runs.
    this.deps.removeAllNotifications();
  }

  protected async show(request: ShowNotificationRequest): Promise<boolean> {
    const { appEventSource, errorService } = this.deps;
    const { body, iconUrl, title } = request;
    // Has to be read before the await below, or a withdrawal during the download would go
    // unnoticed.
    const { withdrawalCount } = this;
    const icon = iconUrl ? await this.fetchIcon(iconUrl) : undefined;
    if (withdrawalCount !== this.withdrawalCount) return false;

    const notification = this.create({ title, body, icon });
    // Kept before it is shown, so that the object is already referenced when its events can
    // arrive.
    this.keep(notification);
    notification.once("click", () => {
      appEventSource.ignoreActivation();
      this.followClick(request).catch((error) => errorService.errorException(error));
      this.release(notification);
    });
    // May follow a click that has already released it; a second release changes nothing.
    notification.once("close", () => this.release(notification));
    notification.once("failed", () => this.release(notification));
    notification.show();
    return true;
  }

  /**
   * Any failure is reported and gives undefined, so the notification still appears, without an
   * icon.
   */
  private async fetchIcon(url: string): Promise<NativeImage | undefined> {
    const { createImage, errorService, fetch } = this.deps;
    try {
      // The shell's fetch would read local files too.
      checkArgument(
        URL.parse(url)?.protocol === "https:",
        "Expected the notification's icon to be served over HTTPS.",
      );
      const response = await fetch(url, {
        credentials: "omit",
        signal: AbortSignal.timeout(ICON_TIMEOUT_MS),
      });
      checkState(response.ok, "Non-success HTTP statusCode: {}", response.status);
      return createImage(Buffer.from(await response.arrayBuffer()));
    } catch (error) {
      errorService.errorException(error);
      return undefined;
    }
  }

  private keep(notification: NativeNotification): void {
    this.cache = [...this.cache, notification];
    // Equality makes this warn on reaching 30 and not on each one after. A full cache grows to 31,
    // is cut back to 30 below, and stays silent until a release lets it reach 30 afresh.
    if (this.cache.length === MAX_NOTIFICATIONS)
      this.deps.errorService.warning("Too many notification cached");
    this.cache = this.cache.slice(-MAX_NOTIFICATIONS);
  }

  private release(notification: NativeNotification): void {
    this.cache = this.cache.filter((other) => other !== notification);
  }
}
