import { isObject } from "#base/guards.ts";

// Browsers identify these failures by name or by a legacy code.
const SECURITY_ERRORS = new Set<unknown>(["SecurityError", 18]);
const QUOTA_ERRORS = new Set<unknown>([
  "QuotaExceededError",
  "QUOTA_EXCEEDED_ERR",
  "NS_ERROR_DOM_QUOTA_REACHED",
  "NS_ERROR_FILE_NO_DEVICE_SPACE",
  "NS_ERROR_NOT_AVAILABLE",
  22,
  1014,
]);

interface StorageOwner {
  readonly localStorage?: Pick<Storage, "getItem" | "setItem" | "removeItem"> | null;
}

/** Whether local storage exists and may be used. One that is full counts: it can still be read. */
export function probeLocalStorage(
  owner: StorageOwner | undefined = globalThis.window,
  probe = "pelkoLocalStorageTest",
): boolean {
  try {
    const storage = owner?.localStorage;
    if (!storage) return false;
    storage.getItem(probe);
    storage.setItem(probe, probe);
    const readBack = storage.getItem(probe);
    storage.removeItem(probe);
    return readBack === probe;
  } catch (error) {
    if (isAmong(SECURITY_ERRORS, error)) return false;
    if (isAmong(QUOTA_ERRORS, error)) return true;
    throw error;
  }
}

function isAmong(namesAndCodes: ReadonlySet<unknown>, error: unknown): boolean {
  return isObject(error) && (namesAndCodes.has(error.name) || namesAndCodes.has(error.code));
}
