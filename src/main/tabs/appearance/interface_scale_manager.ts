/*
 * Keeps one zoom factor as an index into a fixed list of steps and applies it to the registered
 * pages. Zooming up, down or back to the default ends in `setZoomFactorIndex`, which changes the
 * index, stores the factor, updates the pages and asks for a debounced report. The factory reads
 * the stored factor first and hands the same starting value to the manager and to the analytics
 * controller.
 */
import type { WebContents } from "electron";
import { action, observableRef } from "mobx";
import { debounce } from "#base/async/debounce.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkExists } from "#base/preconditions.ts";
import * as Proto from "#base/proto/proto.ts";
import { PersistedSettingsProp } from "#main/foundation/stores/persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "#main/foundation/stores/persisted_settings_store.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { InterfaceScaleChangedEvent } from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { reportFailure } from "#services/errors/report_failure.ts";

/**
 * Ascending, because zooming up or down is a move to the next index. The default has to be in the
 * list, since it is looked up there.
 */
const ZOOM_FACTORS = [0.25, 0.33, 0.5, 0.67, 0.75, 0.8, 0.9, 1, 1.1, 1.25, 1.5, 1.75, 2, 2.5, 3, 4, 5];
const DEFAULT_ZOOM_FACTOR = 1;
const REPORT_DELAY_MS = 1000;

const InterfaceScaleSettings = Proto.createMessage(() => ({
  zoomFactor: Proto.optionalDouble("zoomFactor", 1),
}));
type InterfaceScaleSettings = Proto.Infer<typeof InterfaceScaleSettings>;

/** Reports a run of zoom steps as one change. */
class InterfaceScaleAnalyticsController {
  constructor(
    private readonly analyticsService: Pick<AnalyticsClient, "track">,
    private scaleFrom: number,
  ) {}

  /**
   * Steps from 1 over 1.1 and 1.25 to 1.5 within the delay give one event, from 1 to 1.5. The end
   * is then kept as the start of the next run.
   */
  readonly fireInterfaceScaleChangedEvent = debounce((scaleTo: number) => {
    this.analyticsService.track(InterfaceScaleChangedEvent, { scaleFrom: this.scaleFrom, scaleTo });
    this.scaleFrom = scaleTo;
  }, REPORT_DELAY_MS);
}

/** The one zoom factor of all tabs. The tab bar keeps its size. */
export class InterfaceScaleManager {
  private zoomFactorIndex: number;
  private readonly registeredWebContents = new Set<WebContents>();

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      interfaceScaleAnalyticsController: InterfaceScaleAnalyticsController;
      persistedInterfaceScaleStore: PersistedSettingsProp<InterfaceScaleSettings>;
    },
    initialZoomFactor: number,
  ) {
    // The factor must be exactly one of the steps. For another, `indexOf` gives -1, which stands
    // for no step at all.
    this.zoomFactorIndex = ZOOM_FACTORS.indexOf(initialZoomFactor);
    makeObservable<this, "zoomFactorIndex" | "setZoomFactorIndex">(this, {
      zoomFactorIndex: observableRef,
      setZoomFactorIndex: action,
    });
  }

  get zoomFactor(): number {
    return checkExists(ZOOM_FACTORS[this.zoomFactorIndex]);
  }

  get canZoomDown(): boolean {
    return this.zoomFactorIndex > 0;
  }

  get canZoomUp(): boolean {
    return this.zoomFactorIndex < ZOOM_FACTORS.length - 1;
  }

  zoomDown(): void {
    // At the lowest step nothing is stored, applied or reported.
    if (this.canZoomDown) this.setZoomFactorIndex(this.zoomFactorIndex - 1);
  }

  zoomUp(): void {
    if (this.canZoomUp) this.setZoomFactorIndex(this.zoomFactorIndex + 1);
  }

  resetZoomToDefault(): void {
    this.setZoomFactorIndex(ZOOM_FACTORS.indexOf(DEFAULT_ZOOM_FACTOR));
  }

  registerWebContents(contents: WebContents): void {
    // A second registration would put the same listeners on the page twice.
    if (this.registeredWebContents.has(contents)) return;
    this.registeredWebContents.add(contents);
    // The shell keeps a zoom factor per origin, so each document is given ours anew.
    contents.on("dom-ready", () => contents.setZoomFactor(this.zoomFactor));
    // Without this, the next zoom step would call a page that is gone, and the set would keep it
    // in memory.
    contents.once("destroyed", () => this.registeredWebContents.delete(contents));
  }

  private setZoomFactorIndex(index: number): void {
    // Must come before `zoomFactor` is read, as that getter looks the factor up by index: index 8
    // gives 1.1. The store, the pages and the report then share that value.
    this.zoomFactorIndex = index;
    const { zoomFactor } = this;
    reportFailure(this.deps.errorService, () => this.deps.persistedInterfaceScaleStore.set({ zoomFactor }));
    for (const contents of this.registeredWebContents) contents.setZoomFactor(zoomFactor);
    void this.deps.interfaceScaleAnalyticsController.fireInterfaceScaleChangedEvent(zoomFactor);
  }
}

export function createInterfaceScaleManager(deps: {
  analyticsService: Pick<AnalyticsClient, "track">;
  errorService: Pick<ErrorService, "errorException">;
  persistedSettingsStore: PersistedSettingsStore;
}): InterfaceScaleManager {
  const store = new PersistedSettingsProp<InterfaceScaleSettings>({
    ...InterfaceScaleSettings,
    persistedSettingsStore: deps.persistedSettingsStore,
    propKey: "interfaceScale",
    defaultValue: { zoomFactor: DEFAULT_ZOOM_FACTOR },
  });
  const stored = store.get().zoomFactor;
  // A stored value that is missing or is no step, such as 1.3, becomes 1, so the manager's index
  // is valid from the start.
  const zoomFactor = ZOOM_FACTORS.find((step) => step === stored) ?? DEFAULT_ZOOM_FACTOR;
  return new InterfaceScaleManager(
    {
      errorService: deps.errorService,
      interfaceScaleAnalyticsController: new InterfaceScaleAnalyticsController(
        deps.analyticsService,
        zoomFactor,
      ),
      persistedInterfaceScaleStore: store,
    },
    zoomFactor,
  );
}
