/*
 * Decides whether a recording can be started and leads the studio from closed, perhaps through a
 * permissions prompt, to open and back. Opening runs in a fixed order: permissions, the list of
 * screens, the windows, and then their pages. The state, the pending opening and the list of owned
 * windows change together: any failure, closing or final loss of a window goes through reset,
 * which returns all three to their starting values. Code that has waited compares the state again
 * before it goes on, since the studio may have been closed meanwhile.
 */
import type { Display, Streams } from "electron";
import { action, observableRef, runInAction } from "mobx";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { TemporaryFileStorage } from "#main/foundation/temporary_file_storage.ts";
import type { ClickHandler } from "#main/shell/menus/menu_items.ts";
import type { CreateAndUploadRecordingRequest } from "#schemas/host_services/recording/recording_controls.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import {
  RecordingPermissionsDialogInteractedEvent,
  RecordingStudioInteractedEvent,
} from "#services/analytics/events/recording_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type CaptureSource, getSources } from "./capture_sources.ts";
import { type DockIconDeps, withoutDockIcon } from "./dock_icon.ts";
import { type MediaAccessDeps, requestMediaAccess } from "./media_access.ts";
import { openRecordingDesign, type RecordingDesignDeps } from "./recording_design.ts";
import type { MissionControlImpl } from "./windows/mission_control.ts";
import type { PermissionsPromptImpl } from "./windows/permissions_prompt.ts";
import { ReplaceableWindow } from "./windows/replaceable_window.ts";
import type { StudioWindowFactories } from "./windows/window_factories.ts";

export interface RecordingControllerDeps
  extends DockIconDeps,
    MediaAccessDeps,
    RecordingDesignDeps,
    StudioWindowFactories {
  analyticsService: Pick<AnalyticsClient, "track">;
  appMenuConfig: { newRecordingActionHandler?: ClickHandler };
  errorService: Pick<ErrorService, "errorException" | "setTag">;
  flags: Pick<Flags, "get">;
  recordingApiAuthToken: string;
  saveRecordingUrl: string;
  temporaryFileStorage: Pick<TemporaryFileStorage, "getFileMeta">;
  trayConfig: { newRecordingActionHandler?: ClickHandler };
}

/**
 * The little that is needed of a window to close it with the rest and to learn that it has gone.
 */
interface OwnedWindow {
  close(): void;
  once(event: "destroy", listener: () => void): unknown;
}

interface OpenStudio {
  readonly type: "open";
  /** The only user to whom it hands a recording over. */
  ownerId: string;
  readonly recordingSessionId: string;
  readonly missionControl: MissionControlImpl;
  /**
   * Unlike mission control, this and the talking head may be lost and made anew while the studio
   * stays open.
   */
  readonly overlay: ReplaceableWindow;
  readonly talkingHead: ReplaceableWindow;
}

/**
 * "closed" also covers an opening that is still checking permissions, and "open" is entered before
 * the pages have loaded. Whether an opening is still under way is told by the opening field alone.
 */
type RecordingStudioState =
  | { readonly type: "closed" }
  | { readonly type: "requesting-permissions"; readonly permissionsPrompt: PermissionsPromptImpl }
  | OpenStudio;

const SESSION_TAG = "recordingSessionId";

/** Owns the recording studio: whether it is offered, and its windows from opening to closing. */
export class RecordingController {
  private isAdminPermissionAllowed = true;
  private state: RecordingStudioState = { type: "closed" };
  /**
   * Set by the first request and kept after it has succeeded, until reset clears it. Later
   * requests can therefore await it in any state.
   */
  private opening: Promise<void> | undefined;
  /** Every window of the present state, also those of an opening that has not got through yet. */
  private windows: OwnedWindow[] = [];

  constructor(private readonly deps: RecordingControllerDeps) {
    // Only the replacement of the state is observed. A change of ownerId inside an open studio
    // notifies nobody.
    makeObservable<RecordingController, "enter" | "state">(this, { state: observableRef, enter: action });
    deps.logInfo(`saveRecordingUrl: ${deps.saveRecordingUrl}`);
    this.resetEntrypoint();
  }

  /** Observable. The permissions prompt counts too. */
  get isStudioOpen(): boolean {
    return this.state.type !== "closed";
  }

  /** Empty unless the studio is open. */
  get recordingSessionId(): string {
    return this.state.type === "open" ? this.state.recordingSessionId : "";
  }

  isSupported(): boolean {
    const obstacle = this.findObstacle();
    this.deps.logInfo(obstacle ? `isSupported: false (${obstacle}).` : "isSupported: true.");
    return !obstacle;
  }

  /** Adds the entries of the menu and the tray, or removes them. A studio that is open stays open. */
  resetEntrypoint(): void {
    const handler = this.isSupported() ? this.openFromMenu : undefined;
    // One action for both, so an observer does not see the menu offer a recording while the tray
    // does not.
    runInAction(() => {
      this.deps.appMenuConfig.newRecordingActionHandler = handler;
      this.deps.trayConfig.newRecordingActionHandler = handler;
    });
  }

