import type { MediaAccess } from "../media_access.ts";
import { StudioWindow } from "./studio_window.ts";
import { PROMPT_TITLE_BAR_HEIGHT } from "./window_settings.ts";

/** Tells the user which of the system's permissions the studio still lacks. */
export class PermissionsPromptImpl extends StudioWindow {
  load(access: MediaAccess): Promise<void> {
    return this.loadUntilRendered({
      ...access,
      mode: "permissions-prompt",
      titleBarHeight: PROMPT_TITLE_BAR_HEIGHT,
    });
  }

  override notifyRenderComplete(): void {
    super.notifyRenderComplete();
    this.deps.window.show();
  }
}
