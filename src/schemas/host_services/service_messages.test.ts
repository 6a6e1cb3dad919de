/*
 * Checks the JSON form of host service messages against examples written by hand. Each example
 * takes its format from a service's method, as `request`, `response` or `toClient`, so it also
 * checks which message the method is bound to. Most keys are letters that stand for field tags: 1
 * is `A`, 27 is `a` and 100 is `Bj`, while `A?` holds the variant of a oneof. The expected value
 * may list just some fields, but the text written back must equal the wire object completely,
 * including the order of its keys.
 */
import { describe, expect, it } from "vitest";
import type * as Proto from "#base/proto/proto.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { itReadsAndWritesBack } from "../testing/wire_examples.ts";
import { AppStoreAction, AppStoreService } from "./app/app_store.ts";
import { AppUpdateService } from "./app/app_update.ts";
import { OfflineStatusService } from "./app/offline_status.ts";
import { AuthReason, AuthSuccessService } from "./auth/auth_success.ts";
import { BasicAuthService } from "./auth/basic_auth.ts";
import { ExternalAppConfigService } from "./auth/external_app_config.ts";
import {
  ExternalBrowserAuthService,
  GetPendingAuthenticationResultErrorCode,
} from "./auth/external_browser_auth.ts";
import { HostOauthService } from "./auth/host_oauth.ts";
import { SessionService } from "./auth/session.ts";
import { SsoService } from "./auth/sso.ts";
import { MenuBarService } from "./desktop/menu_bar.ts";
import { NotificationService } from "./desktop/notification.ts";
import { ThemeService, ThemeType } from "./desktop/theme.ts";
import { WindowManagementService } from "./desktop/window_management.ts";
import { AnalyticsService, DeviceType } from "./diagnostics/analytics.ts";
import { LocalExportErrorCategory, LocalExportService } from "./export/local_export.ts";
import { LocalRendererService } from "./export/local_renderer.ts";
import { DownloadService, ShowInFileManagerErrorCode } from "./files/download.ts";
import { FileDropService } from "./files/file_drop.ts";
import { ExternalPaymentService } from "./payment/external_payment.ts";
import { RecordingControlsService } from "./recording/recording_controls.ts";
import { ContentNotificationService } from "./tabs/content_notification.ts";

/**
 * Keeps its field names on the wire, although the messages around it use letters. Neither example
 * that uses it lists it in the expected value, so only the comparison of the written text covers
 * it.
 */
const RENDER_SPEC = { content: { type: "DOCUMENT_REFERENCE", id: "D1", version: 3 }, mediaQuality: "SCREEN" };

