import { memoize } from "#base/memoize.ts";

/** Keeps icons and pictures from being dragged out of the page, where a press is meant to move something else. */
export const preventNativeDragStart = memoize(() => {
  globalThis.window?.addEventListener(
    "dragstart",
    (event) => {
      const { target } = event;
      if (target instanceof SVGElement || (target instanceof HTMLElement && !target.draggable)) {
        event.preventDefault();
        event.stopPropagation();
      }
    },
    true,
  );
});
