import type { PointerState } from "../shell/control/state.ts";
import type { Update } from "./protocol.ts";

interface Dependencies {
  describePointer(): Promise<PointerState>;
  tell(update: Update): void;
}

/** Tells the viewer's page what it cannot see in a picture: the cursor's shape, and where a window can be grabbed. */
export class PointerWatch {
  private readonly deps: Dependencies;
  private isLooking = false;
  private hasMovedSince = false;

  constructor(deps: Dependencies) {
    this.deps = deps;
  }

  async afterPress(): Promise<void> {
    if ((await this.deps.describePointer()).movesWindow) this.deps.tell({ type: "window-grabbed" });
  }

  /** The moves that come during a look share one more. */
  async afterMove(): Promise<void> {
    this.hasMovedSince = true;
    if (this.isLooking) return;
    this.isLooking = true;
    try {
      while (this.hasMovedSince) {
        this.hasMovedSince = false;
        this.deps.tell({ type: "cursor", cursor: (await this.deps.describePointer()).cursor });
      }
    } finally {
      this.isLooking = false;
    }
  }
}
