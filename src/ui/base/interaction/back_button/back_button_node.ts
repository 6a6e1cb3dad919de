import type { Disposer } from "#base/disposables.ts";

export type BackButtonHandler = (event: { stopPropagation(): void }) => void;

/** One handler in the tree of all that want the back button. The newest and innermost is asked first. */
export class BackButtonNode {
  private children: readonly BackButtonNode[] = [];

  constructor(private readonly handler: BackButtonHandler) {}

  adopt(child: BackButtonNode): Disposer {
    this.children = [child, ...this.children];
    return () => {
      this.children = this.children.filter((each) => each !== child);
    };
  }

  /** Answers whether a handler has stopped the event. */
  dispatch(): boolean {
    let isStopped = this.children.some((child) => child.dispatch());
    const stopPropagation = () => {
      isStopped = true;
    };
    if (!isStopped) this.handler({ stopPropagation });
    return isStopped;
  }
}
