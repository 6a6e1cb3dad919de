import { createLocalExportFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { createLocalFileSavingHelper } from "#main/host_services/files/local_file_saving_helper.ts";
import { findWindowOf } from "#main/tabs/window/find_window.ts";
import type { WithTabs } from "./tabs.ts";

export type WithFeatures = ReturnType<typeof installDesktopFeatures>;

/** What the desktop adds around the tabs. */
export function installDesktopFeatures(context: WithTabs) {
  const localExportTemporaryFileStorage = createLocalExportFileStorage(context);
  const localFileSavingHelper = createLocalFileSavingHelper({
    ...context,
    findWindowOf,
    localExportTemporaryFileStorage,
  });

  return { ...context, localExportTemporaryFileStorage, localFileSavingHelper };
}
