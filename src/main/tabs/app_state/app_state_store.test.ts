/*
 * Checks how saved arrangements are encoded and how two stores are combined into one. In-memory
 * stores stand in for files, and their raw content is compared with what the state stores read and
 * write. The compact form must stay stable, or arrangements already saved could not be read.
 */
import { expect, test } from "vitest";
import { InMemoryStore, type StoreContent } from "#main/foundation/stores/store.ts";
import { WindowMode } from "../window/window_state.ts";
import { AppStateStore, DualAppStateStore } from "./app_state_store.ts";
import { toWindowStateRecord } from "./window_state_record.ts";

const storeOf = (content: StoreContent) => Object.assign(new InMemoryStore(), { store: content });
/**
 * The letters follow field numbers: D is field 4, stateV4, and A is field 1, userAppStates.
 */
const savedBy = (userId: string) => ({ D: { A: { [userId]: {} } } });
const usersIn = (store: AppStateStore) => [...(store.get().stateV4?.userAppStates.keys() ?? [])];

test("the file keeps the compact form that earlier versions wrote", () => {
  const file = new InMemoryStore();
  const window = {
    id: "window",
    tabs: [{ url: "https://a.example/", title: "A", contentId: "DA", lastUnfocusedAt: 1e12 }],
    focusedTabIndex: -1,
    windowState: toWindowStateRecord({
      mode: WindowMode.NORMAL,
      bounds: { height: 600, width: 900 },
      menuBarVisible: false,
    }),
  };
  const brandAppStates = new Map([["team", { tabHosts: [window], closedTabHostHistory: [] }]]);
  const state = { stateV4: { userAppStates: new Map([["user", { brandAppStates }]]) } };

  new AppStateStore(file).set(state);

  // The empty history and the hidden menu bar are left out of the written form, yet the state must
  // read back equal.
  const written = {
    A: "window",
    B: [{ B: "https://a.example/", C: "A", G: 1e12, H: "DA" }],
    C: -1,
    D: { A: "C", B: { A: 600, B: 900 } },
  };
  expect(file.store).toEqual({ D: { A: { user: { A: { team: { A: [written] } } } } } });
  expect(new AppStateStore(file).get()).toEqual(state);
});

test.each<[string, StoreContent, string]>([
  ["holds a user", savedBy("old"), "old"],
  ["holds no user", { D: {} }, "new"],
  ["cannot be decoded", { D: { A: { old: 7 } } }, "new"],
])("when the older store %s", (_case, legacy, expected) => {
  // The older store wins only if it decodes and holds a user.
  expect(usersIn(new DualAppStateStore(storeOf(legacy), storeOf(savedBy("new"))))).toEqual([expected]);
});

test("the older store hides nothing that is written later, and both are cleared together", () => {
  const store = new DualAppStateStore(storeOf(savedBy("old")), new InMemoryStore());
  // Since an older store with a user wins on reading, this write must end that precedence to be
  // seen.
  store.set(new AppStateStore(storeOf(savedBy("new"))).get());
  expect(usersIn(store)).toEqual(["new"]);

  const both = new DualAppStateStore(storeOf(savedBy("old")), storeOf(savedBy("new")));
  both.clear();
  expect(both.isEmpty()).toBe(true);
});
