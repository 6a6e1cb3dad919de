import { type DOMAttributes, type KeyboardEvent, type SyntheticEvent, useEffect, useState } from "react";

export function stopEvent(event: SyntheticEvent): void {
  event.stopPropagation();
  event.preventDefault();
}

const GUARD = {
  onClick: stopEvent,
  onClickCapture: stopEvent,
  onMouseDownCapture: stopEvent,
  onMouseUpCapture: stopEvent,
  onKeyDownCapture(event: KeyboardEvent) {
    if (event.code === "Enter" || event.code === "Space") stopEvent(event);
  },
  "aria-disabled": true,
};

/** Keeps a control from being activated. Unlike the `disabled` attribute, it can still be focused and read out. */
export function disabledPressHandlers(disabled: boolean | undefined): DOMAttributes<HTMLElement> {
  return disabled ? GUARD : {};
}

/** The value on the first render, and false from then on. */
export function useInitialValueUntilMounted(value: boolean): boolean {
  const [current, setCurrent] = useState(value);
  useEffect(() => setCurrent(false), []);
  return current;
}
