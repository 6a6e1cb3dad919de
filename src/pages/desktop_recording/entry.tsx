/*
 * Starts the recording page: its bootstraps are read with the recording schema and passed to
 * `startRecordingPage`.
 */
import { loadPageBootstraps } from "#pages/platform/boot/load_page_bootstraps.ts";
import { renderPageRoot } from "#pages/platform/boot/render_page_root.tsx";
import { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { startRecordingPage } from "./start_recording_page.ts";

void renderPageRoot(() => loadPageBootstraps(DesktopRecordingBootstrap.deserialize), startRecordingPage, {
  appName: "desktop_recording",
});
