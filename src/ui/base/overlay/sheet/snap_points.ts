import { checkArgument, checkExists } from "#base/preconditions.ts";

/** "auto" is as high as the content, up to `max` if there is one. */
export type SheetHeight = "half" | "full" | "auto" | { max: "half" | "full" };

/** A height at which a sheet can rest, in percent of the room. An "auto" one is an upper bound. */
export interface SheetHeightSpec {
  type: "fixed" | "auto";
  height: number;
}

/** The snap points, by index, that come to the same height in pixels. */
export interface SheetSnapGroup {
  height: number;
  indices: [number, ...number[]];
}

export interface SheetRoom {
  windowHeight: number;
  safeArea: { top: number; bottom: number };
  measureContent(): number;
}

export const CLOSED_POINT: SheetHeightSpec = { type: "fixed", height: 0 };

/** The least that stays in sight above a sheet. */
const TOP_GAP_PX = 16;

export function toSheetHeight(value: SheetHeight, compact = false): SheetHeightSpec {
  const percents = { half: compact ? 55 : 50, full: 100 };
  if (typeof value === "object") return { type: "auto", height: percents[value.max] };
  return value === "auto"
    ? { type: "auto", height: percents.full }
    : { type: "fixed", height: percents[value] };
}

export function isSameSpec(a: SheetHeightSpec, b: SheetHeightSpec): boolean {
  return a.type === b.type && a.height === b.height;
}

/** The index of a spec that must be among the sheet's. */
export function indexOfSpec(specs: readonly SheetHeightSpec[], spec: SheetHeightSpec): number {
  const index = specs.findIndex((each) => isSameSpec(each, spec));
  checkArgument(index >= 0);
  return index;
}

function resolveSheetHeight(
  { type, height }: SheetHeightSpec,
  { windowHeight, safeArea, measureContent }: SheetRoom,
): number {
  const available =
    ((windowHeight - Math.max(safeArea.top, TOP_GAP_PX) - safeArea.bottom) / 100) * height + safeArea.bottom;
  return type === "auto" ? Math.min(measureContent(), available) : available;
}

export function groupSnapPoints(specs: readonly SheetHeightSpec[], room: SheetRoom): SheetSnapGroup[] {
  const groups: SheetSnapGroup[] = [];
  for (const [index, spec] of specs.entries()) {
    const height = resolveSheetHeight(spec, room);
    const group = groups.find((each) => each.height === height);
    if (group) group.indices.push(index);
    else groups.push({ height, indices: [index] });
  }
  return groups;
}

export function findSnapGroup(groups: readonly SheetSnapGroup[], index: number): SheetSnapGroup {
  return checkExists(groups.find(({ indices }) => indices.includes(index)));
}
