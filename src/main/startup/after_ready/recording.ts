/*
 * Puts the recording feature together from the app's context, or gives undefined when the
 * bootstrap has no recording section. The window factories are made first and spread into the
 * single install call.
 */
import { BaseWindow, desktopCapturer, protocol, screen, shell, systemPreferences } from "electron";
import { installRecording } from "#main/recording/install_recording.ts";
import type { RecordingController, RecordingControllerDeps } from "#main/recording/recording_controller.ts";
import { createStudioWindowFactories } from "#main/recording/windows/window_factories.ts";
import type { WithTabs } from "./tabs.ts";

/** There is none on a system that is too old to capture its screen. */
export function setUpRecording(
  context: WithTabs & Pick<RecordingControllerDeps, "appMenuConfig" | "trayConfig">,
): RecordingController | undefined {
  const bootstrap = context.appBootstrap.recording;
  if (!bootstrap) return undefined;

  // The window factories and the install call both get this object, so they work from the same
  // bootstrap, capturer and screen module.
  const shared = { ...context, bootstrap, desktopCapturer, screen };
  return installRecording({
    ...shared,
    ...createStudioWindowFactories({
      ...shared,
      // Wrapped so that only the address is passed on, and no further argument can become an
      // option of `openExternal`.
      openSystemSettings: (url) => shell.openExternal(url),
    }),
    errorService: context.errorService.createChild("recording"),
    getAllBaseWindows: () => BaseWindow.getAllWindows(),
    protocol,
    systemPreferences,
    tabHostManager: context.crossTabHostTabManager,
  });
}
