/*
 * Lets a page read and change whether inactive tabs are discarded. Both methods go through one
 * property over the persisted settings, so a read reflects what that property holds at that
 * moment.
 */
import type { Logger } from "#base/logger.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import { createTabHostSettingsProp } from "#main/foundation/stores/tab_host_settings.ts";
import type { AppSettingsService } from "#schemas/host_services/app/app_settings.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

/** Every window follows the stored setting, so a change counts at once. */
export function createAppSettingsServer({
  logger,
  persistedSettingsStore,
}: {
  logger: Pick<Logger, "info">;
  persistedSettingsStore: PersistedSettingsStore;
}): Server<typeof AppSettingsService> {
  const settings = createTabHostSettingsProp(persistedSettingsStore);
  return {
    getDiscardInactiveViews() {
      logger.info("[AppSettingsServiceServer] Returning Proactive Tab Discarding settings.");
      // The store keeps the negative and the service speaks in the positive, so both methods
      // negate: `discardInactiveViews: false` is stored as `disableProactiveTabDiscarding: true`
      // and is read back as false.
      return { discardInactiveViews: !settings.get().disableProactiveTabDiscarding };
    },
    setDiscardInactiveViews({ discardInactiveViews }) {
      settings.set({ disableProactiveTabDiscarding: !discardInactiveViews });
      logger.info(
        `[AppSettingsServiceServer] Proactive Tab Discarding was ${discardInactiveViews ? "Enabled" : "Disabled"}`,
      );
    },
  };
}
