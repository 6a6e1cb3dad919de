import type { Wire } from "../bridge/connection.ts";
import type { Method } from "../bridge/host.ts";
import { callFromBackground } from "../pages/background.ts";
import type { Control, Controls } from "./control.ts";

/** These services are offered to the background page only, which runs wherever there is an application. */
const inBackground = (label: string, method: Method, request: Wire): Control => ({
  label,
  method: "AppHostService.reload",
  run: () => callFromBackground(method, request),
});

export const applicationControls: Controls = ({ sample }) => [
  {
    title: "Recording",
    detail: "Record your screen, camera and microphone.",
    icon: "circle-dot",
    controls: [
      { label: "Open the studio", method: "RecordingService.openRecordingStudio" },
      { label: "Close the studio", method: "RecordingService.closeRecordingStudio" },
      inBackground("Forbid for the team", "RecordingControlsService.setAdminPermission", {}),
      inBackground("Allow for the team", "RecordingControlsService.setAdminPermission", { A: true }),
    ],
  },
  {
    title: "Notifications",
    detail: "Sent by the page that runs in the background.",
    icon: "bell",
    controls: [
      inBackground("Notify me", "NotificationService.showNotification", {
        A: `New comment on ${sample.title}`,
        B: "Love the colours on this one!",
        C: `${location.origin}/images/favicons/logo.png`,
        D: `${location.origin}/design/${sample.id}/edit`,
        E: { A: "notification-1", B: "COMMENT" },
      }),
      inBackground("Show 3 unread", "NotificationService.setUnreadNotificationCount", { A: 3 }),
      inBackground("Mark all as read", "NotificationService.setUnreadNotificationCount", {}),
    ],
  },
  {
    title: "Updates and reviews",
    detail: "What is offered depends on the distribution channel.",
    icon: "refresh-cw",
    controls: [
      { label: "Check for an update", method: "AppUpdateService.checkForUpdate" },
      { label: "Update status", method: "AppUpdateService.getUpdateInfo" },
      { label: "Download the update", method: "AppUpdateService.startDownloadUpdate" },
      {
        label: "Install the update",
        method: "AppUpdateService.installAndRelaunch",
        request: { A: location.href },
      },
      {
        label: "Ask for a review",
        method: "AppStoreService.maybePromptReview",
        request: { A: "desktop_features" },
      },
    ],
  },
  {
    title: "Application",
    detail: "Ask the application about itself, or start over.",
    icon: "monitor",
    controls: [
      { label: "Device", method: "AnalyticsService.getDeviceContext" },
      { label: "Session id", method: "AnalyticsService.getSessionId" },
      { label: "Load id", method: "PerformanceService.getLoadId" },
      { label: "Can it print?", method: "HostFlagsService.getPrintWithLocalPrinterSupportedV2" },
      { label: "Echo", method: "EchoService.echo", request: { A: "Hello" } },
      { label: "Reload this tab", method: "AppHostService.reload" },
      { label: "Reload other tabs", method: "SessionService.completeRefresh" },
      { label: "Relaunch", method: "AppHostService.relaunch" },
    ],
  },
];
