import { withTimeout } from "#base/async/timers.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { OwningTab } from "../tab_view_host.ts";
import type { TabPage } from "./tab_page.ts";

/** The tab bar would rather show its hover card without a picture than wait. */
const CAPTURE_TIMEOUT_MS = 120;

/** The compositor has no frame of the page at hand, as of a tab that was long hidden. That is common and harmless. */
const FRAME_MISSING_MESSAGES = ["UnknownVizError", "Current display surface not available for capture"];

class ThumbnailCaptureTimeoutError extends Error {
  override readonly name = "ThumbnailCaptureTimeoutError";
}

export class TabThumbnail {
  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      tab: OwningTab;
      tracer: Tracer;
    },
  ) {}

  /** A picture of the page as a data URL, or the empty text when there is none to be had. */
  async render(renderedPage: TabPage | undefined, requestedWidth: string | null): Promise<string> {
    const attributes = new Map([["isContentRendered", renderedPage !== undefined]]);
    const span = this.deps.tracer.startRootSpan("tab_view.on_thumbnail_request", attributes);
    try {
      const width = Number.parseInt(requestedWidth ?? "", 10);
      const dataUrl = renderedPage && width > 0 ? await this.capture(renderedPage, width, span) : "";
      span.end();
      return dataUrl;
    } catch (error) {
      this.report(error);
      span.end(SpanStatus.ERROR);
      return "";
    }
  }

  private async capture(page: TabPage, width: number, span: Span): Promise<string> {
    const { tab, tracer } = this.deps;
    const captured = tab.host.window.captureWebContentsViewPage({
      webContentsView: page.view,
      parentSpan: span,
    });
    const image = await withTimeout(captured, CAPTURE_TIMEOUT_MS, () => {
      throw new ThumbnailCaptureTimeoutError();
    });
    if (image.isEmpty()) {
      span.addEvent("image_is_empty");
      return "";
    }
    return tracer.runSync("native_image.resize", span, () => image.resize({ width }).toDataURL());
  }

  private report(error: unknown): void {
    if (error instanceof ThumbnailCaptureTimeoutError) return;
    const { errorService, tab } = this.deps;
    const isFrameMissing = error instanceof Error && FRAME_MISSING_MESSAGES.includes(error.message);
    errorService.errorException(error, {
      sampleRate: isFrameMissing ? 0.05 : undefined,
      tags: new Map([["isTabViewFocused", tab.host.isTabViewFocused(tab) ? "yes" : "no"]]),
    });
  }
}
