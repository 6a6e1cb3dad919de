/*
 * Keeps one random key per installation in the persisted settings, wrapped by Electron's
 * safeStorage, and hands it out unwrapped. The stored state is either a wrapped key or unset, and
 * it decides whether a request unwraps or creates. Failures of safeStorage are tracked and
 * reported as denials, failed writes are reported as plain errors, and in both cases the caller
 * gets undefined instead of an exception.
 */
import { randomBytes } from "node:crypto";
import type { SafeStorage } from "electron";
import { buildSettings } from "#base/build_settings.ts";
import * as Proto from "#base/proto/proto.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { SafeStorageAccessDeniedEvent } from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { PersistedSettingsProp } from "./persisted_settings_prop.ts";
import type { PersistedSettingsStore } from "./persisted_settings_store.ts";

const EncryptionKeySettings = Proto.createOneof("key", () => [
  { key: Proto.constantString(1, "ENCRYPTED_KEY"), encryptedKey: Proto.requiredBytes(1) },
  { key: Proto.constantString(2, "UNSET_KEY") },
]);
type EncryptionKeySettings = Proto.Infer<typeof EncryptionKeySettings>;

interface Collaborators {
  analyticsService: Pick<AnalyticsClient, "track">;
  errorService: Pick<ErrorService, "errorException">;
  safeStorage: Pick<SafeStorage, "decryptString" | "encryptString" | "isEncryptionAvailable">;
}

/** Hands out the keys of the encrypted stores. */
export class EncryptionKeyManager {
  constructor(
    private readonly deps: Collaborators & {
      encryptionKeySettingsStore: PersistedSettingsProp<EncryptionKeySettings>;
      generateKey: () => string;
    },
  ) {}

  /** This installation's own key, made at first use. There is none while the system's store of secrets refuses. */
  getKey(): string | undefined {
    // Nothing is cached: every call reads the stored state again, and one that finds it unset
    // makes a new key.
    const settings = this.deps.encryptionKeySettingsStore.get();
    return settings.key === "ENCRYPTED_KEY" ? this.unwrapKey(settings.encryptedKey) : this.createKey();
  }

  /** The key under which earlier versions kept the tab state. */
  getFallbackKey(): string {
    return buildSettings.fallbackStoreKey;
  }

  private unwrapKey(encryptedKey: Uint8Array): string | undefined {
    const { safeStorage } = this.deps;
    try {
      return safeStorage.decryptString(Buffer.from(encryptedKey));
    } catch (error) {
      this.reportDenial(error, { accessedPreviously: true });
      // Unless the store of secrets is only locked, ours is gone for good, and the next launch starts afresh.
      if (safeStorage.isEncryptionAvailable()) this.keep({ key: "UNSET_KEY" });
      // No replacement is made in the same call, so this caller goes without a key even when the
      // state has just become unset.
      return undefined;
    }
  }

  private createKey(): string | undefined {
    const key = this.deps.generateKey();
    try {
      const encryptedKey = this.deps.safeStorage.encryptString(key);
      // What is saved under a key that the next launch lacks could never be read.
      return this.keep({ key: "ENCRYPTED_KEY", encryptedKey }) ? key : undefined;
    } catch (error) {
      this.reportDenial(error, { accessedPreviously: false });
      return undefined;
    }
  }

  /**
   * Catches its own failure and answers false, because createKey calls it inside a try block: an
   * exception from a full disk would otherwise be reported there as a denial by safeStorage.
   */
  private keep(settings: EncryptionKeySettings): boolean {
    try {
      this.deps.encryptionKeySettingsStore.set(settings);
      return true;
    } catch (error) {
      this.deps.errorService.errorException(error);
      return false;
    }
  }

  /**
   * The flag is true when a stored key could not be unwrapped and false when a new key could not
   * be wrapped. The event gets it as a boolean, the error tag as text.
   */
  private reportDenial(error: unknown, { accessedPreviously }: { accessedPreviously: boolean }): void {
    this.deps.analyticsService.track(SafeStorageAccessDeniedEvent, { accessedPreviously });
    this.deps.errorService.errorException(error, {
      errorMessagePrefix: "Safe Storage Access denied",
      tags: new Map([["accessedPreviously", String(accessedPreviously)]]),
    });
  }
}

export function createEncryptionKeyManager({
  persistedSettingsStore,
  ...collaborators
}: Collaborators & { persistedSettingsStore: PersistedSettingsStore }): EncryptionKeyManager {
  return new EncryptionKeyManager({
    ...collaborators,
    encryptionKeySettingsStore: new PersistedSettingsProp<EncryptionKeySettings>({
      ...EncryptionKeySettings,
      persistedSettingsStore,
      propKey: "encryptionKeySettings",
      defaultValue: { key: "UNSET_KEY" },
    }),
    // 32 random bytes become 64 hexadecimal characters, and that text, not the bytes, is what gets
    // wrapped and handed out.
    generateKey: () => randomBytes(32).toString("hex"),
  });
}
