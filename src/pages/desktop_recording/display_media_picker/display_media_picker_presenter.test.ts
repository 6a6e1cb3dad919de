/*
 * Covers the path where sharing fails twice: the host refuses the selection and then the abort as
 * well.
 */
import { expect, it, vi } from "vitest";
import { DisplayMediaPickerAbortCode } from "#schemas/host_services/recording/recording_controls.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { DisplayMediaPickerPresenter } from "./display_media_picker_presenter.ts";
import { DisplayMediaPickerStore } from "./display_media_picker_store.ts";

it("aborts the picking when the host refuses a selection, and reports it when that fails too", async () => {
  const notes = { id: "window:1", name: "Notes", thumbnail: "", appIcon: "" };
  const errorService = new RecordingErrorService();
  // Rejects so that the second failure has to reach the error service, while the spy still records
  // the reason it was given.
  const abortDisplayMediaPicker = vi.fn(() => Promise.reject(new Error("Gone")));
  const presenter = new DisplayMediaPickerPresenter({
    errorService,
    recordingControls: {
      abortDisplayMediaPicker,
      selectDisplayMediaSource: () => Promise.reject(new Error("Refused")),
    },
    store: new DisplayMediaPickerStore({ screenSources: [], windowSources: [notes] }),
  });

  // Resolves in spite of both rejections; if `share` let one through, the test would fail here.
  await presenter.share(notes);
  expect(abortDisplayMediaPicker).toHaveBeenCalledWith({
    reason: { code: DisplayMediaPickerAbortCode.UNKNOWN, message: "Selection failure: Refused" },
  });
  // Only the abort's failure is reported; "Refused" went to the host inside the reason.
  expect(errorService.messages).toEqual(["Gone"]);
});
