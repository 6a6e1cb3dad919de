/*
 * Holds the notification rules that do not depend on the system: which requests are refused, when
 * the page is muted, what is tracked and where a click leads. A request passes the link check and
 * the mute check, then goes to the subclass's show, which builds the notification with create. A
 * click comes back through followClick, which looks the route up again and opens it.
 */
import type { Notification, NotificationConstructorOptions } from "electron";
import type { Logger } from "#base/logger.ts";
import { checkExists } from "#base/preconditions.ts";
import type { DeeplinkRoute, RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  NotificationService,
  SetUnreadNotificationCountRequest,
  ShowNotificationRequest,
} from "#schemas/host_services/desktop/notification.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import {
  NotificationCenterClickedEvent,
  NotificationCenterReadEvent,
} from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/**
 * The part of Electron's notification that the servers use, narrow enough for a plain event
 * emitter with two methods to stand in for it.
 */
export interface NativeNotification extends Pick<Notification, "close" | "show"> {
  once(event: "click", listener: () => void): unknown;
  once(event: "close", listener: () => void): unknown;
  once(event: "failed", listener: (event: unknown, error: string) => void): unknown;
}

export interface NotificationServerDeps {
  analyticsService: Pick<AnalyticsClient, "track">;
  appBootstrap: { clientAppName: string; customProtocolName: string };
  createNotification(options: NotificationConstructorOptions): NativeNotification;
  crossTabHostTabManager: Pick<TabHostManager, "openDeeplink">;
  errorService: Pick<ErrorService, "errorException" | "warning">;
  logger: Pick<Logger, "warn">;
  remoteRoutes: Pick<RemoteRoutes, "getDeeplinkRoute">;
  setBadgeCount(count: number): void;
}

/**
 * What has to survive until the click, which may be all that is left of the request by then.
 */
type ClickTarget = Pick<ShowNotificationRequest, "analyticsEventProperties" | "ctaUrl">;

/** What both systems share. They differ in how a notification is shown, and how its click comes back. */
export abstract class NotificationServer<Deps extends NotificationServerDeps = NotificationServerDeps>
  implements Server<typeof NotificationService>
{
  /** Meanwhile, the page's notifications and counts are dropped. */
  isMuted = false;

  constructor(protected readonly deps: Deps) {}

  /** Takes the notifications off the screen and out of the system's list. */
  abstract withdrawAll(): void;

  /** Answers whether it was handed to the system. */
  protected abstract show(request: ShowNotificationRequest): Promise<boolean> | boolean;

  setUnreadNotificationCount({ count }: SetUnreadNotificationCountRequest): void {
    // A negative count becomes 0, so -3 clears the badge.
    if (!this.isMuted) this.deps.setBadgeCount(Math.max(count, 0));
  }

  /**
   * The link is checked before the mute, so a link without a route is rejected even while muted. A
   * muted request with a good link resolves quietly and is not tracked.
   */
  async showNotification(request: ShowNotificationRequest): Promise<void> {
    const { analyticsService, appBootstrap } = this.deps;
    const { analyticsEventProperties, ctaUrl } = request;
    // A notification whose click could lead nowhere is refused.
    this.getRoute(ctaUrl);
    // The mute is read once, before show. A subclass that waits inside show has to notice for
    // itself that the user has left.
    const isShown = !this.isMuted && (await this.show(request));
    // Tracked only if the system was given the notification and the request carried properties for
    // the event.
    if (isShown && analyticsEventProperties)
      analyticsService.track(NotificationCenterReadEvent, {
        ...analyticsEventProperties,
        page: appBootstrap.clientAppName,
      });
  }

  /**
   * Subclasses create their notifications here, so that the failure listener is attached before
   * show is called.
   */
  protected create(options: NotificationConstructorOptions): NativeNotification {
    const { createNotification, logger } = this.deps;
    const notification = createNotification(options);
    // As every notification of an unsigned macOS build does.
    notification.once("failed", (_event, error) =>
      logger.warn(`[NotificationService]: Failed to show a notification: ${error}`),
    );
    return notification;
  }

  protected async followClick(
    { analyticsEventProperties, ctaUrl }: ClickTarget,
    options?: { forceFocusWithSetWindowOnTop: boolean },
  ): Promise<void> {
    const { analyticsService, appBootstrap, crossTabHostTabManager } = this.deps;
    // The route comes after the spread, so the options cannot replace it. It is looked up anew
    // because the link may come from outside this process, as with a click on Windows.
    await crossTabHostTabManager.openDeeplink({ ...options, route: this.getRoute(ctaUrl) });
    // Reached only once the link has opened; if opening fails, the call rejects and no click is
    // tracked.
    if (!analyticsEventProperties) return;
    analyticsService.track(NotificationCenterClickedEvent, {
      ...analyticsEventProperties,
      action: "native_notification_click",
      page: appBootstrap.clientAppName,
    });
  }

  /**
   * Throws when the service has no route for the link, which is how showNotification refuses a
   * request and followClick refuses a click.
   */
  private getRoute(ctaUrl: string): DeeplinkRoute {
    return checkExists(this.deps.remoteRoutes.getDeeplinkRoute(ctaUrl), "Unknown cta url.");
  }
}
