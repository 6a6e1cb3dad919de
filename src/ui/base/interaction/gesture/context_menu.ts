import { isEditableElement } from "../key_combinations/key_listener.ts";

/** Whether an input is there only to catch the keyboard for something else. */
function isHiddenInput(target: EventTarget): boolean {
  return target instanceof Element && target.hasAttribute("data-hidden-input");
}

/** Keeps the native menu away, except where the user edits text and may want to paste. */
export function preventContextMenu(event: Event & { explicitOriginalTarget?: EventTarget }): void {
  const targets = [document.activeElement, event.explicitOriginalTarget ?? event.target];
  const isEditing = targets.some((target) => target && isEditableElement(target) && !isHiddenInput(target));
  if (!isEditing) event.preventDefault();
}
