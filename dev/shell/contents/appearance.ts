import type { ProtocolSession } from "../chromium/connection.ts";
import { nativeTheme } from "../desktop/native_theme.ts";
import { settings } from "../settings.ts";
import type { Color } from "../windows/color.ts";

interface Look {
  size: Electron.Size;
  zoomFactor: number;
  background: Color;
}

/** The size, zoom, background and colour scheme in which the browser draws a page. */
export class Appearance {
  readonly look: Look = {
    size: { width: 0, height: 0 },
    zoomFactor: 1,
    background: { r: 255, g: 255, b: 255, a: 1 },
  };
  private session?: ProtocolSession;
  private readonly sent = new Map<string, string>();

  attach(session: ProtocolSession): void {
    this.session = session;
    this.apply();
  }

  change(change: Partial<Look>): void {
    Object.assign(this.look, change);
    this.apply();
  }

  readonly apply = (): void => {
    const { size, zoomFactor, background } = this.look;
    // Zooming in is laying out on fewer, larger pixels. At 0 the browser would choose the size itself.
    this.update("Emulation.setDeviceMetricsOverride", {
      width: Math.round(size.width / zoomFactor) || 1,
      height: Math.round(size.height / zoomFactor) || 1,
      deviceScaleFactor: zoomFactor,
      mobile: false,
    });
    this.update("Emulation.setDefaultBackgroundColorOverride", { color: background });
    const { inForcedColorsMode, shouldUseDarkColors } = nativeTheme;
    // The browser chooses its forced colours by the colour scheme.
    const isDark = inForcedColorsMode ? settings.system.contrastTheme === "dark" : shouldUseDarkColors;
    this.update("Emulation.setEmulatedMedia", {
      features: [
        { name: "prefers-color-scheme", value: isDark ? "dark" : "light" },
        { name: "forced-colors", value: inForcedColorsMode ? "active" : "none" },
      ],
    });
  };

  private readonly update: ProtocolSession["post"] = (method, params) => {
    const text = JSON.stringify(params);
    if (!this.session || this.sent.get(method) === text) return;
    this.sent.set(method, text);
    this.session.post(method, params);
  };
}
