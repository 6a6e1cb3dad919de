/*
 * Plays a series of launches against one set of persisted settings and checks which key each
 * launch gets, what stays stored and what is reported. Each launch builds a new manager, so the
 * key can only carry over through those settings. The access argument decides how the system's
 * store of secrets behaves.
 */
import { expect, it, vi } from "vitest";
import { checkState } from "#base/preconditions.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { createEncryptionKeyManager } from "./encryption_key_manager.ts";

async function install() {
  const foundation = await createFoundationFixture();
  const analyticsService = new RecordingAnalyticsClient();
  // Granted wraps and unwraps, refused does neither and reports encryption as unavailable, and
  // reset wraps new text but cannot unwrap what an earlier launch stored.
  function launch(access: "granted" | "refused" | "reset") {
    const safeStorage = {
      encryptString(text: string) {
        checkState(access !== "refused", "locked");
        return Buffer.from(text).reverse();
      },
      decryptString(bytes: Buffer) {
        checkState(access === "granted", "locked");
        // Reversing works in place, so the copy keeps the caller's bytes intact.
        return Buffer.from(bytes).reverse().toString();
      },
      isEncryptionAvailable: () => access !== "refused",
    };
    return createEncryptionKeyManager({ ...foundation, analyticsService, safeStorage }).getKey();
  }
  const stored = () => foundation.persistedSettingsStore.get().encryptionKeySettings;
  return { ...foundation, analyticsService, launch, stored };
}

it("makes one key for an installation and stores it only wrapped", async () => {
  const { launch, stored } = await install();
  const key = launch("granted") ?? "";

  expect(key).toMatch(/^[0-9a-f]{64}$/);
  expect(stored()).toEqual({ "A?": "A", A: Buffer.from(key).reverse().toString("base64") });
  expect(launch("granted")).toBe(key);
});

it("goes without a key while access is refused, and starts afresh only once the secret is gone", async () => {
  const { analyticsService, errorService, launch, stored } = await install();
  expect(launch("refused")).toBeUndefined();
  expect(stored()).toBeUndefined();

  const firstKey = launch("granted");
  // A locked store of secrets leaves the wrapped key where it is, so the next granted launch
  // unwraps the same one.
  expect(launch("refused")).toBeUndefined();
  expect(launch("granted")).toBe(firstKey);
  expect(launch("reset")).toBeUndefined();
  expect(stored()).toEqual({ "A?": "B" });
  expect(launch("granted")).not.toBeOneOf([firstKey, undefined]);

  // The first refusal met no stored key, the second and the reset did.
  expect(analyticsService.propertiesOf("safe_storage_access_denied")).toEqual([
    { accessed_previously: false },
    { accessed_previously: true },
    { accessed_previously: true },
  ]);
  expect(errorService.messages).toEqual(Array(3).fill("Safe Storage Access denied locked"));
});

it("goes without a key while the settings cannot be written, and does not blame the store of secrets", async () => {
  const { analyticsService, errorService, launch, persistedSettingsStore } = await install();
  const fillDisk = () =>
    vi.spyOn(persistedSettingsStore, "set").mockImplementationOnce(() => {
      throw new Error("disk full");
    });
  fillDisk();
  expect(launch("granted")).toBeUndefined();
  expect(errorService.messages).toEqual(["disk full"]);
  expect(analyticsService.propertiesOf("safe_storage_access_denied")).toEqual([]);

  const key = launch("granted");
  fillDisk();
  // The unset state cannot be written here, so the wrapped key survives and the next granted
  // launch still finds it.
  expect(launch("reset")).toBeUndefined();
  expect(launch("granted")).toBe(key);
});
