import { gte, lte } from "semver";
import type { ErrorMessageFilter } from "#schemas/api/desktop/desktop_configuration.ts";

/** The server can silence a known error for the range of versions that have it. */
export function isErrorMessageFiltered({
  appVersion,
  filters,
  message,
}: {
  appVersion: string;
  filters: readonly ErrorMessageFilter[];
  message: string | undefined;
}): boolean {
  if (!message) return false;
  return filters.some(({ pattern, fromVersion, toVersion }) => {
    try {
      return gte(appVersion, fromVersion) && lte(appVersion, toVersion) && new RegExp(pattern).test(message);
    } catch {
      // A malformed filter matches nothing. Reporting it would pass through here again.
      return false;
    }
  });
}
