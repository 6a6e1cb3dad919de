import type { WithFeatures } from "./desktop_features.ts";

/** What the process does once it has started. These listeners last as long as it does. */
export function installReactions({ app }: WithFeatures): void {
  // Without a listener the shell would quit with its last window, hidden ones included.
  app.on("window-all-closed", () => {});
}
