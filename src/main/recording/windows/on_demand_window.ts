import { checkExists } from "#base/preconditions.ts";
import type { RecordingPageArgs } from "#main/foundation/local_routes/renderer_bootstrap_factory.ts";
import { type StudioDisplay, StudioWindow, type StudioWindowDeps } from "./studio_window.ts";

/** A window that stays hidden after its page has rendered, until that page asks to be shown on a display. */
export abstract class OnDemandWindow<
  Deps extends StudioWindowDeps = StudioWindowDeps,
> extends StudioWindow<Deps> {
  abstract readonly name: string;
  private firstRender: PromiseWithResolvers<void> | undefined;

  get loaded(): Promise<void> {
    return this.expectedRender.promise;
  }

  /** Ends when the page has rendered, or the window has closed. */
  async load(): Promise<void> {
    this.firstRender = Promise.withResolvers();
    await this.loadPage(this.pageArgs());
    await Promise.race([this.loaded, this.whenClosed()]);
  }

  notifyRenderComplete(): void {
    this.expectedRender.resolve();
  }

  hide(): void {
    this.deps.window.hide();
    this.deps.logInfo("Window hidden.");
  }

  protected abstract pageArgs(): RecordingPageArgs;

  /** A display may be unplugged while a page still names it. */
  protected displayOrPrimary(displayId: number): StudioDisplay {
    const { screen } = this.deps;
    return screen.getAllDisplays().find(({ id }) => id === displayId) ?? screen.getPrimaryDisplay();
  }

  private get expectedRender(): PromiseWithResolvers<void> {
    return checkExists(this.firstRender, "Expected {}.load() to have been called", this.name);
  }
}
