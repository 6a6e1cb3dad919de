import { ignoreIfGone } from "../chromium/connection.ts";
import type { Page } from "../contents/page.ts";
import type { PointerState } from "./state.ts";

export const PLAIN_POINTER: PointerState = { cursor: "default", movesWindow: false };

/** Runs in a page. */
const LOOK_AT_POINT = `(x, y) => {
  const elements = document.elementsFromPoint(x, y);
  const styles = elements.map((element) => getComputedStyle(element));
  const cursor = styles[0]?.cursor ?? "auto";
  const region = styles.map((style) => style.getPropertyValue("app-region")).find((value) => value.endsWith("drag"));
  return {
    cursor: cursor !== "auto" ? cursor : elements[0]?.matches(":read-write") ? "text" : "default",
    movesWindow: region === "drag",
  };
}`;

/** What a page tells the system about a point of it, which the debugging protocol does not pass on. */
export async function pointerAt(page: Page, { x, y }: Electron.Point): Promise<PointerState> {
  if (page.isCrashed) return PLAIN_POINTER;
  const answer = await page
    .send("Runtime.evaluate", { expression: `(${LOOK_AT_POINT})(${x}, ${y})`, returnByValue: true })
    .catch(ignoreIfGone);
  return answer?.result.value ?? PLAIN_POINTER;
}
