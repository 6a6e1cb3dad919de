/*
 * Follows the visual viewport and writes its top, usable height and keyboard inset to custom
 * properties on the sheet's root. Growth is applied at once, while any other change waits for the
 * keyboard slide and then corrects the scroll position too.
 */
import { useRef } from "react";
import { startTimeout } from "#base/async/timers.ts";
import type { ElementHolder } from "#ui/base/hooks/handles.ts";
import { useVisualViewportChange } from "#ui/base/responsive/device_capabilities/visual_viewport.ts";
import { getSheetKeyboardInset } from "./keyboard_inset.ts";

/** How long a keyboard takes to slide in, during which the browser moves the viewport about by itself. */
const KEYBOARD_SLIDE_MS = 600;

/** Keeps a sheet above the on-screen keyboard, through custom properties on its root. */
export function useKeyboardAvoidance(
  { root, area }: Record<"root" | "area", ElementHolder>,
  ignoreKeyboard?: boolean,
): void {
  // Starting at 0 makes the first report count as growth, so the properties are set without a
  // delay.
  const lastHeight = useRef(0);

  useVisualViewportChange(({ offsetTop, height }) => {
    const windowHeight = Math.max(document.documentElement.clientHeight, window.innerHeight);
    const { inset, toolbar } = getSheetKeyboardInset(windowHeight, height, navigator);
    function apply(): void {
      const properties = {
        ViewportTop: offsetTop,
        UsableHeight: ignoreKeyboard ? height : height - toolbar,
        KeyboardInset: inset,
      };
      for (const [name, pixels] of Object.entries(properties))
        root.current?.style.setProperty(`--sheet${name}`, `${pixels}px`);
    }

    const hasGrown = height > lastHeight.current;
    lastHeight.current = height;
    if (hasGrown) return void apply();

    return startTimeout(() => {
      const scroller = area.current;
      if (!scroller) return;
      const maxScrollTop = () => scroller.scrollHeight - scroller.clientHeight;
      // Has to be read before apply(), which can change the area's height. With scrollHeight 1000,
      // clientHeight 600 and scrollTop 300, 100 remain below. If clientHeight then drops to 400,
      // the target is 500 plus offsetTop minus inset.
      const remainingBelow = maxScrollTop() - scroller.scrollTop;
      apply();
      if (offsetTop !== 0) scroller.scrollTo({ top: offsetTop - inset + maxScrollTop() - remainingBelow });
    }, KEYBOARD_SLIDE_MS);
  });
}
