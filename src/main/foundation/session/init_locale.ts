import type { App } from "electron";
import type { Logger } from "#base/logger.ts";
import * as Proto from "#base/proto/proto.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { PersistedSettingsProp } from "#main/foundation/stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { loadTranslations, readBuildManifest } from "../../i18n/load_translations.ts";
import { getBaseLanguage, normalizeLocale } from "../../i18n/normalize_locale.ts";

const I18nSettings = Proto.createMessage(() => ({
  /** The locale of the user's profile, as last seen in the session's cookie. */
  profileLocale: Proto.optionalString("profileLocale", 3),
}));

class I18nSettingsProp extends PersistedSettingsProp<Proto.Infer<typeof I18nSettings>> {
  constructor(persistedSettingsStore: PersistedSettingsStore) {
    super({ ...I18nSettings, persistedSettingsStore, propKey: "i18n", defaultValue: I18nSettings.create() });
  }
}

/** Languages for which the platform has one translation per region. */
const REGIONAL_LANGUAGES = ["zh", "pt"];

/** The value for the "lang" switch, which sets the language of the platform's own dialogs and menus. */
export function getProfileLocale(persistedSettingsStore: PersistedSettingsStore): string | undefined {
  const { profileLocale } = new I18nSettingsProp(persistedSettingsStore).get();
  if (!profileLocale) return undefined;
  const language = getBaseLanguage(profileLocale);
  return REGIONAL_LANGUAGES.includes(language) ? profileLocale : language;
}

interface Deps {
  app: Pick<App, "getLocale" | "getAppPath">;
  enableDemoMode: boolean;
  defaultLocale: string;
  errorService: Pick<ErrorService, "errorException">;
  logger: Logger;
  persistedSettingsStore: PersistedSettingsStore;
}

/** Loads the texts of the user's profile locale, or else of the system's. */
export function initLocale({ app, enableDemoMode, persistedSettingsStore, ...deps }: Deps) {
  const interfaceLocale = app.getLocale();
  deps.logger.log(`Application locale '${interfaceLocale}'.`);
  const appPath = app.getAppPath();
  const manifest = readBuildManifest(appPath);
  const settings = enableDemoMode ? undefined : new I18nSettingsProp(persistedSettingsStore);
  const locale = normalizeLocale(settings?.get().profileLocale || interfaceLocale, manifest.l10n);

  return {
    loadedLocale: loadTranslations({ ...deps, appPath, locale, manifest }),
    /** Keeps the session's locale for the next start. The running process stays as it is. */
    trackLocaleChange(session: Pick<SessionController, "getLocale" | "on">): void {
      if (!settings) return;
      const keep = (profileLocale: string | undefined) =>
        reportFailure(deps.errorService, () => settings.set({ profileLocale }));
      keep(session.getLocale());
      session.on("locale-cookie-changed", keep);
    },
  };
}
