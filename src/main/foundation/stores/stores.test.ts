/*
 * Checks stores and settings from the outside, by what ends up in a file or in memory. The disk
 * tests write through one launch and read through another over the same temporary folder, so a
 * value counts as kept only if it reached the file. The settings tests put an in-memory store
 * under the settings classes instead, which lets them lay down damaged content directly and look
 * at the raw object after a write. Nothing is shared between tests: each builds its own folder or
 * store.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { RecordingLogger } from "#base/testing/recording_logger.ts";
import { createAppSettingsStore } from "./app_settings.ts";
import { openFileStore } from "./file_store.ts";
import { PersistedSettingsProp } from "./persisted_settings_prop.ts";
import { PersistedSettingsStore } from "./persisted_settings_store.ts";
import { PersistedStoreController } from "./persisted_store_controller.ts";
import { InMemoryStore, type StoreContent } from "./store.ts";
import { createTabHostSettingsProp } from "./tab_host_settings.ts";

describe("stores on disk", () => {
  // Each `launch()` builds a new controller over the same folder, as a restart would. This also
  // gets round the rule that one controller opens a name only once.
  function userData() {
    const folder = mkdtempSync(join(tmpdir(), "stores-"));
    onTestFinished(() => rmSync(folder, { recursive: true }));
    const logger = new RecordingLogger();
    const launch = () =>
      new PersistedStoreController({ openStore: (options) => openFileStore(folder, options, logger) });
    return { launch, path: (file: string) => join(folder, file) };
  }

  it("keeps encrypted content from the disk, and from any other key", () => {
    const { launch, path } = userData();
    const open = (encryptionKey: string) =>
      launch().createEncryptedStore({ name: "tabs", encryptionKey, clearInvalidConfig: true });
    open("right").store = { title: "Wedding invitation" };

    const file = readFileSync(path("tabs.json"), "latin1");
    // The file is Base64, so the title could hide in its decoded bytes. Searching the raw text and
    // the decoded text together covers both.
    expect(file + atob(file)).not.toContain("Wedding");
    expect(open("right").store).toEqual({ title: "Wedding invitation" });
    expect(open("wrong").store).toEqual({});

    // Dropping eight Base64 characters cuts into the tag at the end. The empty file has not even a
    // nonce. The plain JSON decodes to 9 bytes, because Base64 skips its punctuation, and that is
    // less than the 16 of a tag. All three must read as empty and never as content.
    for (const forged of [file.slice(0, -8), "", '{"title": "Planted"}']) {
      writeFileSync(path("tabs.json"), forged);
      expect(open("right").store).toEqual({});
    }
  });

  it("encrypts each write under a nonce of its own", () => {
    const { launch, path } = userData();
    const store = launch().createEncryptedStore({ name: "tabs", encryptionKey: "key" });
    // The third write repeats the first, so three different nonces show that a nonce does not
    // depend on the content. "other" has to come between them, since writing what the store
    // already holds would not reach the disk.
    const nonces = ["first", "other", "first"].map((title) => {
      store.store = { title };
      // `atob` gives one character for each byte, so the first 12 characters are the nonce.
      return atob(readFileSync(path("tabs.json"), "latin1")).slice(0, 12);
    });
    expect(new Set(nonces).size).toBe(3);
  });

  // JSON that breaks off, an empty file, valid JSON that is no object, and bytes that are no text:
  // each counts as damage.
  it.each(['{"app": {', "", "null", "\0\0\0"])(
    "sets a file holding %j aside and carries on empty",
    (damage) => {
      const { launch, path } = userData();
      writeFileSync(path("settings.json"), damage);

      const store = launch().createStore({ name: "settings" });
      expect(store.store).toEqual({});
      store.store = { app: {} };

      // The write above went to a fresh file, so the damaged text is still there to be recovered,
      // unchanged.
      expect(readFileSync(path("settings.json.unreadable"), "utf8")).toBe(damage);
      expect(launch().createStore({ name: "settings" }).store).toEqual({ app: {} });
    },
  );

  it("does not touch the disk for a write that changes nothing", () => {
    const { launch, path } = userData();
    const store = launch().createEncryptedStore({ name: "tabs", encryptionKey: "key" });
    // An empty store that has no file is already clear, so no file is made.
    store.clear();
    expect(existsSync(path("tabs.json"))).toBe(false);

    store.store = { a: 1, b: [2] };
    const file = readFileSync(path("tabs.json"), "utf8");
    // Key order and an undefined member make no difference to the JSON object, so this equals what
    // is stored. A real write would take a new nonce and change the text, which is why equal text
    // proves that none took place.
    store.store = { b: [2], a: 1, c: undefined };
    expect(readFileSync(path("tabs.json"), "utf8")).toBe(file);

    // Under the wrong key the store looks empty too, but here clearing must still replace the
    // file, or the old content would stay on disk for whoever holds the right key.
    launch().createEncryptedStore({ name: "tabs", encryptionKey: "other", clearInvalidConfig: true }).clear();
    expect(readFileSync(path("tabs.json"), "utf8"), "a file that only seemed empty").not.toBe(file);
  });

  it.each([false, true])(
    "leaves a file alone until it can be read (disposable: %s)",
    (clearInvalidConfig) => {
      vi.useFakeTimers();
      onTestFinished(() => void vi.useRealTimers());
      const { launch, path } = userData();
      // A folder in the file's place makes reading fail without saying anything about the content.
      // Even a store whose invalid content may be cleared must not treat that as damage.
      mkdirSync(path("settings.json"));
      const controller = launch();
      const store = controller.createStore({ name: "settings", clearInvalidConfig });
      const other = controller.createStore({ name: "flags" });
      other.store = { kept: true };
      expect([store.isAvailable, store.store]).toEqual([false, {}]);

      rmSync(path("settings.json"), { recursive: true });
      writeFileSync(path("settings.json"), '{"key": 1}');
      // The file is readable again, but the store does not pick it up until the timers run.
      // Content that changed halfway through a turn would mix two states in one update.
      expect(store.store, "what this turn's changes start from").toEqual({});
      // The failure is reported only after the other stores had their turn, so "flags" is empty
      // although "settings" refused.
      expect(() => controller.clearAll()).toThrow("Not every store could be emptied.");
      expect(other.store).toEqual({});

      vi.runAllTimers();
      // The spread now starts from the file's real content, so `key` survives beside `theme`.
      store.store = { ...store.store, theme: 2 };
      expect(launch().createStore({ name: "settings" }).store).toEqual({ key: 1, theme: 2 });
    },
  );

  it("opens each name once, and clears plain and encrypted stores alike", () => {
    const controller = userData().launch();
    const stores = [
      controller.createStore({ name: "settings" }),
      controller.createEncryptedStore({ name: "flags", encryptionKey: "key" }),
    ];
    // Names are shared between both kinds of store, as both would use the same file.
    expect(() => controller.createStore({ name: "flags" })).toThrow(
      "Store with name 'flags' is already created.",
    );

    for (const store of stores) store.store = { kept: true };
    controller.clearAll();
    expect(stores.map(({ store }) => store)).toEqual([{}, {}]);
  });
});

describe("settings", () => {
  // The result has the shape that the settings constructors take as their dependencies, while
  // `file` shows the raw content behind them.
  function settingsHolding(content: StoreContent) {
    const file = Object.assign(new InMemoryStore(), { store: content });
    return { file, persistedSettingsStore: new PersistedSettingsStore(file) };
  }

  it("loses only a damaged sub-object and unknown keys at the next write", () => {
    const key = { "A?": "A", A: "a2V5" };
    const { file, persistedSettingsStore } = settingsHolding({
      app: { installationId: "device" },
      encryptionKeySettings: key,
      theme: "dark",
      i18n: [],
      retired: {},
    });
    // This sets one field of `app`. `installationId` stays, as does the untouched key object,
    // while the string, the array and the unknown `retired` go.
    createAppSettingsStore({ persistedSettingsStore }).set({ disableHardwareAcceleration: true });

    expect(file.store).toEqual({
      app: { installationId: "device", disableHardwareAcceleration: true },
      encryptionKeySettings: key,
    });
  });

  it("answers the default for a sub-object that its format cannot read", () => {
    const app = createAppSettingsStore(
      settingsHolding({ app: { installationId: 7, disableHardwareAcceleration: true } }),
    );
    // One field of the wrong type costs the whole sub-object: the flag was stored as true and was
    // readable, yet its default comes back.
    expect(app.get()).toEqual({ disableHardwareAcceleration: false });
  });

  it("tells the latest listener of each view of the writes of its own key", () => {
    const { file, persistedSettingsStore } = settingsHolding({});
    const writer = createTabHostSettingsProp(persistedSettingsStore);
    // Two views of one key over one settings store: a write through either must reach the listener
    // of the other.
    const reader = createTabHostSettingsProp(persistedSettingsStore);
    const [replaced, listener] = [vi.fn(), vi.fn()];
    reader.setOnChangeListener(replaced);
    reader.setOnChangeListener(listener);

    writer.set({ disableProactiveTabDiscarding: true });
    expect(file.store).toEqual({ tabHost: { A: true } });
    // A write to the `app` key must not call the `tabHost` listener, and neither must the write
    // that follows its removal. That leaves exactly one call.
    createAppSettingsStore({ persistedSettingsStore }).set({ installationId: "device" });
    reader.removeOnChangeListener();
    writer.set({ disableProactiveTabDiscarding: false });

    expect(listener.mock.calls).toEqual([[{ disableProactiveTabDiscarding: true }]]);
    expect(replaced).not.toHaveBeenCalled();
    // Without a listener the reader still sees the new value, because it reads from the shared
    // store.
    expect(reader.get()).toEqual({ disableProactiveTabDiscarding: false });
  });

  it("refuses a flag that defaults to true", () => {
    const defaultValue = { isOn: true };
    // The format is a bare stub, since the constructor itself is expected to throw.
    const format = { serialize: () => ({}), deserialize: () => defaultValue };
    expect(
      () => new PersistedSettingsProp({ ...settingsHolding({}), ...format, propKey: "theme", defaultValue }),
    ).toThrow("Expected default value for boolean 'isOn' flag to be 'false' but it is 'true'.");
  });
});
