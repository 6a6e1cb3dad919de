import { action, computed, observableRef, runInAction } from "mobx";
import { startTimeout } from "#base/async/timers.ts";
import type { Disposer } from "#base/disposables.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { MissionControlRecordingControls } from "../services/recording_controls.ts";

/** Lets a menu or a tooltip fade before the room for it goes. */
const RESTORE_DELAY_MS = 250;

interface Size {
  readonly height: number;
  readonly width: number;
}

type SizeControls = Pick<
  MissionControlRecordingControls,
  "expandMissionControlForOverlays" | "resizeMissionControl" | "restoreMissionControlSize"
>;

/**
 * Keeps the window as small as the bar, since even its see-through parts take clicks from what lies below.
 * It grows only while a menu or a tooltip may need the room.
 */
export class WindowSizePresenter {
  isPointerInside = false;
  /** Where the window last grew. The bar stands at its other end. */
  roomSide: "bottom" | "top" = "bottom";

  private size: Size = { height: 0, width: 0 };
  private readonly openPickers = new Set<string>();
  private cancelRestore?: Disposer;

  constructor(private readonly deps: { recordingControls: SizeControls }) {
    makeObservable<WindowSizePresenter, "size">(this, {
      isPointerInside: observableRef,
      roomSide: observableRef,
      size: observableRef,
      visible: computed,
      onResize: action,
      onPointerEnter: action,
      onPointerLeave: action,
    });
  }

  /** Whether the bar has been measured. */
  get visible(): boolean {
    return this.size.height > 0 && this.size.width > 0;
  }

  onResize({ height, width }: Size): void {
    if (height === this.size.height && width === this.size.width) return;
    this.size = { height, width };
    void this.deps.recordingControls.resizeMissionControl(this.size);
  }

  onPointerEnter(): void {
    this.isPointerInside = true;
    void this.expand();
  }

  onPointerLeave(): void {
    this.isPointerInside = false;
    this.restoreWhenUnused();
  }

  onPickerOpen(picker: string): void {
    this.openPickers.add(picker);
    void this.expand();
  }

  onPickerClose(picker: string): void {
    this.openPickers.delete(picker);
    // A menu that closes under the pointer does not say that the pointer has left.
    this.onPointerLeave();
  }

  private async expand(): Promise<void> {
    this.cancelRestore?.();
    const { isAbove } = await this.deps.recordingControls.expandMissionControlForOverlays();
    runInAction(() => {
      this.roomSide = isAbove ? "top" : "bottom";
    });
  }

  private restoreWhenUnused(): void {
    if (this.isPointerInside || this.openPickers.size > 0) return;
    this.cancelRestore?.();
    this.cancelRestore = startTimeout(
      () => void this.deps.recordingControls.restoreMissionControlSize(),
      RESTORE_DELAY_MS,
    );
  }
}
