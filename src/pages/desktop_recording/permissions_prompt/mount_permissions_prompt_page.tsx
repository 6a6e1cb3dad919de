/*
 * Mounts the permissions prompt. The host is installed first, because the analytics and the
 * recording controls are both taken from it; the presenter is built on these, and the content is
 * set once the presenter exists.
 */
import type { PermissionsPromptBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import type { PageContext } from "../page_context.ts";
import { installRecordingHost } from "../services/install_recording_host.ts";
import { installStudioAnalytics } from "../services/install_studio_analytics.ts";
import { requirePermissionsPromptRecordingControls } from "../services/recording_controls.ts";
import { StudioRoot } from "../studio_root.tsx";
import { PermissionsPromptContent } from "./permissions_prompt_content.tsx";
import { PermissionsPromptPresenter } from "./permissions_prompt_presenter.ts";

export async function mountPermissionsPromptPage(
  context: PageContext,
  bootstrap: PermissionsPromptBootstrap,
): Promise<void> {
  const host = await installRecordingHost(context);
  const presenter = new PermissionsPromptPresenter({
    analyticsClient: installStudioAnalytics(context, host),
    recordingControls: requirePermissionsPromptRecordingControls(host.recordingControls),
    recordingSessionId: context.recordingSessionId,
  });

  context.content.set(() => (
    <StudioRoot>
      <PermissionsPromptContent bootstrap={bootstrap} presenter={presenter} />
    </StudioRoot>
  ));
  // Left to a later task, so that the host is not told of a complete render while `content.set` is
  // still under way. The mounting does not wait for this message.
  setTimeout(() => void host.appHost.broadcastRenderComplete());
}
