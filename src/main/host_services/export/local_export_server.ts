/*
 * Decides whether an export can be done on this computer, runs it, and turns the outcome into an
 * answer. A request first passes two gates, its content and the storage, and failing either gives
 * `NOT_SUPPORTED`. After that, building the job, creating the renderer and rendering share one
 * `try`, so a failure in any of them gives `ERROR`. No state is kept between requests, since each
 * export gets a renderer of its own.
 */
import type { ExportFormatSpec } from "#schemas/api/export/export_format.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import {
  type ExportCapabilities,
  type GetSupportedMediaTypesResponse,
  type LocalExport2Request,
  LocalExportErrorCode,
  LocalExportMediaType,
  type LocalExportResult,
  type LocalExportService,
} from "#schemas/host_services/export/local_export.ts";
import { RenderJob } from "#schemas/host_services/export/local_renderer.ts";
import { createLocalRenderer, type LocalRendererDeps } from "./create_local_renderer.ts";
import type { ImageFormatSpec } from "./exported_pages.ts";

/** Tells the page to have the service's own servers do the export. */
const NOT_SUPPORTED: LocalExportResult = { type: "NOT_SUPPORTED", unsupportedFeatures: [] };

/** Exports designs as images, each in a hidden window of its own. */
export class LocalExportServiceServer implements Server<typeof LocalExportService> {
  constructor(private readonly deps: LocalRendererDeps) {}

  getSupportedMediaTypes(): GetSupportedMediaTypesResponse {
    return { supportedMediaTypes: [LocalExportMediaType.JPG, LocalExportMediaType.PNG] };
  }

  getExportCapabilities(): ExportCapabilities {
    return {
      audio: true,
      hostedVideo: true,
      sceneRendering: true,
      areaExportCap: false,
      multiSceneRendering: false,
      videoAsSeparatePages: false,
    };
  }

  async localExport2(request: LocalExport2Request): Promise<LocalExportResult> {
    const { errorService, logger } = this.deps;
    const { codelets, documentContentSummary, embeds, outputSpec } = request;
    // The type guard comes last and also narrows `outputSpec` to an image format for the calls
    // below.
    if (embeds.length > 0 || codelets.length > 0 || !isImageDownload(outputSpec)) return NOT_SUPPORTED;
    // Storage that cannot be used is no `ERROR`: with this answer the export can still be done
    // elsewhere.
    if (!(await this.isStorageReady())) return NOT_SUPPORTED;

    logger.info("Start local export...");
    try {
      // Built before the renderer, so a job that cannot be written fails without a window being
      // opened.
      const job = toRenderJob(request, outputSpec);
      const renderer = createLocalRenderer(this.deps, {
        job,
        outputSpec,
        title: documentContentSummary.title,
      });
      // By the time this resolves, `render()` has closed the window and removed the single pages
      // of an archive, so the token stands for the one file left.
      const fileToken = await renderer.render();
      logger.info("Export a design successfully");
      return { type: "RESULT", fileToken, thumbnailUrl: "" };
    } catch (error) {
      // The cause goes to the log and the error service, while the page gets only a fixed code and
      // text.
      logger.error("Failed to export a design", error);
      errorService.errorException(error);
      return {
        type: "ERROR",
        code: LocalExportErrorCode.UNKNOWN_LOCAL_EXPORT_ERROR,
        message: "Failed to export a design locally",
      };
    }
  }

  /**
   * Turns a rejection into `false`, because `localExport2` calls this outside its `try`.
   */
  private async isStorageReady(): Promise<boolean> {
    try {
      await this.deps.localExportTemporaryFileStorage.whenReady();
      return true;
    } catch (error) {
      this.deps.logger.error("Terminate the export due to a storage issue", error);
      return false;
    }
  }
}

/**
 * Both parts must hold: a PNG meant for a queue is refused, and so is a PDF meant for download.
 */
function isImageDownload(spec: ExportFormatSpec): spec is ImageFormatSpec {
  return spec.destination.type === "DOWNLOAD" && (spec.type === "PNG" || spec.type === "JPG");
}

/**
 * The output size comes from the output format, not from the design's own dimensions. The embeds
 * and codelets copied here are empty lists, as `localExport2` refuses others.
 */
function toRenderJob(request: LocalExport2Request, { width, height }: ImageFormatSpec): RenderJob {
  const job = RenderJob.create({
    blueprintFiles: request.blueprintFiles,
    codelets: request.codelets,
    documentBlob: request.documentContentBlob,
    embeds: request.embeds,
    fontFallbackCssUrl: request.fontFallbackCssUrl,
    fontFallbackFamily: request.fontFallbackFamily,
    fontFiles: request.fontFiles,
    mediaMap: request.mediaMap,
    outputHeight: height,
    outputWidth: width,
    renderSpec: request.renderSpec,
    sceneFiles: request.sceneFiles,
    videoFiles: request.videoFiles,
  });
  // Some values can be read but not written. Such a job must fail here: the render page would never get it.
  RenderJob.serialize(job);
  // The job itself is returned. Its serialized form was only a trial and is dropped.
  return job;
}
