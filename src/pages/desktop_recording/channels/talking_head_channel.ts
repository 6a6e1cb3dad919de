import { UnhandledCaseError } from "#base/preconditions.ts";
import type { TalkingHeadChannelMessage } from "./messages.ts";
import { openPageStartedChannel, openTalkingHeadChannel } from "./studio_channels.ts";

/** The talking head's end of the channel from mission control. Once it has said that it is there, it only listens. */
export class TalkingHeadChannel {
  onCameraChange?: (change: { cameraId: string; displayId: number }) => void;
  onCameraOff?: () => void;

  constructor() {
    openTalkingHeadChannel((message) => this.receive(message));
    openPageStartedChannel()({ type: "TALKING_HEAD" });
  }

  private receive(message: TalkingHeadChannelMessage): void {
    switch (message.type) {
      case "CAMERA_CHANGE":
        this.onCameraChange?.({ cameraId: message.cameraId, displayId: message.displayId });
        break;
      case "CAMERA_OFF":
        this.onCameraOff?.();
        break;
      default:
        throw new UnhandledCaseError(message);
    }
  }
}
