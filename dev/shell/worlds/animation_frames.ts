import { ask } from "./link.ts";

/** On Windows the browser does not draw a page that another covers whole, so its frames wait until it can be seen. */
export function holdFramesWhileCovered(): void {
  const { cancelAnimationFrame: cancel, requestAnimationFrame: request } = window;
  const held = new Map<number, FrameRequestCallback>();
  let isCovered = true;
  let lastId = 0;
  void ask({ kind: "uncovered" }).then(() => {
    isCovered = false;
    for (const callback of held.values()) request(callback);
    held.clear();
  });
  window.requestAnimationFrame = (callback) => {
    if (!isCovered) return request(callback);
    held.set(--lastId, callback);
    return lastId;
  };
  window.cancelAnimationFrame = (id) => {
    if (!held.delete(id)) cancel(id);
  };
}
