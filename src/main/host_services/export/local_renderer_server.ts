/*
 * Hands the render page's calls to the renderer of its export. The page fetches its job, then
 * reports each drawn page or a failure, and a failure on either side ends the whole export.
 */
import { checkArgument } from "#base/preconditions.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  LocalRendererService,
  RenderJob,
  RenderResult,
} from "#schemas/host_services/export/local_renderer.ts";
import type { ImageRenderer } from "./image_renderer.ts";

export class LocalRendererServiceServer implements Server<typeof LocalRendererService> {
  constructor(private readonly deps: { renderer: ImageRenderer }) {}

  /**
   * Fetching the job also counts as progress and resets the watchdog.
   */
  getRender(): RenderJob {
    return this.deps.renderer.getRenderSpec();
  }

  /** Answers only after the capture: until then the page keeps what it has drawn on screen. */
  async notifyComplete(report: RenderResult): Promise<void> {
    const { renderer } = this.deps;
    // The page gets a normal answer here, since it reported the failure itself.
    if (report.result === "FAILED") return renderer.cancelPendingRender(new Error(report.reason));
    try {
      const { dimensions, pageNumber, pageTitle } = report;
      // Inside the `try`, so that a wrong unit ends the export too.
      checkArgument(
        dimensions.units === DimensionUnit.PIXELS,
        "Dimension unit ({}) is not supported",
        DimensionUnit[dimensions.units],
      );
      await renderer.capturePage(pageNumber, pageTitle, dimensions);
    } catch (error) {
      // Both steps are needed: the first makes `render()` fail, and the rethrow tells the page
      // that its call did.
      renderer.cancelPendingRender(error);
      throw error;
    }
  }
}
