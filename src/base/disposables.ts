/** Ends a subscription, timer or reaction. */
export type Disposer = () => void;

/** Everything that ends with its owner. Disposing undoes it all, last first. */
export class Disposables {
  private disposers: Disposer[] | undefined = [];

  get isDisposed(): boolean {
    return this.disposers === undefined;
  }

  /** What is added too late is disposed at once. */
  add(...disposers: Disposer[]): void {
    if (this.disposers) this.disposers.push(...disposers);
    else for (const dispose of disposers) dispose();
  }

  dispose(): void {
    const disposers = this.disposers ?? [];
    this.disposers = undefined;
    for (const dispose of disposers.reverse()) dispose();
  }
}
