/*
 * Describes the buttons for recording, notifications, updates and the application itself. A plain
 * entry names a method and the sentence to show, or a function that builds the sentence from the
 * answer. Entries made by inBackground have a flow of their own instead, which sends the request
 * through callFromBackground. The sample design and the page's address are read when the groups
 * are built, not when a button is pressed.
 */
import { nested, type Wire } from "../bridge/connection.ts";
import type { Method } from "../bridge/host.ts";
import { callFromBackground } from "../pages/background.ts";
import type { Control, Controls } from "./control.ts";

const READY = "An update is ready to install.";
/**
 * Keyed by the variant of the answer to getUpdateInfo. Three variants share one sentence, so the
 * page doesn't tell them apart.
 */
const UPDATE_STATUS: Record<string, string> = {
  A: READY,
  B: READY,
  C: "There is no update.",
  D: READY,
  E: "An update is being downloaded.",
};

/** These services are offered to the background page only, which runs wherever there is an application. */
const inBackground = (label: string, method: Method, request: Wire, outcome: string): Control => ({
  label,
  method: "AppHostService.reload",
  // The control's own method only decides whether the button is enabled; the one called here is
  // the argument. The outcome is fixed text that doesn't depend on the answer, and it is given
  // only after the call has succeeded, since a rejection leaves the flow early.
  run: async () => {
    await callFromBackground(method, request);
    return outcome;
  },
});

/**
 * The system's record is under B and the application's under C. With "Windows" and "11" in the
 * first and "1.2" as E in the second, the sentence is "This is Pelko 1.2 on Windows 11." A missing
 * record doesn't throw, but its fields then read "undefined".
 */
function describeDevice(answer: Wire): string {
  const [os, app] = [nested(answer, "B"), nested(answer, "C")];
  return `This is Pelko ${app.E} on ${os.B} ${os.C}.`;
}

/**
 * Requests leave a field out for its off value: forbidding recording and marking all as read send
 * an empty record, where allowing sends A as true and three unread sends A as 3.
 */
export const applicationControls: Controls = ({ sample }) => [
  {
    title: "Recording",
    detail: "Record your screen, camera and microphone.",
    icon: "circle-dot",
    controls: [
      {
        label: "Open the studio",
        method: "RecordingService.openRecordingStudio",
        says: "The studio is open.",
      },
      {
        label: "Close the studio",
        method: "RecordingService.closeRecordingStudio",
        says: "The studio is closed.",
      },
      inBackground(
        "Forbid for the team",
        "RecordingControlsService.setAdminPermission",
        {},
        "Your team may no longer record.",
      ),
      inBackground(
        "Allow for the team",
        "RecordingControlsService.setAdminPermission",
        { A: true },
        "Your team may record.",
      ),
    ],
  },
  {
    title: "Notifications",
    detail: "Sent by the page that runs in the background.",
    icon: "bell",
    controls: [
      inBackground(
        "Notify me",
        "NotificationService.showNotification",
        {
          A: `New comment on ${sample.title}`,
          B: "Love the colours on this one!",
          C: `${location.origin}/images/favicons/logo.png`,
          D: `${location.origin}/design/${sample.id}/edit`,
          E: { A: "notification-1", B: "COMMENT" },
        },
        "A notification is on its way.",
      ),
      inBackground(
        "Show 3 unread",
        "NotificationService.setUnreadNotificationCount",
        { A: 3 },
        "Pelko’s icon shows 3 unread notifications.",
      ),
      inBackground(
        "Mark all as read",
        "NotificationService.setUnreadNotificationCount",
        {},
        "Pelko’s icon shows no unread notifications.",
      ),
    ],
  },
  {
    title: "Updates and reviews",
    detail: "What is offered depends on the distribution channel.",
    icon: "refresh-cw",
    controls: [
      {
        label: "Update status",
        method: "AppUpdateService.getUpdateInfo",
        // An answer with no variant, or one that isn't in the table, gets the fallback sentence.
        says: (answer) => UPDATE_STATUS[String(answer["A?"])] ?? "The status is unknown.",
      },
      {
        label: "Install the update",
        method: "AppUpdateService.installAndRelaunch",
        request: { A: location.href },
        says: "Pelko starts again with the update.",
      },
      {
        label: "Ask for a review",
        method: "AppStoreService.maybePromptReview",
        request: { A: "desktop_features" },
        says: "Pelko asks for a review if it hasn’t done so lately.",
      },
    ],
  },
  {
    title: "Application",
    detail: "Ask the application about itself, or start over.",
    icon: "monitor",
    controls: [
      { label: "Device", method: "AnalyticsService.getDeviceContext", says: describeDevice },
      {
        label: "Session id",
        method: "AnalyticsService.getSessionId",
        says: ({ A: id }) => `This session is ${id}.`,
      },
      {
        label: "Load id",
        method: "PerformanceService.getLoadId",
        says: ({ A: id }) => `This load is ${id}.`,
      },
      {
        label: "Can it print?",
        method: "HostFlagsService.getPrintWithLocalPrinterSupportedV2",
        // An answer that leaves A out counts as no.
        says: ({ A: canPrint }) => (canPrint ? "Yes, on your own printer." : "No."),
      },
      { label: "Reload this tab", method: "AppHostService.reload", says: "This tab loads again." },
      {
        label: "Reload other tabs",
        method: "SessionService.completeRefresh",
        says: "The other tabs load again.",
      },
      { label: "Relaunch", method: "AppHostService.relaunch", says: "Pelko starts again." },
    ],
  },
];
