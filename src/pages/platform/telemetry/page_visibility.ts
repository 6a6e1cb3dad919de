/*
 * Supplies the visibility history that telemetry uses, fed by one of two sources. A feature flag
 * chooses between the plain document state and an observer that also heeds `pagehide` and
 * `pageshow`. The observer attaches its browser listeners with the first subscriber and removes
 * them with the last. In between, each browser event goes through `update`, which tells
 * subscribers only about real changes.
 */
import type { Disposer } from "#base/disposables.ts";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { VisibilityHistory } from "#services/telemetry/visibility_history.ts";
import type { Visibility, VisibilitySource } from "#services/telemetry/visibility_source.ts";

const PAGE_HIDE_COUNTS_AS_HIDDEN_FLAG = "c150869c";

type Listener = (visibility: Visibility) => void;

export function createPageVisibilityHistory(): VisibilityHistory {
  return new VisibilityHistory(
    readFeatureFlag(PAGE_HIDE_COUNTS_AS_HIDDEN_FLAG, false)
      ? new ApplicationVisibilityObserver()
      : documentVisibility,
  );
}

/**
 * Any state other than "visible" counts as hidden here, whereas the observer below reports an
 * unfamiliar state as "unknown".
 */
const documentVisibility: VisibilitySource = {
  get visibility() {
    return document.visibilityState === "visible" ? "visible" : "hidden";
  },
  subscribe(listener) {
    const notify = () => listener(this.visibility);
    document.addEventListener("visibilitychange", notify);
    // Removal needs the very function that was added, which is why `notify` is kept in a constant.
    return () => document.removeEventListener("visibilitychange", notify);
  },
};

/** The document's visibility, except that a page which is being left is hidden whatever its document says. */
export class ApplicationVisibilityObserver implements VisibilitySource {
  /**
   * Being a set, it holds a listener once even if it subscribes twice, and the first disposer then
   * removes it.
   */
  private readonly listeners = new Set<Listener>();
  private lastVisibility: Visibility = "unknown";
  private isHiddenByPageHide = false;
  private listening: AbortController | undefined;

  get visibility(): Visibility {
    if (this.isHiddenByPageHide) return "hidden";
    const state = document.visibilityState;
    return state === "visible" || state === "hidden" ? state : "unknown";
  }

  subscribe(listener: Listener): Disposer {
    if (this.listeners.size === 0) this.startListening();
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
      if (this.listeners.size > 0) return;
      // One abort detaches all three browser listeners, since they share the signal.
      this.listening?.abort();
      // With nobody listening, no `pageshow` could clear this, and the getter would go on
      // answering "hidden".
      this.isHiddenByPageHide = false;
    };
  }

  private startListening(): void {
    // Taken as the baseline, so a new subscriber is not told of the state that already holds.
    this.lastVisibility = this.visibility;
    this.listening = new AbortController();
    const options = { signal: this.listening.signal };
    // A document that turns visible ends the page-hide state; any other change leaves it as it
    // was.
    const onVisibilityChange = () =>
      this.update(this.isHiddenByPageHide && document.visibilityState !== "visible");
    document.addEventListener("visibilitychange", onVisibilityChange, options);
    window.addEventListener("pagehide", () => this.update(true), options);
    window.addEventListener("pageshow", () => this.update(false), options);
  }

  /** Every listener hears of a change, even when one before it throws. */
  private update(isHiddenByPageHide: boolean): void {
    this.isHiddenByPageHide = isHiddenByPageHide;
    const { visibility } = this;
    // Leaving a page can bring both `pagehide` and `visibilitychange`; the second finds "hidden"
    // already stored and stops here.
    if (visibility === this.lastVisibility) return;
    this.lastVisibility = visibility;
    const failures: unknown[] = [];
    // The copy keeps listeners added during the round out of it, and the check inside skips those
    // removed meanwhile.
    for (const listener of [...this.listeners]) {
      try {
        if (this.listeners.has(listener)) listener(visibility);
      } catch (error) {
        failures.push(error);
      }
    }
    // Thrown after the loop so that nobody is skipped; when several listeners fail, only the first
    // error is passed on.
    if (failures.length > 0) throw failures[0];
  }
}