// Fields left out of an expected value are still checked when written back, such as
// "UNKNOWN_SESSION_ERROR" in the failed team switch.
describe("session and sign-in messages", () => {
  // Wraps an editor state in the smallest request these tests need: `C` is `redirect2`, its `A?`
  // of "B" selects REQUEST_DESIGN_ACCESS, and its `D` is `uiState`. The valid and the faulty
  // request thus differ only in that state.
  const switchTeam = (uiState: Proto.JsonObject) => ({ A: "B1", C: { "A?": "B", A: "D1", D: uiState } });

  // A letter has a meaning only within its own enum or oneof. In the first example "C" reads as 3
  // for `name`, while "B" and "D" read as 1 and 3 in `filters`; ADVANCED_ANIMATIONS is "1" in one
  // oneof and "y" in the other. `m` stands before `l` because that is the order in which the
  // fields are written, so sorting the keys would break the test. The empty password shows that ""
  // is kept and not taken for a missing field.
  itReadsAndWritesBack([
    [
      "a team switch with the editor's state",
      SessionService.methods.switchTeam.request,
      switchTeam({
        D: { J: { D: { "A?": "N", A: "a beach" } } },
        A: { Q: { A: { "A?": "C", A: "C", B: { A: "A1" } } } },
        E: { "A?": "F", m: true, l: ["B", "D"] },
        G: { Q: { A: { "A?": "1" } }, X: { A: { "A?": "y" } } },
      }),
      {
        brandId: "B1",
        redirect2: {
          type: "REQUEST_DESIGN_ACCESS",
          uiState: {
            editing: { photoEditing: { feature: { type: "BACKGROUND_GENERATION", prompt: "a beach" } } },
            publish: {
              classwork: {
                backRoute: { route: "ASSIGNMENT_ROUTE", name: 3, params: { assignmentId: "A1" } },
              },
            },
            search: { focusTab: "AUDIO_TAB_UI_STATE", enableInitialHalfHeightSheet: true, filters: [1, 3] },
            tailoring: {
              tutorial: { exercise: { type: "ADVANCED_ANIMATIONS" } },
              featureActionExercise: { exercise: { type: "ADVANCED_ANIMATIONS" } },
            },
          },
        },
      },
    ],
    [
      "a failed team switch",
      SessionService.methods.switchTeam.response,
      { "A?": "B", A: "UNKNOWN_SESSION_ERROR", B: "no" },
      { type: "ERROR", message: "no" },
    ],
    [
      "a finished single sign-on",
      SsoService.methods.getPendingLoginResult.response,
      { "A?": "A", A: { A: "sso:0", B: { "A?": "B", A: "t" } } },
      { type: "SUCCESS", result: { id: "sso:0", result: { type: "SUCCESS", token: "t" } } },
    ],
    [
      "a sign-up",
      AuthSuccessService.methods.notifyAuthSuccess.request,
      { A: "SIGNUP", B: "/start" },
      { authReason: AuthReason.SIGNUP, suggestedRedirectUrl: "/start" },
    ],
    [
      "an empty password",
      BasicAuthService.methods.sendBasicAuthCreds.request,
      { A: "me", B: "" },
      { username: "me", password: "" },
    ],
    [
      "an app's authorisation",
      ExternalAppConfigService.methods.getAuthorizationStatus.response,
      { "A?": "C", A: "r", B: "s", K: "link" },
      { status: "SUCCESS", requestId: "r", state: "s", linkingToken: "link" },
    ],
    [
      "an unknown browser sign-in",
      ExternalBrowserAuthService.methods.getPendingAuthenticationResult.response,
      { "A?": "B", a: "B", b: "gone" },
      {
        type: "ERROR",
        code: GetPendingAuthenticationResultErrorCode.NOT_FOUND_GET_PENDING_AUTHENTICATION_RESULT_ERROR,
      },
    ],
    [
      "granted permissions",
      HostOauthService.methods.getPendingPermissions.response,
      { "A?": "A", A: { A: "oauth:0", B: { "A?": "E", A: "app://x" } } },
      { permissions: { result: { type: "RAW_REDIRECT_URL", url: "app://x" } } },
    ],
  ]);

  // Stands outside the tables because their helper expects reading to succeed.
  it("refuses a team switch that has a fault deep in the editor's state", () => {
    const { request } = SessionService.methods.switchTeam;
    // The path follows wire letters, not field names: `C` is `redirect2`, `D` is `uiState`, the
    // next `D` is `editing` and `J` is `photoEditing`. It ends at `J`, the object that lacks its
    // `feature`. `toThrow` with a string looks for it anywhere in the message.
    expect(() => request.deserialize(switchTeam({ D: { J: {} } }))).toThrow("(path: .C.D.D.J)");
  });
});

describe("application and desktop messages", () => {
  // Several examples guard edge cases. `C: 0` must stay a `top` of 0 and not vanish as if unset.
  // `Bj` is tag 100, a key of two characters: 99, counted from zero, is 1 * 64 + 35, which gives
  // `B` and `j`. The empty `E` of the device context has to be written back as `{}`. The
  // experiments are a plain object on the wire but a `Map` once read.
  itReadsAndWritesBack([
    [
      "going offline",
      OfflineStatusService.methods.notifyOfflineStatusChanged.request,
      { A: "B" },
      { status: OfflineStatus.OFFLINE },
    ],
    ["a theme", ThemeService.methods.setTheme.request, { A: "D" }, { type: ThemeType.DARK }],
    [
      "a notification",
      NotificationService.methods.showNotification.request,
      { A: "Hi", D: "/design", E: { A: "n", B: "COMMENT" } },
      { title: "Hi", ctaUrl: "/design", analyticsEventProperties: { notificationType: "COMMENT" } },
    ],
    [
      "a popup at the top edge",
      WindowManagementService.methods.requestOpenWindow.request,
      { A: 800, C: 0, F: "/present" },
      { width: 800, top: 0, path: "/present" },
    ],
    [
      "a click on the menu button",
      MenuBarService.methods.notifyMenuBarButtonClicked.request,
      { A: { A: 100, B: 40 } },
      { bottomStart: { x: 100, y: 40 } },
    ],
    [
      "an update under way",
      AppUpdateService.methods.getUpdateInfo.response,
      { "A?": "E", a: 1.5, b: 90, c: 30 },
      { updateInfo: "DOWNLOADING", totalBytes: 90, transferredBytes: 30 },
    ],
    [
      "a conversion goal",
      AppStoreService.methods.track.request,
      { A: "PRO_TRIAL" },
      { action: AppStoreAction.PRO_TRIAL },
    ],
    [
      "an opened editing session",
      ContentNotificationService.methods.notifyEditingSessionHasOpened.request,
      { A: "s", B: "D1" },
      { designSessionId: "s", designId: "D1" },
    ],
    [
      "a payment whose window is closed",
      ExternalPaymentService.methods.getExternalPaymentStatusV2.response,
      { "A?": "A", Bj: true },
      { status: "PENDING", isWindowClosed: true },
    ],
    [
      "the device",
      AnalyticsService.methods.getDeviceContext.response,
      {
        A: { C: "E" },
        B: { B: "macOS", C: "15" },
        C: { A: "7", B: "Pelko", E: "1.0.0" },
        D: { A: 2 },
        E: {},
      },
      { device: { type: DeviceType.MAC }, app: { version: "1.0.0" }, screen: { density: 2 } },
    ],
    [
      "changed experiments",
      AnalyticsService.methods.connectAnalyticsContext.toClient,
      { "A?": "B", a: { tabs: "on" } },
      { type: "EXPERIMENTS_CHANGED", experiments: new Map([["tabs", "on"]]) },
    ],
  ]);
});

