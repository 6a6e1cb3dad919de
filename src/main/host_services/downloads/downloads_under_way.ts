import type { DownloadItem, Event, WebContents } from "electron";
import { observable, runInAction } from "mobx";
import { BurstLimit } from "#base/time/burst_limit.ts";
import type { Clock } from "#base/time/clock.ts";
import { type ClosingWindow, onClosing } from "#main/foundation/closing_windows.ts";
import type { TellOfFailedSave } from "#main/foundation/failed_saves.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { getSaveDialogFilters } from "../files/save_file_name.ts";

/** A save dialog blocks the window, and an outside page can start one after another without end. */
const OUTSIDE_LIMIT = { attempts: 10, pauseMs: 2000 };

/** Sees to every download of every session, whoever asked for it. */
export class DownloadsUnderWay {
  private readonly items = observable.set<DownloadItem>([], { deep: false });
  /** Also counts the tabs and other programs that outside pages open. */
  readonly outsideLimit: BurstLimit;

  constructor(
    private readonly deps: {
      clock: Clock;
      findWindowOf(page: WebContents): ClosingWindow | undefined;
      remoteRoutes: Pick<RemoteRoutes, "isServiceUrl">;
      tellOfFailedSave: TellOfFailedSave;
    },
  ) {
    // An item has no path while its dialog is open.
    const isDialogOpen = () => this.items.values().some((item) => !item.getSavePath());
    this.outsideLimit = new BurstLimit(deps.clock, OUTSIDE_LIMIT, isDialogOpen);
  }

  /** Observable. */
  get isEmpty(): boolean {
    return this.items.size === 0;
  }

  watch(session: {
    on(
      event: "will-download",
      /** The shell names no page for an item whose page is gone. */
      listener: (event: Event, item: DownloadItem, page: WebContents | null) => void,
    ): unknown;
  }): void {
    session.on("will-download", (event, item, page) => this.receive(event, item, page));
  }

  private receive(event: Event, item: DownloadItem, page: WebContents | null): void {
    if (this.isOfOutsidePage(item) && !this.outsideLimit.attempt(() => true)) {
      event.preventDefault();
      return;
    }
    const window = page ? this.deps.findWindowOf(page) : undefined;
    const title = item.getFilename();
    // The shell reads `window`, although its types do not list it. Windows would show the whole address as the title.
    const dialogOptions = { filters: getSaveDialogFilters(title), title, window };
    item.setSaveDialogOptions(dialogOptions);
    this.follow(item, window);
  }

  private isOfOutsidePage(item: DownloadItem): boolean {
    const origin = item.getInitiatorOrigin();
    // There is none when the application itself has started it.
    return origin !== "" && !this.deps.remoteRoutes.isServiceUrl(origin);
  }

  private follow(item: DownloadItem, window: ClosingWindow | undefined): void {
    const cancelUnplaced = () => {
      if (!item.getSavePath()) item.cancel();
    };
    const stopListening = window && onClosing(window, cancelUnplaced);
    runInAction(() => this.items.add(item));
    let isPlacedByUser = false;
    // One that is saved without asking has its path by the end of the turn.
    setImmediate(() => {
      isPlacedByUser = this.items.has(item) && !item.getSavePath();
    });
    let hasFailed = false;
    item.once("done", (_event, state) => {
      stopListening?.();
      runInAction(() => this.items.delete(item));
      hasFailed ||= state === "interrupted";
      if (hasFailed && isPlacedByUser) setImmediate(this.deps.tellOfFailedSave, item.getSavePath());
    });
    // It could be resumed, but nobody does. Until it is cancelled, half a file goes by the final name.
    item.on("updated", (_event, state) => {
      if (state !== "interrupted") return;
      hasFailed = true;
      // The shell must first finish telling its observers.
      setImmediate(() => item.cancel());
    });
  }
}
