import { IDBFactory } from "fake-indexeddb";
import { expect, it } from "vitest";
import { IdbDatabase } from "./idb_database.ts";
import { IdbDatabaseHolder } from "./idb_database_holder.ts";

/** A database that gains a store "v1", "v2" and so on with each version. */
function holderOf(factory: IDBFactory, version: number) {
  return new IdbDatabaseHolder(
    {
      name: "designs",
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

  const newer = holderOf(factory, 3);
  expect((await newer.openDatabase()).objectStoreNames).toEqual(["v1", "v2", "v3"]);
  expect(
    await newer.runInTransaction("v1", "readonly", (transaction) => transaction.objectStore("v1").get(1)),
  ).toBe("kept");
  await expect(older.openDatabase()).rejects.toThrow(
    "Current DB version 3 is greater than maximum allowed 1",
  );
});

it("undoes the writes of work that throws, and hands on the work's own error", async () => {
  const holder = holderOf(new IDBFactory(), 1);
  const failing = holder.runInTransaction("v1", "readwrite", async (transaction) => {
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
  await expect.poll(() => factory.databases()).toEqual([]);
});