describe("file messages", () => {
  // The list of `statuses` must match in length and order, although each entry may be partial: the
  // id "1" is left out of the first. In the FAILED entry the id has the key `A` and the message
  // `a`; case matters, as these are tags 1 and 27.
  itReadsAndWritesBack([
    [
      "a batch of downloads",
      DownloadService.methods.startBatchDownload.response,
      {
        A: "batch",
        B: [
          { "A?": "C", A: "1" },
          { "A?": "D", A: "2", a: "no" },
        ],
      },
      { statuses: [{ type: "IN_PROGRESS" }, { type: "FAILED", id: "2", message: "no" }] },
    ],
    [
      "a failed download that cannot be shown",
      DownloadService.methods.showInFileManager.response,
      { "A?": "B", A: "F" },
      { type: "ERROR", code: ShowInFileManagerErrorCode.DOWNLOAD_FAILED },
    ],
    [
      "dropped files",
      FileDropService.methods.pollFileDropEvent.response,
      { "A?": "E", A: [{ A: "app://1", B: "image/png", C: "a.png" }] },
      { eventType: "SUBMITTED_V2", files: [{ filename: "a.png" }] },
    ],
  ]);
});

describe("export and recording messages", () => {
  // The export request mixes both styles: letters outside, field names inside `A`, `D` and `E`.
  // Its wire form has no embeds, yet it reads as an empty list, which must not appear when written
  // back. In the rendered page, `a` holds a list of layers for a GROUP and a text for a COLOR, so
  // the nested example proves that the variant is resolved anew at each depth. The added display
  // keeps its id as the text "7".
  itReadsAndWritesBack([
    [
      "an export",
      LocalExportService.methods.localExport2.request,
      {
        A: { title: "Poster", doctype: { type: "REFERENCE", id: "T1" } },
        B: "{}",
        C: 1,
        D: RENDER_SPEC,
        E: { type: "PNG", destination: { type: "DOWNLOAD" }, width: 640 },
      },
      {
        documentContentSummary: { title: "Poster" },
        pageCount: 1,
        outputSpec: { type: "PNG", width: 640 },
        embeds: [],
      },
    ],
    [
      "a failed export",
      LocalExportService.methods.localExport2.response,
      { type: "ERROR", code: "UNKNOWN_LOCAL_EXPORT_ERROR", message: "no", category: "HTTP_4XX" },
      { category: LocalExportErrorCategory.HTTP_4XX },
    ],
    [
      "a render job",
      LocalRendererService.methods.getRender.response,
      { A: RENDER_SPEC, J: 640, N: "{}" },
      { outputWidth: 640, documentBlob: "{}" },
    ],
    [
      "a rendered page with nested layers",
      LocalRendererService.methods.notifyComplete.request,
      {
        "A?": "A",
        A: 1,
        B: "",
        C: { A: 640, B: 480, C: "D" },
        D: { A: {}, B: [{ "A?": "A", G: 1, a: [{ "A?": "B", a: "#000" }] }] },
      },
      {
        result: "RENDERED",
        dimensions: { units: DimensionUnit.PIXELS },
        scene: {
          layers: [{ layerType: "GROUP", opacity: 1, layers: [{ layerType: "COLOR", color: "#000" }] }],
        },
      },
    ],
    [
      "an added display",
      RecordingControlsService.methods.connectScreen.toClient,
      { "A?": "A", a: { A: "screen:1", B: "Main", C: "data:,", D: "7" } },
      { type: "SCREEN_MEDIA_ADDED", screenSource: { displayId: "7" } },
    ],
    [
      "a finished recording",
      RecordingControlsService.methods.createAndUploadRecording.request,
      { A: "r1", B: { A: 720, B: 1280 } },
      { recordingId: "r1", videoDimensions: { height: 720, width: 1280 } },
    ],
  ]);
});
