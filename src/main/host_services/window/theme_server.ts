/*
 * Passes a page's choice of theme and of high contrast on to the theme controller, translating the
 * schema's theme type into the controller's own on the way.
 */
import { type ThemeController, ThemeSettingsType } from "#main/tabs/appearance/theme_controller.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  type SetHighColorContrastRequest,
  type SetThemeRequest,
  type ThemeService,
  ThemeType,
} from "#schemas/host_services/desktop/theme.ts";

/**
 * The `Record` type demands an entry for each `ThemeType`, so a theme added to the schema does not
 * compile until it is mapped here.
 */
const SETTINGS_TYPES: Record<ThemeType, ThemeSettingsType> = {
  [ThemeType.SYSTEM]: ThemeSettingsType.SYSTEM,
  [ThemeType.LIGHT]: ThemeSettingsType.LIGHT,
  [ThemeType.DARK]: ThemeSettingsType.DARK,
};

export class ThemeServiceServer implements Server<typeof ThemeService> {
  constructor(
    private readonly deps: {
      themeController: Pick<ThemeController, "setHighColorContrast" | "setThemeType">;
    },
  ) {}

  setTheme({ type }: SetThemeRequest): void {
    this.deps.themeController.setThemeType(SETTINGS_TYPES[type]);
  }

  setHighColorContrast({ state }: SetHighColorContrastRequest): void {
    this.deps.themeController.setHighColorContrast(state);
  }
}
