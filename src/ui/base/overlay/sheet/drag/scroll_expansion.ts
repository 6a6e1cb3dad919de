import { findSnapGroup } from "../snap_points.ts";
import type { SheetDrag } from "./sheet_drag.ts";

interface ScrollExpansionDeps {
  drag: SheetDrag;
  /** The snap point up to which scrolling expands a lower sheet: by default the tallest. */
  expandLimitIndex(): number | undefined;
  isScrolled(): boolean;
}

/** Turns scrolling into a drag of the sheet, for as long as the sheet can follow. */
export class ScrollExpansion {
  private amount = 0;

  constructor(private readonly deps: ScrollExpansionDeps) {}

  start(): void {
    this.deps.drag.start();
  }

  /** Expands by so many pixels, and answers whether it is now the content's turn to scroll. */
  update(delta: number): boolean {
    const { drag, expandLimitIndex, isScrolled } = this.deps;
    if (!drag.range) return true;
    const { groups, restingHeight, tallest } = drag.range;
    const limitIndex = expandLimitIndex();
    const wanted = limitIndex === undefined ? tallest : findSnapGroup(groups, limitIndex).height;
    const headroom = (wanted > restingHeight ? wanted : tallest) - restingHeight;
    if (headroom === 0 && isScrolled()) return true;

    this.amount = Math.min(this.amount + delta, headroom);
    drag.update(this.amount);
    return this.amount === headroom;
  }

  end(): void {
    this.deps.drag.end();
    this.amount = 0;
  }
}
