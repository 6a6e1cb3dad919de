/*
 * Wires up one image export: a store for its pages, a surface to draw on, the renderer that drives
 * both, and an RPC registry on the surface's message bus. Nothing is loaded here. The caller
 * starts the export with `render()` on the result, and by then both services are registered. The
 * same renderer stands behind both of them, so whatever the page calls acts on this one export.
 */
import { buildSettings } from "#base/build_settings.ts";
import { uuidV4 } from "#base/ids.ts";
import type { Logger } from "#base/logger.ts";
import { createHostRpc } from "#main/bridge/host_rpc.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { TemporaryFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { UntitledDesignMessages } from "#main/i18n/messages/files.ts";
import type { RenderJob } from "#schemas/host_services/export/local_renderer.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";
import { AppViewAppHostServiceServer } from "../app_host/app_view_app_host_server.ts";
import { ExportedPages, type ImageFormatSpec } from "./exported_pages.ts";
import { ImageRenderer, type RenderSurface } from "./image_renderer.ts";
import { LocalRendererServiceServer } from "./local_renderer_server.ts";
import { createXmpPacket } from "./xmp/xmp_packet.ts";

export interface LocalRendererDeps {
  appBootstrap: Pick<AppBootstrap, "localExport">;
  createRenderWindow(): RenderSurface & { messageBus: MessageBus };
  dynamicConfig: Pick<DynamicConfig, "getLocalExportSettings">;
  errorService: ErrorService;
  flags: Pick<Flags, "get">;
  localExportTemporaryFileStorage: TemporaryFileStorage;
  logger: Logger;
  quitAndRelaunch(): void;
  remoteRoutes: { baseUrl: string };
}

/** Opens the window for one export, and offers its page the two services that it needs. */
export function createLocalRenderer(
  deps: LocalRendererDeps,
  { job, outputSpec, title }: { job: RenderJob; outputSpec: ImageFormatSpec; title: string | undefined },
): ImageRenderer {
  const { errorService, flags, logger } = deps;
  // The flag is read once for each export, so either all of its pages get metadata or none does. A
  // title that is missing, empty or only spaces gives way to the untitled name, which is why this
  // is `||` and not `??`.
  const pages = new ExportedPages({
    createXmpPacket: flags.get("ENABLE_METADATA_IN_LOCALLY_EXPORTED_IMAGES") ? xmpPacketsOf(deps) : undefined,
    designName: title?.trim() || UntitledDesignMessages.untitledDesign(),
    fileStorage: deps.localExportTemporaryFileStorage,
    outputSpec,
  });
  // The renderer takes this surface over: `render()` destroys it at its end, whether the export
  // succeeds or fails.
  const surface = deps.createRenderWindow();
  const renderer = new ImageRenderer({
    baseUrl: deps.remoteRoutes.baseUrl,
    errorService,
    job,
    logger,
    pages,
    surface,
  });

  const { rpcServiceRegistry } = createHostRpc({ errorService, messageBus: surface.messageBus });
  registerHostServices(rpcServiceRegistry, {
    appHost: new AppViewAppHostServiceServer({
      ...deps,
      appView: renderer,
      logInfo: (text) => logger.info(`[AppViewAppHostServiceServer]: ${text}`),
    }),
    localRenderer: new LocalRendererServiceServer({ renderer }),
  });
  return renderer;
}

/**
 * The parameters are gathered once for an export, but the function it returns runs for each page,
 * so every page gets a creation time and an id of its own.
 */
function xmpPacketsOf({ appBootstrap, dynamicConfig }: LocalRendererDeps) {
  // Later entries win: the dynamic settings replace bootstrap fields of the same name, and the
  // namespace of the build replaces both.
  const xmpParams = {
    ...appBootstrap.localExport.imageXmpMetadata,
    ...dynamicConfig.getLocalExportSettings().imageXmpMetadata,
    attributionNamespace: buildSettings.attributionNamespace,
  };
  return (title: string) =>
    createXmpPacket({ ...xmpParams, createdAt: new Date(), externalId: uuidV4(), title });
}
