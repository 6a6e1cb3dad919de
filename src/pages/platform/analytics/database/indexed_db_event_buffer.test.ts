/*
 * Runs the event buffer against an in-memory IndexedDB. Each test starts with a new factory and so
 * with an empty database, and further buffers on the same factory stand for other pages that share
 * it. Sizes are measured from a stored event instead of being written down, so the tests do not
 * depend on how an event's size is estimated.
 */
import { IDBFactory } from "fake-indexeddb";
import { beforeEach, expect, it, vi } from "vitest";
import { createTrackEvent } from "#services/analytics/testing/analytics_events.ts";
import { IdbDatabase, YIELDING_MODE } from "../../storage/indexed_db/idb_database.ts";
import {
  EventStorageQuotaExceededError,
  IndexedDbBufferError,
  IndexedDbEventBuffer,
} from "./indexed_db_event_buffer.ts";

/**
 * Both the database and its event store have this name, which lets a test reach the records
 * directly.
 */
const NAME = "analytics_event_v2";
const event = (eventId: string, userId?: string) => createTrackEvent({ eventId, userId });

let factory: IDBFactory;
let buffer: IndexedDbEventBuffer;

beforeEach(() => {
  factory = new IDBFactory();
  buffer = new IndexedDbEventBuffer(factory);
});

const idsFor = async (userId?: string) =>
  (await buffer.getAllByUserId(userId)).map(({ eventContext }) => eventContext.eventId);
const usedBytes = async () => (await buffer.getStorageUsage()).totalBufferByteSize;

it("gives a user's events, then those without a user, whichever page stored them", async () => {
  const events = [event("a"), event("c", "u1"), event("d", "u2"), event("b", "u1")];
  await Promise.all(events.map((each) => new IndexedDbEventBuffer(factory).put(each)));
  // Within one owner the index orders by event id, so "b" precedes "c" although it was put later.
  // The event of "u2" is left out.
  expect(await buffer.getAllByUserId("u1")).toEqual([events[3], events[1], events[0]]);
  expect(await idsFor()).toEqual(["a"]);
});

it("refuses events at either limit, until there is room again", async () => {
  await buffer.put(event("a"));
  const size = await usedBytes();
  const putWithin = (maxEvents: number, maxBytes: number) =>
    new IndexedDbEventBuffer(factory, { maxEvents, maxBytes }).put(event("b"));

  await expect(putWithin(1, Infinity)).rejects.toThrow(EventStorageQuotaExceededError);
  // Both events have the same size, so the total would be exactly 2 * size: reaching the limit is
  // already too much.
  await expect(putWithin(2, 2 * size)).rejects.toThrow(EventStorageQuotaExceededError);
  expect(await idsFor()).toEqual(["a"]);
  await buffer.bulkDelete([event("a")]);
  // With the buffer empty again, the new total is size, one byte below this limit.
  await putWithin(1, size + 1);
  expect(await idsFor()).toEqual(["b"]);
});

it("counts the bytes that are really stored", async () => {
  await buffer.put(event("a"));
  const size = await usedBytes();
  await buffer.put(event("b"));
  // The same id replaces the record, so its old size is taken off before the new one is added.
  await buffer.put(event("b"));
  expect(await usedBytes()).toBe(2 * size);

  const changed = createTrackEvent({ eventId: "b", clockSkewMs: 5000 });
  // Only the first "b" finds a record. The repeated key and the unknown one must take nothing off
  // the total.
  await buffer.bulkDelete([changed, changed, event("gone")]);
  expect(await usedBytes()).toBe(size);
});

it("deletes a record that does not decode, and gives the rest", async () => {
  await buffer.put(event("b"));
  const database = await IdbDatabase.open({ name: NAME, mode: YIELDING_MODE }, factory);
  await database
    .transaction(NAME, "readwrite")
    .objectStore(NAME)
    .put({ event: { "A?": "Z" }, user_id: "null" }, "a");

  expect(await idsFor()).toEqual(["b"]);
  // The count is down to one because the read above also deleted the damaged record.
  expect(await buffer.getStorageUsage()).toMatchObject({ totalEventCount: 1 });
});

it("starts afresh when its database is deleted", async () => {
  await buffer.put(event("a"));
  await IdbDatabase.delete({ name: NAME }, factory);
  await buffer.put(event("b"));
  expect(await idsFor()).toEqual(["b"]);
});

it("does not try again to open a database that has failed to", async () => {
  const open = vi.spyOn(factory, "open").mockImplementation(() => {
    throw new DOMException("Denied", "SecurityError");
  });
  await expect(buffer.put(event("a"))).rejects.toThrow(IndexedDbBufferError);
  await expect(idsFor()).rejects.toMatchObject({ name: "SecurityError", message: "Denied" });
  expect(open).toHaveBeenCalledOnce();
});
