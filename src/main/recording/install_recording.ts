/*
 * Builds the parts of screen recording and connects them to the application. The controller and
 * the endpoint get the same upload token, upload address and file storage, so what one page
 * uploads can be looked up by the other side. After that, display-capture requests go to the
 * controller, requests on the custom scheme go to the endpoint, and changes of flags or user make
 * the controller reconsider its offer.
 */
import type { App, Protocol } from "electron";
import { uuidV4 } from "#base/ids.ts";
import type { Logger } from "#base/logger.ts";
import type { RecordingBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import type { Flags } from "#main/foundation/flags/flags.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { SessionController } from "#main/foundation/session/session_controller.ts";
import { createRecordingFileStorage } from "#main/foundation/temporary_file_storage.ts";
import type { AppSecurityController } from "#main/shell/security/app_security_controller.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { RecordingEndpoint } from "./endpoint/recording_endpoint.ts";
import { RecordingController, type RecordingControllerDeps } from "./recording_controller.ts";

/**
 * The members that installRecording makes itself. Omit takes them out of what a caller has to
 * supply.
 */
type MadeHere =
  "logInfo" | "recordingApiAuthToken" | "recordingSettings" | "saveRecordingUrl" | "temporaryFileStorage";

interface Collaborators extends Omit<RecordingControllerDeps, MadeHere> {
  app: RecordingControllerDeps["app"] & Pick<App, "getPath">;
  appSecurityController: Pick<AppSecurityController, "setDisplayMediaRequestHandler">;
  bootstrap: RecordingBootstrap;
  dynamicConfig: Pick<DynamicConfig, "getRecordingSettings">;
  errorService: ErrorService;
  flags: Flags;
  logger: Pick<Logger, "info">;
  protocol: Pick<Protocol, "handle">;
  remoteRoutes: RemoteRoutes;
  sessionController: SessionController;
}

/** Sets up screen recording for the rest of the run. */
export function installRecording(deps: Collaborators): RecordingController {
  const { appSecurityController, bootstrap, dynamicConfig, flags, logger, protocol, sessionController } =
    deps;
  logger.info("[Recording]: Installing.");

  // Used both in the upload address and for registering the handler. If the two differed, uploads
  // would not reach the endpoint.
  const { scheme } = bootstrap.customProtocol;
  const recordingSettings = dynamicConfig.getRecordingSettings();
  // Made once and spread into both constructors. With a token for each, every upload would get a
  // 401; with a storage for each, the controller might not find what the endpoint stored. The
  // caller's deps are spread first, so the members made here win.
  const shared = {
    ...deps,
    logInfo: (message: string) => logger.info(`[RecordingControllerImpl]: ${message}`),
    recordingApiAuthToken: uuidV4(),
    recordingSettings,
    saveRecordingUrl: `${scheme}://app/recording`,
    temporaryFileStorage: createRecordingFileStorage({
      ...deps,
      retentionPolicy: {
        type: "persistent",
        maxFiles: recordingSettings.recordingFileRetentionCount,
        maxAgeDays: recordingSettings.recordingFileRetentionDays,
      },
    }),
  };
  const controller = new RecordingController(shared);
  appSecurityController.setDisplayMediaRequestHandler((callback) =>
    controller.handleDisplayMediaRequest(callback),
  );

  // The controller itself is passed, not its present session id, so the endpoint sees the id of
  // whichever studio is open when it answers.
  const endpoint = new RecordingEndpoint({ ...shared, studio: controller });
  logger.info(`[Recording]: registering protocol handler. ${scheme}`);
  protocol.handle(scheme, (request) => endpoint.handleRecordingRequest(request));

  // This and the next event can each change an answer of isSupported. The controller's constructor
  // has already made the first offer, so only later changes need a listener.
  flags.on("experiments-changed", () => controller.resetEntrypoint());
  sessionController.on("active-user-cookie-changed", () => controller.resetEntrypoint());

  logger.info("[Recording]: RecordingController installed.");
  return controller;
}
