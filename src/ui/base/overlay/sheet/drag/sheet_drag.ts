import { findSnapGroup, type SheetSnapGroup } from "../snap_points.ts";

const FLING_PX_PER_MS = 1;

export interface SheetDragDeps {
  measureSnapGroups(): SheetSnapGroup[];
  currentIndex(): number;
  /** How far the sheet is pulled up from where it rests. */
  onOffset(offset: number): void;
  onSnap(index: number): void;
}

/** The heights between which a drag moves, as they were at its start. */
export interface DragRange {
  groups: readonly SheetSnapGroup[];
  restingHeight: number;
  lowest: number;
  tallest: number;
}

/** Moves a sheet between its snap points, and picks the one at which it comes to rest. */
export class SheetDrag {
  /** There is no offset until the sheet has moved. */
  private current?: { range: DragRange; startTime: number; offset?: number };

  constructor(private readonly deps: SheetDragDeps) {}

  get range(): DragRange | undefined {
    return this.current?.range;
  }

  start(): void {
    if (this.current) return;
    const groups = this.deps.measureSnapGroups();
    const heights = groups.map(({ height }) => height);
    const restingHeight = findSnapGroup(groups, this.deps.currentIndex()).height;
    const range = { groups, restingHeight, lowest: Math.min(...heights), tallest: Math.max(...heights) };
    this.current = { range, startTime: Date.now() };
  }

  update(wantedOffset: number): void {
    if (!this.current) return;
    const { restingHeight, lowest, tallest } = this.current.range;
    const offset = Math.max(lowest - restingHeight, Math.min(wantedOffset, tallest - restingHeight));
    if (offset === 0 && this.current.offset === undefined) return;
    this.current.offset = offset;
    this.deps.onOffset(offset);
  }

  end(): void {
    const drag = this.current;
    this.current = undefined;
    if (drag?.offset === undefined) return;
    const velocity = drag.offset / (Date.now() - drag.startTime);
    this.deps.onSnap(
      chooseGroup(drag.range.groups, drag.range.restingHeight + drag.offset, velocity).indices[0],
    );
  }
}

/** The nearest group. A fling never turns back: it takes the nearest ahead, unless it has reached the last. */
function chooseGroup(groups: readonly SheetSnapGroup[], target: number, velocity: number): SheetSnapGroup {
  const isFling = Math.abs(velocity) >= FLING_PX_PER_MS;
  const ahead = groups.filter(({ height }) => (velocity > 0 ? height >= target : height < target));
  const distanceOf = ({ height }: SheetSnapGroup) => Math.abs(height - target);
  return (isFling && ahead.length > 0 ? ahead : groups).reduce((nearest, group) =>
    distanceOf(group) < distanceOf(nearest) ? group : nearest,
  );
}
