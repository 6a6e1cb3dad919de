/*
 * Brings up the picker page. It connects to the host first, because the presenter cannot be built
 * without the recording controls, then fills the store from the bootstrap and draws the content.
 */
import type { DisplayMediaPickerBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import type { PageContext } from "../page_context.ts";
import { installRecordingHost } from "../services/install_recording_host.ts";
import { requireDisplayMediaPickerRecordingControls } from "../services/recording_controls.ts";
import { DisplayMediaPickerContent } from "./display_media_picker_content.tsx";
import { DisplayMediaPickerPresenter } from "./display_media_picker_presenter.ts";
import { DisplayMediaPickerStore } from "./display_media_picker_store.ts";

export async function mountDisplayMediaPickerPage(
  context: PageContext,
  bootstrap: DisplayMediaPickerBootstrap,
): Promise<void> {
  // With a fake host, this keeps the page from using the harness's server even when it runs in a
  // frame.
  const host = await installRecordingHost(context, { ignoreHarness: true });
  const store = new DisplayMediaPickerStore(bootstrap);
  const presenter = new DisplayMediaPickerPresenter({
    errorService: context.errorService,
    recordingControls: requireDisplayMediaPickerRecordingControls(host.recordingControls),
    store,
  });

  context.content.set(() => (
    <ThemeRoot appearance="classicAdaptive">
      <DisplayMediaPickerContent presenter={presenter} store={store} />
    </ThemeRoot>
  ));
  // Put off to a later task, so the content just set can render before the host is told that it
  // has.
  setTimeout(() => void host.appHost.broadcastRenderComplete());
}
