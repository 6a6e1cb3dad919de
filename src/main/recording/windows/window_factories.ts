/*
 * Builds the recording studio's windows and connects them to the pages they will show. The inner
 * `create` works in a fixed order: the native window with its message bus, the settings of its
 * kind, the window object around it, then the host services on that bus. The returned factories
 * differ in the kind, the class and the controls server that they hand to `create`. The studio
 * page is loaded later, by the window's own `load` or `getSelection`, so its first call finds the
 * services already registered.
 */
import type { Logger } from "#base/logger.ts";
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import { WindowAppHostServiceServer } from "#main/bridge/window_app_host_servers.ts";
import type { RecordingBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { PageWindowOptions } from "#main/tabs/window/create_windows.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";
import type { SourceLister } from "../capture_sources.ts";
import {
  type ControlsServer,
  DisplayMediaPickerRecordingControlsServiceServer,
  type OverlayOwner,
  OverlayRecordingControlsServiceServer,
  PermissionsPromptRecordingControlsServiceServer,
  TalkingHeadRecordingControlsServiceServer,
} from "../servers/controls_servers.ts";
import {
  type MissionControlOwner,
  MissionControlRecordingControlsServiceServer,
} from "../servers/mission_control_server.ts";
import type { DisplayEvents } from "../servers/screen_connections.ts";
import { DisplayMediaPicker, type DisplayMediaPickerArgs } from "./display_media_picker.ts";
import { type MissionControlArgs, MissionControlImpl } from "./mission_control.ts";
import { type OverlayArgs, OverlayImpl } from "./overlay.ts";
import { PermissionsPromptImpl } from "./permissions_prompt.ts";
import type { Displays, NativeWindow, StudioWindow, StudioWindowDeps } from "./studio_window.ts";
import { TalkingHeadImpl } from "./talking_head.ts";
import { type AdjustableWindow, type StudioWindowKind, WINDOW_SETTINGS } from "./window_settings.ts";

export type PageWindow = NativeWindow &
  AdjustableWindow & {
    on(event: "system-context-menu", listener: (event: { preventDefault(): void }) => void): unknown;
  };

interface Collaborators extends Pick<StudioWindowDeps, "localRoutes"> {
  bootstrap: RecordingBootstrap;
  createPageWindow(options: PageWindowOptions): { window: PageWindow; messageBus: MessageBus };
  desktopCapturer: SourceLister;
  errorService: ErrorService;
  logger: Pick<Logger, "info">;
  /** Must take the addresses of the system's settings, which no page is allowed to open. */
  openSystemSettings(url: string): Promise<void>;
  screen: Displays & DisplayEvents;
}

/**
 * With no argument given, `unknown & { … }` is just the session id, which is all that the prompt
 * and the talking head take.
 */
type InSession<Args = unknown> = Args & { recordingSessionId: string };

/**
 * Derived from the returned object, so a changed factory changes this type too.
 */
export type StudioWindowFactories = ReturnType<typeof createStudioWindowFactories>;

/** Each factory makes a hidden window whose page is offered only the controls that it needs. */
export function createStudioWindowFactories(deps: Collaborators) {
  const { bootstrap, errorService, localRoutes, logger, screen } = deps;
  // Takes the tag first, so the result can be handed on as a `logInfo`:
  // `logAs("OverlayImpl")("Window hidden.")` writes "[OverlayImpl]: Window hidden."
  const logAs = (tag: string) => (message: string) => logger.info(`[${tag}]: ${message}`);

  // `createControls` is a callback and not a ready server, because most of the servers need the
  // window, which exists only once `create` has built it.
  function create<Args, Window extends StudioWindow>(
    kind: StudioWindowKind,
    WindowClass: new (deps: StudioWindowDeps & Args) => Window,
    args: InSession<Args>,
    createControls: (window: Window) => ControlsServer,
  ): Window {
    const { options, adjust } = WINDOW_SETTINGS[kind];
    // `showOnCreation` comes after the spread, so no kind's options can override it. The window
    // classes decide when to show, mostly after the first render.
    const { window, messageBus } = deps.createPageWindow({ ...options, showOnCreation: false });
    adjust?.(window);
    window.on("system-context-menu", (event) => {
      event.preventDefault();
      logAs(kind)("Prevented system context menu.");
    });

    // The arguments are spread first, so on a clash of names the shared collaborators win.
    // `recordingSessionId` comes in with them, and `loadPage` puts it into what the page is given.
    const appWindow = new WindowClass({
      ...args,
      errorService,
      localRoutes,
      logInfo: logAs(`${kind}Impl`),
      screen,
      window,
    });
    // Registered on this window's own bus. The app host service gets the same `appWindow` as the
    // controls, so both act on one window.
    registerHostServices(createHostRpc({ errorService, messageBus }).rpcServiceRegistry, {
      appHost: new WindowAppHostServiceServer({ appWindow }),
      recordingControls: createControls(appWindow),
    });
    return appWindow;
  }

  return {
    createDisplayMediaPicker: (args: InSession<DisplayMediaPickerArgs>) =>
      create(
        "DisplayMediaPicker",
        DisplayMediaPicker,
        args,
        (picker) => new DisplayMediaPickerRecordingControlsServiceServer(picker),
      ),

    // This server gets the whole of `deps`, unlike the others. The names after the spread replace
    // any of the same name in it, so the log lines carry the server's own tag.
    createMissionControl: (args: InSession<MissionControlArgs & { controller: MissionControlOwner }>) =>
      create(
        "MissionControl",
        MissionControlImpl,
        args,
        (missionControl) =>
          new MissionControlRecordingControlsServiceServer({
            ...deps,
            controller: args.controller,
            logInfo: logAs("MissionControlRecordingControlsServiceServer"),
            missionControl,
          }),
      ),

    createOverlay: (args: InSession<OverlayArgs & { controller: OverlayOwner }>) =>
      create(
        "Overlay",
        OverlayImpl,
        args,
        (overlay) => new OverlayRecordingControlsServiceServer({ controller: args.controller, overlay }),
      ),

    // The callback ignores the window. The page gets the opener of system settings together with
    // the addresses from the bootstrap.
    createPermissionsPrompt: (args: InSession) =>
      create(
        "PermissionsPrompt",
        PermissionsPromptImpl,
        args,
        () =>
          new PermissionsPromptRecordingControlsServiceServer({
            openSystemSettings: deps.openSystemSettings,
            privacySettingUrls: bootstrap.privacySettingUrls,
          }),
      ),

    createTalkingHead: (args: InSession) =>
      create(
        "TalkingHead",
        TalkingHeadImpl,
        args,
        (talkingHead) => new TalkingHeadRecordingControlsServiceServer(talkingHead),
      ),
  };
}
