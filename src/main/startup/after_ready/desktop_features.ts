import { createLocalExportFileStorage } from "#main/foundation/temporary_file_storage.ts";
import type { WithTabs } from "./tabs.ts";

export type WithFeatures = ReturnType<typeof installDesktopFeatures>;

/** What the desktop adds around the tabs. */
export function installDesktopFeatures(context: WithTabs) {
  const localExportTemporaryFileStorage = createLocalExportFileStorage(context);

  return { ...context, localExportTemporaryFileStorage };
}
