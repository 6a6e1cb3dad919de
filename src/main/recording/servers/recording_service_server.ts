/*
 * Forwards a tab page's calls to the recording controller, which does the work.
 */
import type { Server } from "#schemas/host_services/declaration.ts";
import type { IsSupportedResponse, RecordingService } from "#schemas/host_services/recording/recording.ts";
import type { RecordingController } from "../recording_controller.ts";

/** What the service's pages in the tabs can do with the studio. */
export class RecordingServiceServer implements Server<typeof RecordingService> {
  constructor(
    private readonly deps: {
      /**
       * Just these three methods are asked for, so the server can reach no more of the controller.
       */
      controller: Pick<RecordingController, "closeRecordingStudio" | "isSupported" | "openRecordingStudio">;
    },
  ) {}

  isSupported(): IsSupportedResponse {
    // The controller's bare state is wrapped, as the response is an object.
    return { state: this.deps.controller.isSupported() };
  }

  openRecordingStudio(): Promise<void> {
    return this.deps.controller.openRecordingStudio();
  }

  closeRecordingStudio(): void {
    this.deps.controller.closeRecordingStudio();
  }
}
