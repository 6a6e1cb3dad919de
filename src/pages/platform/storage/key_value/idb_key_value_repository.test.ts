/*
 * Runs the key-value repository against an in-memory IndexedDB, and the error categories on their
 * own. Several repositories over one store name play the part of several pages. Broken records are
 * written through a raw connection, because the repository itself writes only well-formed ones.
 */
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, it, vi } from "vitest";
import * as Proto from "#base/proto/proto.ts";
import { IdbDatabase, YIELDING_MODE } from "../indexed_db/idb_database.ts";
import { categorizeIdbError } from "./categorize_idb_error.ts";
import { createIdbKeyValueRepository } from "./idb_key_value_repository.ts";

const Counter = Proto.createMessage(() => ({ count: Proto.requiredInt32(1) }));
const openCounters = () => createIdbKeyValueRepository({ storeName: "counters", serializer: Counter });

// A new factory for each test, so that no records carry over. The last test needs the global as
// well: without it, categorizeIdbError would count the SyntaxError as an unusable database.
beforeEach(() => void vi.stubGlobal("indexedDB", new IDBFactory()));

it("loses no update between pages, and deletes what the updater gives up", async () => {
  const pages = [openCounters(), openCounters(), openCounters()];
  // Each update reads and writes within one transaction, so the three run one after another on
  // "a": 0 + 1, 1 + 1, 2 + 1. If the reads could overlap, the count would end below 3.
  await Promise.all(
    pages.map((page) => page.update(["a", "b"], (current) => ({ count: (current?.count ?? 0) + 1 }))),
  );
  await openCounters().update("b", () => undefined);
  expect((await openCounters().getAll()).items).toEqual([{ key: "a", value: { count: 3 } }]);
});

it("reads the sound records beside broken ones, without quoting those", async () => {
  const counters = openCounters();
  await counters.put("sound", { count: 1 });
  const database = await IdbDatabase.open({ name: "counters", mode: YIELDING_MODE });
  const store = database.transaction("counters", "readwrite").objectStore("counters");
  // "foreign" has no record field and fails the shape check. "garbled" passes it, since its record
  // is an object, and fails later in the serializer.
  await Promise.all([
    store.put({ key: "foreign", secret: "x" }),
    store.put({ key: "garbled", record: { A: "one" } }),
  ]);

  const { items, errors } = await counters.getAll();
  expect(items).toEqual([{ key: "sound", value: { count: 1 } }]);
  // The length is that of {"key":"foreign","secret":"x"}, 30 characters. The message gives field
  // names and kinds, but not the value "x".
  expect(errors.map(({ key, error }) => [key, error.message])).toEqual([
    ["foreign", 'Unexpected record received: {"key":"string","secret":"string"}. Record length: 30.'],
    ["garbled", "Failed to deserialize stored data"],
  ]);
});

it.each([
  [new DOMException("", "QuotaExceededError"), "Quota exceeded", undefined],
  [new DOMException("", "AbortError"), "IndexedDb Database Error", 0],
  ["Internal error opening backing store", "IndexedDb Database Error", 0],
  [
    new DOMException("Failed to read large IndexedDB value", "AbortError"),
    "Failed to read large IndexedDB value",
    0.01,
  ],
  [new SyntaxError("ours"), "ours", undefined],
])("categorizes %s", (thrown, message, sampleRate) => {
  // Categorized twice, so that each case also shows that a second pass changes nothing.
  const error = categorizeIdbError(categorizeIdbError(thrown));
  expect([error.message, Reflect.get(error, "sampleRate")]).toEqual([message, sampleRate]);
});
