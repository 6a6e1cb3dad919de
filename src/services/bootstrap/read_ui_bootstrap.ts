import { readBootstrap } from "#base/bootstrap/read_bootstrap.ts";
import { UiBootstrap } from "#schemas/bootstrap/ui_bootstrap.ts";

/** The "ui" section, with the overrides of the page's address where it allows them. */
export function readUiBootstrap(read = readBootstrap): UiBootstrap {
  const { enableOverrides } = read("ui", UiBootstrap.deserialize);
  return read("ui", UiBootstrap.deserialize, { applyOverrides: enableOverrides });
}
