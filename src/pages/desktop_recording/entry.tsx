import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { ThemeRoot } from "#ui/base/root_container/theme_root.tsx";

void renderPageRoot(
  () => loadPageBootstraps(DesktopRecordingBootstrap.deserialize),
  (content) => content.set(() => <ThemeRoot appearance="classicAdaptive" />),
  { appName: "desktop_recording" },
);
