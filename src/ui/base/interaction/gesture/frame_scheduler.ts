/** Runs a callback in the next animation frame. A newer request takes the place of one that still waits. */
export class FrameScheduler {
  private frame?: number;

  schedule(callback: () => void): void {
    this.cancel();
    this.frame = requestAnimationFrame(callback);
  }

  cancel(): void {
    if (this.frame !== undefined) cancelAnimationFrame(this.frame);
    this.frame = undefined;
  }
}
