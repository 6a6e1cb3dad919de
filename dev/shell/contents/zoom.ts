/*
 * Keeps a page's zoom factor in step with its site. Factors lie in the session under the site's
 * name, and setting one makes every living zoom look up its own again, as does a committed
 * navigation. An isolated zoom takes no part and changes only its own page.
 */
import { checkArgument } from "#base/preconditions.ts";
import { reportChange } from "../control/channel.ts";
import type { Navigation } from "./navigation.ts";
import type { Page } from "./page.ts";

const MIN_FACTOR = 0.25;
const MAX_FACTOR = 5;

const livingZooms = new Set<Zoom>();

/** A page's zoom. Unless it is isolated, it belongs to the site that the page shows, within the page's session. */
export class Zoom {
  private readonly defaultFactor: number;
  private readonly isIsolated: boolean;

  constructor(
    private readonly page: Page,
    private readonly navigation: Pick<Navigation, "url">,
    { zoomFactor = 1, zoomMode = "default" }: Electron.WebPreferences,
  ) {
    checkArgument(["default", "isolated"].includes(zoomMode), "The stand-in has no zoom mode {}.", zoomMode);
    this.defaultFactor = zoomFactor;
    this.isIsolated = zoomMode === "isolated";
    this.show(zoomFactor);
    livingZooms.add(this);
    page.on("committed", () => this.followSite());
    page.once("closed", () => livingZooms.delete(this));
  }

  get factor(): number {
    return this.page.appearance.look.zoomFactor;
  }

  /**
   * Zero, negative numbers and NaN fail the check. The rest is clamped: 0.1 becomes 0.25, and 8
   * becomes 5.
   */
  setFactor(requested: number): void {
    checkArgument(requested > 0, "'zoomFactor' must be a double greater than 0.0");
    const factor = Math.min(Math.max(requested, MIN_FACTOR), MAX_FACTOR);
    if (this.isIsolated) {
      this.show(factor);
      return;
    }
    this.page.session.zoomFactors.set(this.site, factor);
    for (const zoom of livingZooms) zoom.followSite();
  }

  /** Chromium goes by the host name, and by the whole address where there is none. */
  private get site(): string {
    const { url } = this.navigation;
    return URL.parse(url)?.hostname || url;
  }

  private followSite(): void {
    // A site with no entry gets this page's own default, which can differ between pages.
    if (!this.isIsolated) this.show(this.page.session.zoomFactors.get(this.site) ?? this.defaultFactor);
  }

  private show(zoomFactor: number): void {
    this.page.appearance.change({ zoomFactor });
    reportChange();
  }
}
