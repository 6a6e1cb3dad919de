/*
 * Checks how version 1.2.0 is rated against various minimum versions, and when the configuration
 * cannot be fetched.
 */
import { expect, it, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { fetchUrgency } from "./urgency.ts";

const minimums = (hardMinimumVersion: string, softMinimumVersion: string) =>
  vi.fn().mockResolvedValue({ config: { appUpdate: { hardMinimumVersion, softMinimumVersion } } });

// The hard minimum 1.10.0 would sort before 1.2.0 as plain text, so the first row also proves a
// numeric comparison. Versions equal to a minimum satisfy it, and early generations get an
// optional update where later ones stay silent.
it.each([
  ["below the hard minimum", "REQUIRED", minimums("1.10.0", "0.0.0"), true],
  ["below the soft minimum", "OPTIONAL", minimums("1.2.0", "1.3.0"), true],
  ["at both minimums", "SILENT", minimums("1.2.0", "1.2.0"), true],
  ["for an early generation", "OPTIONAL", minimums("1.2.0", "1.2.0"), false],
  ["without the configuration", "REQUIRED", vi.fn().mockRejectedValue(new Error("offline")), true],
])("%s an update is %s", async (_, urgency, getDesktopConfigurations, hasSoftMinimum) => {
  const deps = {
    appVersion: "1.2.0",
    desktopService: { getDesktopConfigurations },
    errorService: new RecordingErrorService(),
    logger: new RecordingLogger(),
  };
  expect(await fetchUrgency(deps, { hasSoftMinimum })).toBe(urgency);
});
