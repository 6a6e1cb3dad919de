import { expect, it } from "vitest";
import { probeLocalStorage } from "./probe_local_storage.ts";

function ownerFailingWith(name?: string) {
  const items = new Map<string, string>();
  const localStorage = {
    getItem: (key: string) => items.get(key) ?? null,
    removeItem: (key: string) => items.delete(key),
    setItem(key: string, value: string) {
      // Reading still works here, as in a browser whose storage is full.
      if (name) throw new DOMException("refused", name);
      items.set(key, value);
    },
  };
  return { items, localStorage };
}

it("accepts working and full storage, and leaves nothing in it", () => {
  const owner = ownerFailingWith();
  // A size of 0 shows that the probe item was removed again.
  expect([probeLocalStorage(owner), owner.items.size]).toEqual([true, 0]);
  expect(probeLocalStorage(ownerFailingWith("QuotaExceededError"))).toBe(true);
});

it("rejects missing and forbidden storage, and hides no other failure", () => {
  expect(probeLocalStorage({ localStorage: null })).toBe(false);
  expect(probeLocalStorage(ownerFailingWith("SecurityError"))).toBe(false);
  // A name in neither the security nor the quota set must reach the caller.
  expect(() => probeLocalStorage(ownerFailingWith("UnknownError"))).toThrow("refused");
});
