/*
 * Answers what the remotely adjustable settings are, from a persisted record backed by built-in
 * defaults. The controller writes the record through `store`, whose change listener becomes the
 * `updated` event. Getters read the store on each call, so a refresh counts from the next call on.
 * Most sections are taken whole or not at all, while recording and route settings are merged with
 * their defaults field by field. The only state kept outside the store is the last favicon pattern
 * that did not compile.
 */
import { EventEmitterBase } from "#base/event_emitter.ts";
import {
  type AppMemorySettings,
  type AppStoreReviewSettings,
  type DeeplinkSettings,
  DesktopConfiguration,
  type ErrorSettings,
  type LocalExportSettings,
  type RecordingSettings,
  type RemoteThemeSettings,
  type RouteSettings,
  type TabMemoryReporterSettings,
  type TelemetrySettings,
} from "#schemas/api/desktop/desktop_configuration.ts";
import type { Server } from "../bootstrap/build_target.ts";
import { PersistedSettingsProp } from "../stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "../stores/persisted_settings_store.ts";
import {
  DEFAULT_APP_MEMORY,
  DEFAULT_APP_STORE_REVIEW,
  DEFAULT_ERROR,
  DEFAULT_FAVICON_REGEX,
  DEFAULT_LOCAL_EXPORT,
  defaultRecordingSettings,
  defaultRouteSettings,
} from "./default_settings.ts";

/** The settings that the server can change without a new build, answered from the copy of the last refresh. */
export class DynamicConfig extends EventEmitterBase<{ updated: []; "invalid-setting": [error: unknown] }> {
  /**
   * Open to the outside because the controller reads the timestamp from it and writes each refresh
   * to it.
   */
  readonly store: PersistedSettingsProp<DesktopConfiguration>;
  private readonly server: Server;
  /**
   * Only the latest bad pattern is remembered. A different one from a later refresh is tried, and
   * announced if it fails too.
   */
  private invalidFaviconRegex: string | undefined;

  constructor({ server, store }: { server: Server; store: PersistedSettingsProp<DesktopConfiguration> }) {
    super();
    this.server = server;
    this.store = store;
    store.setOnChangeListener(() => this.emit("updated"));
  }

  getAppMemorySettings(): AppMemorySettings {
    // `??` swaps the section as a whole: a kept section that lacks a field is returned as it is,
    // without that field's default.
    return this.store.get().appMemory ?? DEFAULT_APP_MEMORY;
  }

  getAppStoreReviewSettings(): AppStoreReviewSettings {
    return this.store.get().appStoreReview ?? DEFAULT_APP_STORE_REVIEW;
  }

  getDeeplinks(): DeeplinkSettings | undefined {
    // There is no default for this section, so callers must cope with `undefined`.
    return this.store.get().deeplink;
  }

  getErrorSettings(): ErrorSettings {
    return this.store.get().error ?? DEFAULT_ERROR;
  }

  /** It compiles: the default stands in for one that does not, which is announced once. */
  getFaviconRegex(): string {
    const { faviconRegex } = this.store.get();
    if (faviconRegex === undefined || faviconRegex === this.invalidFaviconRegex) return DEFAULT_FAVICON_REGEX;
    try {
      new RegExp(faviconRegex);
      return faviconRegex;
    } catch (error) {
      // Remembered before the event goes out, so a listener that calls this getter again gets the
      // default instead of setting off the event once more.
      this.invalidFaviconRegex = faviconRegex;
      this.emit("invalid-setting", error);
      return DEFAULT_FAVICON_REGEX;
    }
  }

  getLocalExportSettings(): LocalExportSettings {
    return this.store.get().localExport ?? DEFAULT_LOCAL_EXPORT;
  }

  /** Each field falls back on its own. */
  getRecordingSettings(): Required<RecordingSettings> {
    // A key present with the value `undefined` would overwrite its default in the spread. With `{
    // maxRecordingTimeInSeconds: 600, categoryId: undefined }` the result has 600 and still the
    // default category.
    const sent = Object.entries(this.store.get().recording ?? {}).filter(([, value]) => value !== undefined);
    return { ...defaultRecordingSettings(this.server), ...Object.fromEntries(sent) };
  }

  /** Each list falls back on its own. */
  getRouteSettings(): RouteSettings {
    // An empty list counts as not sent, so the server can replace the matchers of a kind but
    // cannot remove them all.
    const sent = Object.entries(this.store.get().route ?? {}).filter(([, matchers]) => matchers.length > 0);
    return { ...defaultRouteSettings(this.server), ...Object.fromEntries(sent) };
  }

  getTabMemoryReporterSettings(): TabMemoryReporterSettings | undefined {
    return this.store.get().tabMemoryReporterSettings;
  }

  getTelemetrySettings(): TelemetrySettings | undefined {
    return this.store.get().telemetry;
  }

  getThemeSettings(): RemoteThemeSettings | undefined {
    return this.store.get().theme;
  }
}

export function createDynamicConfig(deps: {
  persistedSettingsStore: PersistedSettingsStore;
  server: Server;
}): DynamicConfig {
  // `propKey` names the record in the persisted settings; under another name, the copy kept by
  // earlier runs would no longer be found.
  const store = new PersistedSettingsProp({
    ...DesktopConfiguration,
    persistedSettingsStore: deps.persistedSettingsStore,
    propKey: "dynamicConfig",
    defaultValue: DesktopConfiguration.create(),
  });
  return new DynamicConfig({ server: deps.server, store });
}
