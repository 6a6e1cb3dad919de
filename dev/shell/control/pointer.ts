import type { Page } from "../contents/page.ts";

/** Runs in a page. */
const FIND_CURSOR = `(x, y) => {
  const element = document.elementFromPoint(x, y);
  const cursor = element ? getComputedStyle(element).cursor : "auto";
  return cursor !== "auto" ? cursor : element?.matches(":read-write") ? "text" : "default";
}`;

/** Runs in a page. Regions are boxes in the order of the document, whatever lies over them. */
const FIND_DRAG_REGION = `(x, y) => {
  const isBelow = ({ left, right, top, bottom }) => left <= x && x < right && top <= y && y < bottom;
  const regionOf = (element) => getComputedStyle(element).getPropertyValue("app-region");
  const elements = [...document.querySelectorAll("*")];
  const regions = elements.filter((element) => isBelow(element.getBoundingClientRect())).map(regionOf);
  return regions.findLast((region) => region.endsWith("drag")) === "drag";
}`;

/** The CSS cursor that a page wants to see at a point of it. The debugging protocol does not pass it on. */
export async function cursorAt(page: Page, { x, y }: Electron.Point): Promise<string> {
  return (await page.evaluate(`(${FIND_CURSOR})(${x}, ${y})`)) ?? "default";
}

/** Whether a page has marked a point of it as one by which its window is moved. */
export async function isDragRegion(page: Page, { x, y }: Electron.Point): Promise<boolean> {
  return (await page.evaluate(`(${FIND_DRAG_REGION})(${x}, ${y})`)) ?? false;
}
