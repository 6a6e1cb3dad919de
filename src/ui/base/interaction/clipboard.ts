import { checkState } from "#base/preconditions.ts";

/** Copies through a hidden field, which needs no permission. */
export async function copyToClipboard(text: string, document: Document): Promise<void> {
  const { activeElement } = document;
  const field = document.createElement("input");
  field.dataset.focusLockExcepted = "true";
  field.style.cssText = "position: absolute; left: -9999px";
  field.value = text;
  field.readOnly = true;
  document.body.append(field);
  try {
    field.select();
    checkState(document.execCommand("copy"), "Copy must be successful");
  } finally {
    field.remove();
    // Selecting took the focus.
    if (activeElement instanceof HTMLElement) activeElement.focus({ preventScroll: true });
  }
}

/** Copies by whichever means works, and rejects if none does. */
export async function writeToClipboard(text: string, view: Window = window): Promise<void> {
  const { clipboard } = view.navigator;
  // Only secure contexts have one.
  if (!clipboard) return copyToClipboard(text, view.document);
  try {
    await clipboard.writeText(text).catch(() => copyToClipboard(text, view.document));
  } catch (cause) {
    throw new Error("Failed to copy", { cause });
  }
}
