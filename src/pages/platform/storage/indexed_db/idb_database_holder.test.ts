/*
 * Runs the holder, the builder and the database together against an in-memory IndexedDB. Each test
 * makes its own factory and so starts empty, while two holders on one factory play two pages of
 * different age. The tests go through upgrades, blocked upgrades, undone work and probes.
 */
import { IDBFactory } from "fake-indexeddb";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { OperationBlockedError } from "./errors.ts";
import { IdbDatabase } from "./idb_database.ts";
import { IdbDatabaseHolder } from "./idb_database_holder.ts";

/** A database that gains a store "v1", "v2" and so on with each version. */
function holderOf(factory: IDBFactory, version: number) {
  return new IdbDatabaseHolder(
    {
      name: "designs",
      // The holder passes a new builder for each connection, so the steps are added again every
      // time.
      build(builder) {
        for (let to = 1; to <= version; to++)
          builder.addVersionStep({
            from: to - 1,
            to,
            upgrade: (database) => database.createObjectStore(`v${to}`),
          });
        return builder.build();
      },
    },
    factory,
  );
}

it("runs only the missing steps, and an older page steps aside and then refuses the newer database", async () => {
  const factory = new IDBFactory();
  const older = holderOf(factory, 1);
  await older.runInTransaction("v1", "readwrite", (transaction) =>
    transaction.objectStore("v1").put("kept", 1),
  );

  // The older holder is still connected here. Its connection closes itself when the upgrade is
  // announced, so the next `openDatabase` of that holder has to open again.
  const newer = holderOf(factory, 3);
  expect((await newer.openDatabase()).objectStoreNames).toEqual(["v1", "v2", "v3"]);
  expect(
    await newer.runInTransaction("v1", "readonly", (transaction) => transaction.objectStore("v1").get(1)),
  ).toBe("kept");
  await expect(older.openDatabase()).rejects.toThrow(
    "Current DB version 3 is greater than maximum allowed 1",
  );
});

describe("an upgrade that another page blocks", () => {
  async function blockUpgrade() {
    // Only the clock behind the ten-second limit is faked, and other scheduling goes on as usual.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
    onTestFinished(() => void vi.useRealTimers());
    const factory = new IDBFactory();
    // In `WAIT` mode a connection does not close on a version change, which is what blocks the
    // upgrade to 2.
    const blocker = await IdbDatabase.open({ name: "designs", version: 1, mode: { type: "WAIT" } }, factory);
    // Spied on only now, so the blocker's own open is not counted.
    const open = vi.spyOn(factory, "open");
    const holder = holderOf(factory, 2);
    const opening = holder.openDatabase();
    // The probe, the upgrade and the fallback.
    await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(3));
    // Wrapped in an object, because an async function that returned the promise itself would wait
    // for it.
    return { blocker, holder, opening };
  }

  it("gives the old version if that page lets go", async () => {
    const { blocker, opening } = await blockUpgrade();
    blocker.close();
    // The refused upgrade gets its turn first and is undone, so the fallback behind it still finds
    // version 1.
    expect((await opening).version).toBe(1);
  });

  it("fails if it does not, as do the opens behind it, and succeeds once it has", async () => {
    const { blocker, holder, opening } = await blockUpgrade();
    // The first attempt is stuck in its fallback. The second starts afresh, since the holder
    // forgets a failed open, and is stuck in its probe.
    for (const attempt of [() => opening, () => holder.openDatabase()]) {
      // The expectation is attached before the clock moves, so the rejection already has a handler
      // when it comes.
      const failing = expect(attempt()).rejects.toThrow(OperationBlockedError);
      await vi.advanceTimersByTimeAsync(10_000);
      await failing;
    }
    blocker.close();
    expect((await holder.openDatabase()).version).toBe(2);
  });
});

it("undoes the writes of work that throws, and hands on the work's own error", async () => {
  const holder = holderOf(new IDBFactory(), 1);
  const failing = holder.runInTransaction("v1", "readwrite", async (transaction) => {
    // Awaited, so that the write has succeeded within the transaction before the throw undoes it.
    await transaction.objectStore("v1").put("lost", 1);
    throw new Error("changed my mind");
  });
  await expect(failing).rejects.toThrow("changed my mind");
  expect(
    await holder.runInTransaction("v1", "readonly", (transaction) => transaction.objectStore("v1").count()),
  ).toBe(0);
});

it("leaves no database behind a probe", async () => {
  const factory = new IDBFactory();
  expect(
    await IdbDatabase.probeExistingDatabase({ name: "absent", mode: { type: "WAIT" } }, factory),
  ).toBeUndefined();
  // The probe answers before its aborted creation is fully undone, hence the polling.
  await expect.poll(() => factory.databases()).toEqual([]);
});
