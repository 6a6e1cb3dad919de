/*
 * Turns the screen's display events into messages for connected pages. Pages join through connect,
 * and followDisplays has to be called before anything is broadcast. A removal is sent at once, but
 * an addition first looks up the capture source of the new display, so it goes out later or, when
 * none is found, not at all.
 */
import type { Observable } from "rxjs";
import type { Disposer } from "#base/disposables.ts";
import { BroadcastChannels } from "#main/bridge/broadcast_channels.ts";
import type { ScreenMediaEvent } from "#schemas/host_services/recording/recording_controls.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type CaptureSourceDeps, getSources, type SourceLister } from "../capture_sources.ts";

type DisplayListener = (event: unknown, display: { id: number }) => void;

export interface DisplayEvents {
  on(event: "display-added", listener: DisplayListener): unknown;
  on(event: "display-removed", listener: DisplayListener): unknown;
  off(event: "display-added", listener: DisplayListener): unknown;
  off(event: "display-removed", listener: DisplayListener): unknown;
}

export interface ScreenConnectionsDeps {
  desktopCapturer: SourceLister;
  errorService: Pick<ErrorService, "errorException">;
  logInfo(message: string): void;
  screen: CaptureSourceDeps["screen"] & DisplayEvents;
}

/** Tells the pages that listen of displays that are plugged in or unplugged. */
export class ScreenConnections {
  private readonly streams: BroadcastChannels<ScreenMediaEvent>;

  constructor(private readonly deps: ScreenConnectionsDeps) {
    this.streams = new BroadcastChannels({ ...deps, name: "Screen Source Stream" });
  }

  followDisplays(): Disposer {
    const { logInfo, screen } = this.deps;
    const onAdded: DisplayListener = (_event, { id }) => {
      // An event listener has no caller to await it, so a failure is logged here instead of
      // becoming an unhandled rejection.
      this.announce(id).catch((error) => logInfo(`Failed to list the screens: ${error}`));
    };
    const onRemoved: DisplayListener = (_event, { id }) =>
      this.streams.broadcast({ type: "SCREEN_MEDIA_REMOVED", displayId: id });

    screen.on("display-added", onAdded);
    screen.on("display-removed", onRemoved);
    // off needs the very functions that were given to on, which is why both are kept in constants.
    return () => {
      screen.off("display-added", onAdded);
      screen.off("display-removed", onRemoved);
    };
  }

  connect(inbound: Observable<unknown>): Observable<ScreenMediaEvent> {
    return this.streams.connect(inbound);
  }

  private async announce(addedId: number): Promise<void> {
    // The listing takes time, and the display may have no source in it when it arrives.
    const source = (await getSources(this.deps)).find(({ displayId }) => displayId === addedId);
    if (!source) return;
    // The lookup compares numbers, but the source carries its id as text: 7 goes out as "7".
    this.streams.broadcast({
      type: "SCREEN_MEDIA_ADDED",
      screenSource: { ...source, displayId: String(addedId) },
    });
  }
}
