import { readBootstrap } from "#base/bootstrap/read_bootstrap.ts";
import { UiBootstrap } from "#schemas/bootstrap/ui_bootstrap.ts";

/** The "ui" section, with the overrides of the page's address where it allows them. */
export function readUiBootstrap(): UiBootstrap {
  const { enableOverrides } = readBootstrap("ui", UiBootstrap.deserialize);
  return readBootstrap("ui", UiBootstrap.deserialize, { applyOverrides: enableOverrides });
}
