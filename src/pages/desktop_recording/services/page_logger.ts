/*
 * Prepares the page's error reporting and returns the logger the page should use. User, brand and
 * session id are set on the root client, which also receives MobX reaction errors.
 */
import { onReactionError } from "mobx";
import { configureErrorService } from "#pages/platform/errors/configure_error_service.ts";
import type { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** Tells the root client whose recording this is, and answers a child named like "mission_control". */
export function createRecordingPageLogger(
  rootErrorService: ErrorService,
  { mode, recordingSessionId, session }: DesktopRecordingBootstrap,
): ErrorService {
  configureErrorService(
    session && { user: { id: session.userId, locale: session.locale }, brand: { id: session.brandId } },
    rootErrorService,
  );
  // MobX catches what a reaction throws, so no caller would see it. The handler is global: a
  // second call would report each such error twice.
  onReactionError((error) =>
    rootErrorService.error(error, {
      errorMessagePrefix: "Reaction errored: ",
      tags: new Map([["handler", "onReactionError"]]),
    }),
  );
  rootErrorService.setTag("recordingSessionId", recordingSessionId);
  return rootErrorService.createChild(mode.toLowerCase());
}
