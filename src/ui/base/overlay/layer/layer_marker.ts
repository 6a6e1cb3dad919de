import * as stylex from "@stylexjs/stylex";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { classNamesOf } from "#ui/base/styles/style_list.ts";

const styles = stylex.create({
  marker: { position: "relative" },
  inner: { position: "relative", zIndex: 0 },
});

/** The marker holds a layer's place in the document: its own content in `inner`, and its nested layers. */
export function createLayerElements(document: Document) {
  const marker = document.createElement("div");
  marker.dataset.isLayerMarker = "true";
  marker.classList.add(...classNamesOf(styles.marker));
  // Touch browsers only send clicks from elements that listen for them, and outside presses depend on those.
  marker.onclick = () => {};

  const inner = marker.appendChild(document.createElement("div"));
  inner.classList.add(...classNamesOf(styles.inner));
  const testId = kitTestId("3cas8kv");
  if (testId) inner.dataset.testid = testId;
  return { marker, inner };
}

/** Markers stay together at the start of their container, in the order in which they opened. */
export function insertLayerMarker(marker: HTMLElement, container: Element): void {
  const lastMarker = [...container.children].findLast((child) => child.hasAttribute("data-is-layer-marker"));
  if (lastMarker) lastMarker.after(marker);
  else container.prepend(marker);
}
