/*
 * Picks the code for a recording window by `page.mode` and hands over to it. The shared
 * `PageContext` is built first, then one of six installers is imported on demand and called with
 * it. The returned promise follows that installer, so a failed import or a failed mount rejects
 * it.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { PageSetup } from "#pages/platform/boot/render_page_root.tsx";
import type { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import type { PageContext } from "./page_context.ts";
import { createRecordingPageLogger } from "./services/page_logger.ts";

/** Every window of the studio opens the same document. Each loads only the code of its own mode. */
export const startRecordingPage: PageSetup<DesktopRecordingBootstrap> = async (
  content,
  { base, page },
  options,
) => {
  // Built ahead of the switch, so that each mode below reports through the logger made for this
  // page and not through the plain `options.errorService`.
  const context: PageContext = {
    base,
    content,
    errorService: createRecordingPageLogger(options.errorService, page),
    recordingSessionId: page.recordingSessionId,
  };

  switch (page.mode) {
    case "HARNESS":
      return (await import("./harness/install_harness_page.tsx")).installHarnessPage(context, page.bootstrap);
    case "MISSION_CONTROL":
      return (await import("./mission_control/mount_mission_control_page.tsx")).mountMissionControlPage(
        context,
        page.bootstrap,
      );
    case "OVERLAY":
      return (await import("./overlay/mount_overlay_page.tsx")).mountOverlayPage(context, page.bootstrap);
    case "DISPLAY_MEDIA_PICKER": {
      const { mountDisplayMediaPickerPage } = await import(
        "./display_media_picker/mount_display_media_picker_page.tsx"
      );
      return mountDisplayMediaPickerPage(context, page.bootstrap);
    }
    case "PERMISSIONS_PROMPT": {
      const { mountPermissionsPromptPage } = await import(
        "./permissions_prompt/mount_permissions_prompt_page.tsx"
      );
      return mountPermissionsPromptPage(context, page.bootstrap);
    }
    // Takes no bootstrap: the camera and the display arrive later, as orders on a channel.
    case "TALKING_HEAD":
      return (await import("./talking_head/mount_talking_head_page.tsx")).mountTalkingHeadPage(context);
    // The function is async, so a mode without a case rejects the promise.
    default:
      throw new UnhandledCaseError(page);
  }
};
