/*
 * Serves the calls of the mission control page: sizes go to its window, recordings and closing to
 * the controller, and screen streams to a ScreenConnections of its own. That object listens for
 * displays from construction until the window emits destroy.
 */
import type { Observable } from "rxjs";
import type {
  CreateAndUploadRecordingRequest,
  ExpandMissionControlResponse,
  ResizeMissionControlRequest,
  ScreenMediaEvent,
} from "#schemas/host_services/recording/recording_controls.ts";
import type { MissionControlImpl } from "../windows/mission_control.ts";
import type { ControlsServer } from "./controls_servers.ts";
import { ScreenConnections, type ScreenConnectionsDeps } from "./screen_connections.ts";

export interface MissionControlOwner {
  closeRecordingStudio(): void;
  createAndUploadRecording(request: CreateAndUploadRecordingRequest): Promise<void>;
}

interface Collaborators extends ScreenConnectionsDeps {
  controller: MissionControlOwner;
  missionControl: MissionControlImpl;
}

export class MissionControlRecordingControlsServiceServer implements ControlsServer {
  private readonly screenConnections: ScreenConnections;

  constructor(private readonly deps: Collaborators) {
    this.screenConnections = new ScreenConnections(deps);
    // followDisplays runs at once and starts listening; what waits for destroy is the disposer it
    // returns. Without that, the screen would keep calling listeners for a window that is gone.
    deps.missionControl.once("destroy", this.screenConnections.followDisplays());
  }

  closeRecordingStudio(): void {
    this.deps.controller.closeRecordingStudio();
  }

  /**
   * The request is not read; the channel is made from the inbound stream alone.
   */
  connectScreen(_request: unknown, inbound: Observable<unknown>): Observable<ScreenMediaEvent> {
    return this.screenConnections.connect(inbound);
  }

  createAndUploadRecording(request: CreateAndUploadRecordingRequest): Promise<void> {
    return this.deps.controller.createAndUploadRecording(request);
  }

  expandMissionControlForOverlays(): ExpandMissionControlResponse {
    this.deps.logInfo("Expand for overlays — {}");
    return this.deps.missionControl.expandForOverlays();
  }

  resizeMissionControl(request: ResizeMissionControlRequest): void {
    this.deps.missionControl.resize(request);
    // Logged after the resize, so a resize that throws leaves no line.
    this.deps.logInfo(`Resize — ${JSON.stringify(request)}`);
  }

  restoreMissionControlSize(): void {
    this.deps.missionControl.restoreSize();
    this.deps.logInfo("Restore size — {}");
  }
}
