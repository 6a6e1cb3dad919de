// Stands in for a page's boot script, so it must run before any module of the kit.
import { Direction, UiBootstrap, UiTheme } from "#schemas/bootstrap/ui_bootstrap.ts";
import { parseGalleryQuery } from "./gallery_options.ts";

const THEMES = { light: UiTheme.LIGHT, dark: UiTheme.DARK, adaptive: UiTheme.ADAPTIVE };

const { theme = "adaptive", dir = "ltr", animations, contrast, flags } = parseGalleryQuery(location.search);

const ui = UiBootstrap.create({
  enableAnimations: animations !== "off",
  direction: dir === "rtl" ? Direction.RTL : Direction.LTR,
  enableUserSelection: true,
  theme: THEMES[theme],
  enableHighColorContrast: contrast === "high",
  exposeTestIds: true,
});

document.dir = dir;
Object.assign(globalThis, {
  bootstrap: { ui: UiBootstrap.serialize(ui) },
  flags: Object.fromEntries(flags?.split(",").map((id) => [id, true]) ?? []),
});
