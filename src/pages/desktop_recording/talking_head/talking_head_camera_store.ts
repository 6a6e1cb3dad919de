/*
 * Holds the bubble's state, no camera or one open stream, which is replaced whole because a
 * reference observable notices assignments and not changes inside the object.
 */
import { observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";

export interface StreamingCamera {
  readonly type: "streaming";
  readonly cameraId: string;
  readonly stream: MediaStream;
  /** False during the first frames, which many cameras deliver black. */
  readonly visible: boolean;
}

export type CameraState = { readonly type: "no_camera" } | StreamingCamera;

export class TalkingHeadCameraStore {
  state: CameraState = { type: "no_camera" };

  constructor() {
    makeObservable(this, { state: observableRef });
  }
}
