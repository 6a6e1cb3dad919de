/*
 * Keeps track of the tab whose preview card is open and reports the opening and closing to
 * analytics. `show` either starts the delay that leads to `open` or moves a card that is already
 * open, and `hide` ends both. The correlation id made in `open` survives each move, so the two
 * events can be matched even when they name different tabs.
 */
import { action, observableRef } from "mobx";
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { uuidV4 } from "#base/ids.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { TabThumbnailClosedEvent, TabThumbnailOpenedEvent } from "../tab_strip_events.ts";

const HOVER_DELAY_MS = 200;

/** Which tab's preview card shows. The first waits for the pointer to rest; from then on the card follows at once. */
export class HoverPreview {
  private visible: { tabId: string; analyticsCorrelationId: string } | undefined;
  private cancelPending: Disposer | undefined;

  constructor(private readonly analyticsClient: Pick<AnalyticsClient, "track">) {
    makeObservable<this, "visible" | "open">(this, {
      visible: observableRef,
      show: action,
      hide: action,
      open: action,
    });
  }

  get tabId(): string | undefined {
    return this.visible?.tabId;
  }

  show(tabId: string): void {
    // Each hover restarts the delay: B at 0 ms and C at 150 ms opens only C, at 350 ms.
    this.cancelPending?.();
    if (this.visible) this.visible = { ...this.visible, tabId };
    else this.cancelPending = startTimeout(() => this.open(tabId), HOVER_DELAY_MS);
  }

  hide(): void {
    this.cancelPending?.();
    if (this.visible) this.analyticsClient.track(TabThumbnailClosedEvent, this.visible);
    this.visible = undefined;
  }

  private open(tabId: string): void {
    this.visible = { tabId, analyticsCorrelationId: uuidV4() };
    this.analyticsClient.track(TabThumbnailOpenedEvent, this.visible);
  }
}
