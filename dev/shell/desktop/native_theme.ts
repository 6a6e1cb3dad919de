/*
 * Holds the theme that the application has chosen and works out from it and the system settings
 * whether colours are dark. A change of the source is announced at once to the shell's own pages
 * and to the state report, and in a later turn to the application as "updated".
 */
import { EventEmitter } from "node:events";
import { reportChange } from "../control/channel.ts";
import { fire } from "../emitter.ts";
import { isMac, settings } from "../settings.ts";

type ThemeSource = Electron.NativeTheme["themeSource"];

class NativeTheme
  extends EventEmitter
  implements Pick<Electron.NativeTheme, "themeSource" | "shouldUseDarkColors" | "inForcedColorsMode">
{
  #source: ThemeSource = "system";

  get themeSource(): ThemeSource {
    return this.#source;
  }

  set themeSource(source: ThemeSource) {
    // Setting the same source again announces nothing.
    if (source === this.#source) return;
    this.#source = source;
    announceTheme();
  }

  get shouldUseDarkColors(): boolean {
    return this.#source === "system" ? settings.system.darkMode : this.#source === "dark";
  }

  get inForcedColorsMode(): boolean {
    return !isMac && settings.system.contrastTheme !== "none";
  }
}

export const nativeTheme = new NativeTheme();

/** Heard by the shell's own pages, apart from the application's listeners. */
export const themeChanges = new EventEmitter<{ change: [] }>();

export function announceTheme(): void {
  themeChanges.emit("change");
  reportChange();
  // Deferred, so that the code that set the theme finishes before the application's listeners run.
  setImmediate(() => fire(nativeTheme, "updated"));
}
