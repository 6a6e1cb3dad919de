import { memoize } from "#base/memoize.ts";
import { readUiBootstrap } from "#services/bootstrap/read_ui_bootstrap.ts";

const exposesTestIds = memoize(() => readUiBootstrap().exposeTestIds);

/** One of the kit's own test ids, which only pages that ask for them carry. Call it while rendering. */
export function kitTestId(id: string): string | undefined {
  return exposesTestIds() ? id : undefined;
}