  setAdminPermission(isAllowed: boolean): void {
    this.isAdminPermissionAllowed = isAllowed;
    this.resetEntrypoint();
  }

  /** Ends when the studio is open or, with a permission missing, the prompt has closed. Overlapping requests join. */
  async openRecordingStudio(): Promise<void> {
    // Comes before the look at the state, so without support even an open studio is not focused.
    checkState(this.isSupported(), "Recording studio is not supported.");
    if (this.state.type === "open") {
      this.deps.logInfo("Recording studio is already open. Focusing Mission Control window.");
      this.state.missionControl.focus();
    } else if (this.state.type === "requesting-permissions") {
      this.state.permissionsPrompt.focus();
    } else {
      // While permissions are checked the state is still "closed", so a second request gets here
      // too and takes the promise that is already there. On failure reset clears it before the
      // error goes on to everyone waiting, which lets the next request start afresh.
      this.opening ??= this.open().catch((error) => {
        this.reset();
        throw error;
      });
    }
    // After a finished opening this returns at once. For a studio whose pages are still loading it
    // waits for them.
    await this.opening;
  }

  closeRecordingStudio(): void {
    checkState(this.state.type !== "closed", "Recording Studio is already closed.");
    this.reset();
    this.deps.logInfo("Closed recording studio.");
  }

  /** Answers whether it has closed. It waits for a recording that is being saved, and for what the user decides. */
  async closeForQuit(): Promise<boolean> {
    const { state } = this;
    if (state.type === "open" && !(await state.missionControl.mayQuit())) return false;
    // Asked again, because the studio may have closed during the wait, and closing it twice
    // throws.
    if (this.isStudioOpen) this.closeRecordingStudio();
    return true;
  }

  async createAndUploadRecording(request: CreateAndUploadRecordingRequest): Promise<void> {
    const { state } = this;
    checkExists(this.deps.temporaryFileStorage.getFileMeta(request.recordingId), "Recording file not found.");
    checkState(state.type === "open", "Analytics correlation id not found.");
    // Read before the wait, so the hand-over keeps the owner and session it began with even if a
    // new countdown or a closing comes in between.
    const { ownerId, recordingSessionId } = state;
    await openRecordingDesign(this.deps, { ...request, ownerId, recordingSessionId });
  }

  /** The studio outlasts a change of user. What is recorded from here on is not the earlier user's. */
  notifyCountdown(): void {
    // With nobody signed in the earlier owner stays, so a studio always has one.
    if (this.state.type === "open") this.state.ownerId = this.userId ?? this.state.ownerId;
  }

  getNotificationOverlayDisplay(): Pick<Display, "id"> {
    checkState(this.state.type !== "closed", "Recording Studio is closed.");
    checkState(this.state.type === "open", "Expected no overlay to be shown when requesting permissions.");
    return this.state.missionControl.getAssociatedDisplay();
  }

  async handleDisplayMediaRequest(callback: (streams?: Streams) => void): Promise<void> {
    const desktopCaptureSources = await getSources(this.deps);
    const { recordingSessionId } = this;
    const source = await this.deps
      .createDisplayMediaPicker({ desktopCaptureSources, recordingSessionId })
      .getSelection();
    // Without a selection the callback gets undefined in place of a stream.
    callback(source && { video: { id: source.id, name: source.name } });
  }

  toggleDeveloperTools(kind: "mission-control" | "overlay" | "permissions-prompt" | "talking-head"): void {
    const { state } = this;
    // The prompt exists only while permissions are requested, and the other three only outside
    // that state. With the studio closed, asking for one of those three does nothing.
    if (kind === "permissions-prompt") {
      checkState(state.type === "requesting-permissions");
      state.permissionsPrompt.toggleDeveloperTools();
      return;
    }
    checkState(state.type !== "requesting-permissions");
    if (state.type === "closed") return;
    const { missionControl, overlay, talkingHead } = state;
    const windows = { "mission-control": missionControl, overlay, "talking-head": talkingHead };
    windows[kind].toggleDeveloperTools();
    this.deps.logInfo(`Toggled developer tools for ${kind}.`);
  }

  /**
   * An arrow function in a field, so that it keeps its this when the menu or the tray calls it. No
   * caller there awaits the outcome, so a failure is reported here.
   */
  private readonly openFromMenu = (): void => {
    this.openRecordingStudio().catch((error) => this.deps.errorService.errorException(error));
  };

  private get userId(): string | undefined {
    return this.deps.sessionController.getCurrentUserProfile()?.userId;
  }

