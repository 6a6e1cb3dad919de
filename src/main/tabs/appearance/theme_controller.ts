import type { NativeTheme, SystemPreferences } from "electron";
import { EventEmitterBase } from "#base/event_emitter.ts";
import * as Proto from "#base/proto/proto.ts";
import { PersistedSettingsProp } from "#main/foundation/stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

export enum ThemeSettingsType {
  SYSTEM = 1,
  LIGHT,
  DARK,
}
const ThemeSettingsTypeUtil = Proto.createEnumUtil(ThemeSettingsType, { jsonNames: true });

const ThemeSettings = Proto.createMessage(() => ({
  type: Proto.optionalStringEnum("type", 1, ThemeSettingsTypeUtil),
  isHighColorContrast: Proto.optionalBoolean("isHighColorContrast", 2),
}));
type ThemeSettings = Proto.Infer<typeof ThemeSettings>;

const THEME_SOURCES = {
  [ThemeSettingsType.SYSTEM]: "system",
  [ThemeSettingsType.LIGHT]: "light",
  [ThemeSettingsType.DARK]: "dark",
} as const;

const DARK = "#0d1216";
const WHITE = "#ffffff";
const TRANSPARENT = "#00000000";

export interface PlatformTheme
  extends Pick<NativeTheme, "inForcedColorsMode" | "shouldUseDarkColors" | "themeSource"> {
  on(event: "updated", listener: () => void): unknown;
}

/** The look that the user chose. "updated" carries the high-contrast state only when that is what was set. */
export class ThemeController extends EventEmitterBase<{ updated: [isHighColorContrast?: boolean] }> {
  /** Every tab asks for it at every refresh of the tab bar, which is too often to read the settings file. */
  highColorContrast = false;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      nativeTheme: PlatformTheme;
      store: PersistedSettingsProp<ThemeSettings>;
      systemPreferences: Pick<SystemPreferences, "getColor">;
    },
  ) {
    super();
  }

  init(): this {
    const { errorService, nativeTheme, store } = this.deps;
    nativeTheme.on("updated", () => this.emit("updated"));
    const { type, isHighColorContrast } = store.get();
    try {
      if (type !== undefined) this.setThemeType(type);
      if (isHighColorContrast !== undefined) this.setHighColorContrast(isHighColorContrast);
    } catch (error) {
      errorService.errorException(error);
    }
    return this;
  }

  setThemeType(type: ThemeSettingsType): void {
    this.deps.nativeTheme.themeSource = THEME_SOURCES[type];
    this.deps.store.set({ type });
  }

  setHighColorContrast(isHighColorContrast: boolean): void {
    this.highColorContrast = isHighColorContrast;
    // Before the write, which may fail: what is shown must agree with what we answer.
    this.emit("updated", isHighColorContrast);
    this.deps.store.set({ isHighColorContrast });
  }

  get isDarkMode(): boolean {
    const { themeSource, shouldUseDarkColors } = this.deps.nativeTheme;
    return themeSource === "system" ? shouldUseDarkColors : themeSource === "dark";
  }

  /** It is dark but for two cases: our own high contrast in the light theme, and Windows' contrast themes. */
  get mayTabBarBeLight(): boolean {
    return this.deps.nativeTheme.inForcedColorsMode || (this.highColorContrast && !this.isDarkMode);
  }

  get tabBarBackgroundColor(): string {
    return this.deps.nativeTheme.shouldUseDarkColors ? DARK : WHITE;
  }

  get tabViewBackgroundColor(): string {
    return this.tabBarBackgroundColor;
  }

  /** The colours of the window buttons that Windows draws over the tab bar. */
  get titleBarOverlay(): { color: string; symbolColor: string } {
    return { color: TRANSPARENT, symbolColor: this.symbolColor };
  }

  private get symbolColor(): string {
    const { nativeTheme, systemPreferences } = this.deps;
    // Under one of Windows' contrast themes the tab bar has that theme's colours, whatever ours is.
    if (nativeTheme.inForcedColorsMode) return systemPreferences.getColor("window-text");
    return this.mayTabBarBeLight ? DARK : WHITE;
  }
}

export function installTheme(deps: {
  errorService: Pick<ErrorService, "errorException">;
  nativeTheme: PlatformTheme;
  persistedSettingsStore: PersistedSettingsStore;
  systemPreferences: Pick<SystemPreferences, "getColor">;
}): ThemeController {
  const store = new PersistedSettingsProp({
    ...ThemeSettings,
    persistedSettingsStore: deps.persistedSettingsStore,
    propKey: "theme",
    defaultValue: ThemeSettings.create(),
  });
  return new ThemeController({ ...deps, store }).init();
}
