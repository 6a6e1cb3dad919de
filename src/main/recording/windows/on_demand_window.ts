import { type StudioDisplay, StudioWindow, type StudioWindowDeps } from "./studio_window.ts";

/** A window that stays hidden after its page has rendered, until that page asks to be shown on a display. */
export abstract class OnDemandWindow<
  Deps extends StudioWindowDeps = StudioWindowDeps,
> extends StudioWindow<Deps> {
  abstract readonly name: string;

  abstract load(): Promise<void>;

  hide(): void {
    this.deps.window.hide();
    this.deps.logInfo("Window hidden.");
  }

  /** A display may be unplugged while a page still names it. */
  protected displayOrPrimary(displayId: number): StudioDisplay {
    const { screen } = this.deps;
    return screen.getAllDisplays().find(({ id }) => id === displayId) ?? screen.getPrimaryDisplay();
  }
}