  /**
   * The first obstacle found is the one that gets logged: with the flag off and nobody signed in,
   * it is the flag.
   */
  private findObstacle(): string | undefined {
    if (!this.isAdminPermissionAllowed) return "admin permission not allowed";
    if (!this.deps.flags.get("ENABLE_RECORDING")) return "feature flag disabled";
    if (!this.userId) return "session logged out";
    return undefined;
  }

  private async open(): Promise<void> {
    const { analyticsService, errorService } = this.deps;
    // isSupported has just seen a user, and nothing was awaited since, so this holds. Taken now,
    // the owner is whoever asked for the studio, even if another user signs in during the opening.
    const ownerId = checkExists(this.userId);
    const recordingSessionId = uuidV4();
    errorService.setTag(SESSION_TAG, recordingSessionId);
    analyticsService.track(RecordingStudioInteractedEvent, {
      source: "screen_recorder",
      location: "mission_control",
      action: "open_recording_studio",
      recordingSessionId,
    });
    if (!(await this.checkPermissions({ recordingSessionId }))) return;

    // The screens are listed before createStudio is called, so if the listing fails no studio
    // window has been made.
    const { screens, studio } = await withoutDockIcon(this.deps, async () => ({
      screens: await getSources(this.deps),
      studio: this.createStudio({ ownerId, recordingSessionId }),
    }));
    await this.loadStudio(studio, screens);
  }

  /** With a permission missing, it answers false once the user has closed the prompt. */
  private async checkPermissions({ recordingSessionId }: { recordingSessionId: string }): Promise<boolean> {
    const { analyticsService, createPermissionsPrompt } = this.deps;
    const access = await requestMediaAccess(this.deps);
    // All three have to be allowed: camera and screen without the microphone still lead to the
    // prompt.
    if (Object.values(access).every(Boolean)) return true;

    const permissionsPrompt = this.own(createPermissionsPrompt({ recordingSessionId }));
    this.enter({ type: "requesting-permissions", permissionsPrompt });
    analyticsService.track(RecordingPermissionsDialogInteractedEvent, { action: "open", recordingSessionId });
    // The finally tracks the "close" even when the prompt's page fails to load, so each "open" has
    // its counterpart.
    try {
      await permissionsPrompt.load(access);
      await permissionsPrompt.whenClosed();
    } finally {
      analyticsService.track(RecordingPermissionsDialogInteractedEvent, {
        action: "close",
        recordingSessionId,
      });
    }
    return false;
  }

  private createStudio({
    ownerId,
    recordingSessionId,
  }: Pick<OpenStudio, "ownerId" | "recordingSessionId">): OpenStudio {
    const { recordingApiAuthToken, recordingSettings, saveRecordingUrl } = this.deps;
    const { maxRecordingTimeInSeconds } = recordingSettings;
    // The factories for the replaceable windows use this again for each successor, which therefore
    // keeps the session id of the studio it joins.
    const shared = { controller: this, maxRecordingTimeInSeconds, recordingSessionId };
    const studio: OpenStudio = {
      type: "open",
      ownerId,
      recordingSessionId,
      missionControl: this.own(
        this.deps.createMissionControl({ ...shared, recordingApiAuthToken, saveRecordingUrl }),
      ),
      overlay: this.own(new ReplaceableWindow(this.deps, () => this.deps.createOverlay(shared))),
      talkingHead: this.own(
        new ReplaceableWindow(this.deps, () => this.deps.createTalkingHead({ recordingSessionId })),
      ),
    };
    this.enter(studio);
    return studio;
  }

  /** Mission control comes last: a message that it sends before the other two pages listen is lost. */
  private async loadStudio(studio: OpenStudio, screens: readonly CaptureSource[]): Promise<void> {
    const { missionControl, overlay, talkingHead } = studio;
    await Promise.all([overlay.load(), talkingHead.load()]);
    // Compares the object, not its type: the studio may have been closed and another opened during
    // the wait, and that one is not this opening's to load.
    if (this.state !== studio) return;
    await missionControl.load({ initialScreenSources: screens });
    if (this.state === studio) this.deps.logInfo("Opened recording studio.");
  }

  /** When a window is gone for good, at the hands of the user or the system, the others go with it. */
  private own<Window extends OwnedWindow>(window: Window): Window {
    this.windows.push(window);
    window.once("destroy", () => {
      // reset empties the list before it closes anything, so a window that it closes itself is no
      // longer found here. For the same reason a late event from an earlier studio cannot close
      // the present one.
      if (this.windows.includes(window) && this.state.type !== "closed") this.closeRecordingStudio();
    });
    return window;
  }

  private reset(): void {
    // The order matters: closing a window can fire its destroy listener at once. By then the state
    // is "closed" and splice has emptied the list, so the listener does not start a second
    // closing.
    this.enter({ type: "closed" });
    this.opening = undefined;
    for (const window of this.windows.splice(0)) window.close();
    this.deps.errorService.setTag(SESSION_TAG, "");
  }

  private enter(state: RecordingStudioState): void {
    this.state = state;
  }
}
