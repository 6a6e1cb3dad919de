/** Delivers input in order. While the application is busy, a run of pointer moves shrinks to its last. */
export class InputQueue {
  private done: Promise<unknown> = Promise.resolve();
  private lastMove: { isStale: boolean } | undefined;

  add(step: () => Promise<unknown>, isMove = false): Promise<unknown> {
    if (isMove && this.lastMove) this.lastMove.isStale = true;
    const entry = { isStale: false };
    this.lastMove = isMove ? entry : undefined;
    const result = this.done.then(() => (entry.isStale ? undefined : step()));
    this.done = Promise.allSettled([result]);
    return result;
  }
}
