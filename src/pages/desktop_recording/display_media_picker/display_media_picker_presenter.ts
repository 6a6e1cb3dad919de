/*
 * Carries out what the user does in the picker. Selecting only changes the store, while sharing
 * asks the host to take the source and, if that fails, asks it to abort the picking.
 */
import { runInAction } from "mobx";
import { messageOf } from "#base/guards.ts";
import { DisplayMediaPickerAbortCode } from "#schemas/host_services/recording/recording_controls.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { DisplayMediaPickerRecordingControls } from "../services/recording_controls.ts";
import type { DisplayMediaPickerStore, PickerSource } from "./display_media_picker_store.ts";

export class DisplayMediaPickerPresenter {
  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      recordingControls: DisplayMediaPickerRecordingControls;
      store: DisplayMediaPickerStore;
    },
  ) {}

  select(source: PickerSource): void {
    runInAction(() => {
      this.deps.store.selected = source;
    });
  }

  /** Either way the host closes the window, so there is nothing to show here of a failure. */
  async share({ id }: PickerSource): Promise<void> {
    const { errorService, recordingControls } = this.deps;
    try {
      await recordingControls.selectDisplayMediaSource({ id });
    } catch (error) {
      // The error's text is passed on in the message; if it has none, the message ends after the
      // colon.
      const reason = {
        code: DisplayMediaPickerAbortCode.UNKNOWN,
        message: `Selection failure: ${messageOf(error) ?? ""}`,
      };
      // Caught here because the view does not await `share`, so a failed abort would otherwise end
      // as an unhandled rejection.
      await recordingControls
        .abortDisplayMediaPicker({ reason })
        .catch((failure) => errorService.errorException(failure));
    }
  }
}
