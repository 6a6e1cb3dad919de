/*
 * Runs the plugin and its store together on an in-memory IndexedDB and checks what is left there.
 * Events go in through track, and readStored reads them back over a connection of its own, so the
 * checks see what was committed. Each reading also compares the running total with the records.
 */
import { IDBFactory } from "fake-indexeddb";
import { expect, it } from "vitest";
import { isObject } from "#base/guards.ts";
import { NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import { estimateEventSize } from "#services/analytics/dispatch/event_size.ts";
import { IdbDatabase, YIELDING_MODE } from "../../../storage/indexed_db/idb_database.ts";
import { clientEvent } from "../../testing/client_events.ts";
import { EventRewindPlugin } from "./event_rewind_plugin.ts";
import { EventRewindStore } from "./event_rewind_store.ts";
import { SupportHelpSignal } from "./support_help_signal.ts";

/**
 * The factory is new for each call, so tests share no database. Without limits the store uses its
 * own defaults.
 */
function setUp(limits?: { maxRecords: number; maxBytes: number }) {
  const factory = new IDBFactory();
  const store = new EventRewindStore(factory, limits);
  const plugin = new EventRewindPlugin(store, { effectiveType: "4g" });

  async function readStored() {
    const database = await IdbDatabase.open({ name: "event_rewind", mode: YIELDING_MODE }, factory);
    const readAll = (name: string) => database.transaction(name, "readonly").objectStore(name).getAll();
    const [records, metadata] = await Promise.all([readAll("event_rewind"), readAll("metadata")]);
    // Entries come in the order of their keys, and total_bytes sorts after device_context, so the
    // total is last, also after a reset, when it stands alone.
    expect(metadata.at(-1), "the running total").toEqual({ value: estimateEventSize(records) });
    return {
      deviceContext: await store.readDeviceContext(database.transaction("metadata", "readonly")),
      signals: records.filter(isObject).map(({ signal }) => SupportHelpSignal.deserialize(signal)),
    };
  }
  return { plugin, readStored };
}

it("keeps the listed events with a summary of their context, until a reset", async () => {
  const { plugin, readStored } = setUp();
  const event = clientEvent("publish_failed", {
    reason: "quota",
    performance_context: { duration: 1 },
    editing_context: { access_role: "OWNER", design_id: "D1", page_height: null, page_width: 800 },
  });
  const deviceContext = { ...event.deviceContext, network: { status: NetworkStatus.OFFLINE, wifi: true } };
  await plugin.track({ ...event, deviceContext });
  await plugin.track(clientEvent("Publish_failed"));

  const stored = await readStored();
  expect(stored.deviceContext).toEqual(deviceContext);
  // The summary follows the order of the plugin's key list, hence page_width before access_role.
  // The null height and the unlisted design_id are gone, and wifi comes from the device context,
  // as the given connection has no type.
  expect(stored.signals).toEqual([
    {
      eventName: "publish_failed",
      timestamp: event.eventContext.createdAt,
      signalType: 1,
      properties: '{"reason":"quota"}',
      context: {
        editingContext: '{"page_width":800,"access_role":"OWNER"}',
        network: { connectionType: "wifi", networkType: "4g", saveData: false, status: "offline" },
      },
    },
  ]);

  await plugin.reset();
  expect(await readStored()).toEqual({ deviceContext: undefined, signals: [] });
});

it("evicts by the time of the event, for the count and for the size", async () => {
  const { plugin, readStored } = setUp({ maxRecords: 2, maxBytes: 2000 });
  const track = (createdAt: string, text = "") =>
    plugin.track(clientEvent("design_opened", { text }, { createdAt }));
  const times = async () => (await readStored()).signals.map(({ timestamp }) => timestamp);

  // With room for 2, the third put finds 2 records and drops the one stamped 1, although 2 was
  // stored before it.
  await Promise.all([track("2"), track("1"), track("3")]);
  expect(await times()).toEqual(["2", "3"]);
  // This record alone exceeds 2000 bytes. It pushes out the others and is kept nonetheless, until
  // the next put evicts it for its size.
  await track("4", "x".repeat(2000));
  expect(await times()).toEqual(["4"]);
  await track("5");
  expect(await times()).toEqual(["5"]);
});
