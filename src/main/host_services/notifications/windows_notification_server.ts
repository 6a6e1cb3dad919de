import { checkExists } from "#base/preconditions.ts";
import * as Proto from "#base/proto/proto.ts";
import { escapeXml } from "#main/foundation/escape_xml.ts";
import {
  NotificationAnalyticsProperties,
  type ShowNotificationRequest,
} from "#schemas/host_services/desktop/notification.ts";
import { type NativeNotification, NotificationServer } from "./notification_server.ts";

const NOTIFICATION_CLICK_REQUEST_PARAM_KEY = "request";
/** More than the system keeps of one application. */
const MAX_TOASTS = 50;

const NotificationClickRequest = Proto.createMessage(() => ({
  ctaUrl: Proto.requiredString(1),
  analyticsEventProperties: Proto.optionalObject(2, NotificationAnalyticsProperties),
}));

/** A click on a toast opens a link to the application, so it works even after the application has quit. */
export class WindowsNotificationServer extends NotificationServer {
  /** The newest. Even one that has reported "close" may still be in the system's list. */
  private toasts: NativeNotification[] = [];

  withdrawAll(): void {
    for (const toast of this.toasts.splice(0)) toast.close();
  }

  async handleClick(link: URL): Promise<void> {
    const json = checkExists(
      link.searchParams.get(NOTIFICATION_CLICK_REQUEST_PARAM_KEY),
      "Expected a notification link to carry a request.",
    );
    await this.followClick(NotificationClickRequest.deserialize(JSON.parse(json)), {
      forceFocusWithSetWindowOnTop: true,
    });
  }

  protected show({ analyticsEventProperties, body = "", ctaUrl, title }: ShowNotificationRequest): boolean {
    const { appBootstrap } = this.deps;
    const link = new URL(`${appBootstrap.customProtocolName}://notification`);
    const click = NotificationClickRequest.serialize({ ctaUrl, analyticsEventProperties });
    link.searchParams.set(NOTIFICATION_CLICK_REQUEST_PARAM_KEY, JSON.stringify(click));

    const toastXml = `<toast launch="${escapeXml(link.href)}" activationType="protocol">
  <visual>
    <binding template="ToastGeneric">
      <text hint-maxLines="1">${escapeXml(title)}</text>
      <text>${escapeXml(body)}</text>
    </binding>
  </visual>
</toast>`;
    const toast = this.create({ toastXml });
    this.toasts = [...this.toasts, toast].slice(-MAX_TOASTS);
    toast.show();
    return true;
  }
}
