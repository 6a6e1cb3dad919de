/*
 * Holds the observable state that the harness server writes and the view reads. Recordings sit in
 * one map under their ids, first as saved blobs and later as uploaded entries, with the state
 * field telling the two apart.
 */
import { computed, observable, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";

interface SavedRecording {
  readonly state: "saveRecording";
  readonly recordingId: string;
  readonly blob: Blob;
}

export interface UploadedRecording {
  readonly state: "createAndUploadRecording";
  readonly recordingId: string;
  readonly objectUrl: string;
  readonly createdAt: Date;
  readonly sizeInBytes: number;
}

/** What the application's windows would be doing, and the recordings that it would have been given. */
export class HarnessState {
  isStudioOpen = false;
  isOverlayVisible = false;
  isTalkingHeadVisible = false;
  /**
   * Replace this object rather than changing its fields, which are not observed.
   */
  missionControlSize = { height: 50, width: 200 };
  /**
   * Entries are kept as they are given, blobs included, so a change becomes visible only when an
   * entry is set anew.
   */
  readonly recordings = observable.map<string, SavedRecording | UploadedRecording>(undefined, {
    deep: false,
  });

  constructor(public maxRecordingTimeInSeconds: number) {
    makeObservable<HarnessState>(this, {
      isStudioOpen: observableRef,
      isOverlayVisible: observableRef,
      isTalkingHeadVisible: observableRef,
      missionControlSize: observableRef,
      maxRecordingTimeInSeconds: observableRef,
      uploadedRecordings: computed,
    });
  }

  /** Oldest first. */
  get uploadedRecordings(): UploadedRecording[] {
    // Filtering makes a new array, so sorting in place leaves the map untouched. Setting an
    // existing key keeps its old position in the map, so upload order has to come from createdAt.
    return [...this.recordings.values()]
      .filter((recording) => recording.state === "createAndUploadRecording")
      .sort((a, b) => a.createdAt.getTime() - b.createdAt.getTime());
  }
}
