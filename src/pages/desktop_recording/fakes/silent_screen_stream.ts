import { finalize, ignoreElements, type Observable } from "rxjs";
import { checkState } from "#base/preconditions.ts";

/** The screen events of a machine whose displays never change, for one listener at a time. */
export class SilentScreenStream {
  private isConnected = false;

  /** Ends when the page's own stream does. */
  connect(fromPage: Observable<unknown>): Observable<never> {
    checkState(!this.isConnected, "Already connected to screen stream");
    this.isConnected = true;
    return fromPage.pipe(
      ignoreElements(),
      finalize(() => {
        this.isConnected = false;
      }),
    );
  }
}
