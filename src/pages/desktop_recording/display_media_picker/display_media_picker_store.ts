/*
 * Holds the sources on offer and the one selected. The lists stay as the bootstrap gave them; only
 * the selection is observable.
 */
import { observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type {
  DisplayMediaPickerBootstrap,
  PickerScreenSource,
  PickerWindowSource,
} from "#schemas/bootstrap/desktop_recording_bootstrap.ts";

export type PickerSource = PickerScreenSource | PickerWindowSource;

export class DisplayMediaPickerStore {
  readonly screenSources: readonly PickerScreenSource[];
  readonly windowSources: readonly PickerWindowSource[];
  selected: PickerSource | undefined;

  constructor({ screenSources, windowSources }: DisplayMediaPickerBootstrap) {
    this.screenSources = screenSources;
    this.windowSources = windowSources;
    // Starts on the first display, or the first window if there are no displays. With neither it
    // is undefined.
    this.selected = screenSources[0] ?? windowSources[0];
    makeObservable(this, { selected: observableRef });
  }
}
