/*
 * Keeps an observable status up to date by calling check on a timer and on events of the platform.
 * Each answer goes through checkStatus into status; a reaction to status then picks the polling
 * mode that fits, which decides when the next check comes. Nothing runs until init is called, and
 * its disposer ends the listeners, the timers and the polling.
 */
import { observableRef, reaction, runInAction } from "mobx";
import { startTimeout } from "#base/async/timers.ts";
import { Disposables, type Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { OfflineStatusSource } from "./offline_status_store.ts";
import { type BackoffParameters, createExponentialBackoff, startPolling } from "./polling.ts";

/**
 * Initial and max are equal, so the delay does not grow: the jitter alone spreads it between 15
 * and 45 seconds.
 */
const SLOW: BackoffParameters = { initial: 15_000, max: 15_000, factor: 1, jitter: 3 };
/**
 * Grows as 1000, 1300, 1690 and so on to the cap of 5000, which jitter can stretch to 6500.
 */
const FAST: BackoffParameters = { initial: 1000, max: 5000, factor: 1.3, jitter: 1.3 };
/** The "online" event comes a moment before the network can be used. */
const ONLINE_DELAY_MS = 300;

interface Deps {
  /** Whether the service answers. It never rejects. */
  check(): Promise<boolean>;
  eventTarget: EventTarget;
  document: { readonly hidden: boolean };
}

/**
 * Finds out whether the service can be reached by asking it, since the platform's own online flag says little:
 * often while offline, rarely while online, and never while online and hidden.
 */
export class PolledOfflineStatusStore implements OfflineStatusSource {
  private polling: { mode: BackoffParameters; cancel: Disposer } | undefined;

  constructor(
    private readonly deps: Deps,
    public status: OfflineStatus | undefined,
  ) {
    makeObservable(this, { status: observableRef });
  }

  init(): Disposer {
    const disposables = new Disposables();
    const listen = (event: string, listener: () => void) => {
      this.deps.eventTarget.addEventListener(event, listener);
      disposables.add(() => this.deps.eventTarget.removeEventListener(event, listener));
    };
    // The promise is dropped, which relies on check never rejecting.
    const checkNow = () => void this.checkStatus();
    const adjustPolling = () => this.switchTo(this.wantedMode());

    disposables.add(
      () => this.switchTo(undefined),
      reaction(() => this.status, adjustPolling, { fireImmediately: true }),
    );
    listen("offline", checkNow);
    listen("online", () => disposables.add(startTimeout(checkNow, ONLINE_DELAY_MS)));
    listen("visibilitychange", () => {
      // The reaction sees changes of status but not of document.hidden, so the mode has to be
      // adjusted by hand here.
      adjustPolling();
      if (!this.deps.document.hidden) checkNow();
    });
    return () => disposables.dispose();
  }

  async checkStatus(): Promise<void> {
    const isOnline = await this.deps.check();
    runInAction(() => {
      this.status = isOnline ? OfflineStatus.ONLINE : OfflineStatus.OFFLINE;
    });
  }

  /**
   * While the status is unknown there is no polling; the first answer to an event's check sets it
   * going.
   */
  private wantedMode(): BackoffParameters | undefined {
    if (this.status === OfflineStatus.OFFLINE) return FAST;
    return this.status === OfflineStatus.ONLINE && !this.deps.document.hidden ? SLOW : undefined;
  }

  private switchTo(mode: BackoffParameters | undefined): void {
    // Modes are compared by identity. Staying in the same mode keeps the running backoff, which
    // would otherwise start again from its initial delay.
    if (mode === this.polling?.mode) return;
    this.polling?.cancel();
    this.polling = mode && {
      mode,
      cancel: startPolling(() => this.checkStatus(), createExponentialBackoff(mode)),
    };
  }
}
