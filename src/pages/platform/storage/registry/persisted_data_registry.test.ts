/*
 * Fills a registry with databases of different owners and checks what deleteData leaves, in the
 * registry and in the databases themselves. One connection stays open to play another page that
 * blocks a deletion.
 */
import { IDBFactory } from "fake-indexeddb";
import { expect, it } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { IdbDatabase } from "../indexed_db/idb_database.ts";
import { PersistedDataRegistry } from "./persisted_data_registry.ts";
import { PersistedDataKind, PersistedDataScopeKey } from "./registry_item.ts";

it("deletes other users' databases, and empties one that another page holds open", async () => {
  const factory = new IDBFactory();
  const registry = new PersistedDataRegistry({ errorService: new RecordingErrorService(), factory });
  async function createDatabase(name: string, ...userIds: string[]) {
    const scopes = userIds.map((value) => ({ key: PersistedDataScopeKey.USER, value }));
    // Registers before creating, so that no database exists without an entry.
    await registry.register({ name, kind: PersistedDataKind.INDEXED_DB, scopes });
    return IdbDatabase.open(
      {
        name,
        mode: { type: "WAIT" },
        upgrade: (database) => void database.createObjectStore("rows").put("private", 1),
      },
      factory,
    );
  }
  (await createDatabase("ada", "ada")).close();
  (await createDatabase("ben", "ben")).close();
  (await createDatabase("shared")).close();
  const held = await createDatabase("held", "ben");
  const registered = async () => (await registry.getAll()).map(({ name }) => name);

  // "ada" is kept by its owner and "shared" for having none, while "ben" goes. "held" belongs to
  // ben too, but its open connection blocks the deletion: it stays registered and loses its rows.
  await registry.deleteData(new Set(["ada"]));
  expect(await registered()).toEqual(["ada", "held", "shared"]);
  expect(await held.transaction("rows", "readonly").objectStore("rows").count()).toBe(0);

  held.close();
  // With the connection closed and nobody to keep, the remaining three go, "shared" included.
  await registry.deleteData(new Set());
  expect(await registered()).toEqual([]);
  // The registry does not list itself, so its own database is left.
  expect(await factory.databases()).toEqual([{ name: "persisted_data_registry", version: 1 }]);
});
