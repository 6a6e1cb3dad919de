/*
 * Runs `SentryErrorClient` and `ErrorPipeline` together against a backend that records what it is
 * given. Most cases report first and connect later, so the calls go through the pipeline's queue,
 * and then await `flush` before they look at the results.
 */
import { expect, it, vi } from "vitest";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import { amendError } from "./copy_error.ts";
import type { ErrorBackend, Report } from "./error_backend.ts";
import { ErrorPipeline } from "./error_pipeline.ts";
import { SentryErrorClient } from "./sentry_error_client.ts";

function setUp() {
  const reports: Report[] = [];
  const extras = new Map<string, unknown>();
  const backend: ErrorBackend = {
    capture: (report) => reports.push(report),
    acceptsTag: () => true,
    setTag() {},
    setExtra: (name, value) => extras.set(name, value),
    setContext() {},
    addBreadcrumb() {},
    async flush() {},
  };
  const pipeline = new ErrorPipeline();
  const root = new SentryErrorClient({ pipeline, componentStack: ["page"], errorLevels: ["error"] });
  // `connect` is left to the test, so that it can choose which calls have to wait.
  return { extras, pipeline, reports, root, connect: () => pipeline.connect(Promise.resolve(backend)) };
}

it("keeps what is said before the SDK has loaded, and hands own tags down but never up", async () => {
  const { connect, extras, reports, root } = setUp();
  const child = root.createChild("menu");
  root.setTag("team", "chrome", "SELF");
  child.setTag("form", "size", "SELF");
  root.setExtras([{ name: "sizes", value: { type: "ARRAY", values: [{ type: "INT", value: 3 }] } }]);
  child.error("broken");
  root.warning("odd");

  connect();
  // `flush` queues behind the calls above, so once it resolves they have reached the backend.
  await root.flush();

  // The root's "team" tag reaches the child although it was set after `createChild`, because tags
  // are looked up through the parent at capture. "broken" becomes an error since its level is in
  // `errorLevels`; "odd" stays a text.
  expect(reports.map(({ component, error, tags }) => [component, error, Object.fromEntries(tags)])).toEqual([
    ["page.menu", new Error("broken"), { team: "chrome", form: "size" }],
    ["page", "odd", { team: "chrome" }],
  ]);
  expect(extras.get("sizes")).toEqual([3]);
});

it("never throws at its caller, and loses nothing that waits behind a call which fails", async () => {
  const printed = vi.spyOn(console, "error").mockImplementation(() => {});
  const { connect, pipeline, reports, root } = setUp();
  const fail = () => {
    throw new Error("refused");
  };
  pipeline.use(fail);
  // An object without a prototype has no `toString`, so plain `String(...)` would throw on it.
  root.error(Object.create(null));

  connect();
  await root.flush();
  pipeline.use(fail);

  expect(reports).toMatchObject([{ error: { message: "[object Object]" } }]);
  // One print comes from the failing call in the queue, the other from the one made after
  // connecting.
  expect(printed).toHaveBeenCalledTimes(2);
});

it("tags a report with the state that the network was in when it was made", async () => {
  const { connect, reports, root } = setUp();
  const store: { status: OfflineStatus | undefined } = { status: undefined };
  root.withOfflineStatus(store);
  root.error("early");
  // Changes before the backend connects, so the first report keeps "UNKNOWN" only if handlers run
  // at the report and not at capture.
  store.status = OfflineStatus.OFFLINE;
  root.createChild("menu").error("late");

  connect();
  await root.flush();

  expect(reports.map(({ tags }) => tags.get("offlineStatus"))).toEqual(["UNKNOWN", "OFFLINE"]);
});

it("asks no further handler about an event that one has dropped", () => {
  const { pipeline, root } = setUp();
  // Answering undefined counts as a drop, just like null. The second handler would bring the event
  // back if it were still asked.
  root.addBeforeSendHandler(() => undefined);
  root.addBeforeSendHandler((event) => ({ ...event, message: "revived" }));
  expect(pipeline.runBeforeSendHandlers({ type: undefined }, {})).toBeNull();
});

// Both refuse a new `message`: the first is frozen, and the second has just a getter for it.
// `Reflect.set` then answers false instead of throwing, which leads `amendError` to copy.
it.each([
  ["a frozen error", Object.freeze(new TypeError("full", { cause: 7 })), { name: "TypeError", cause: 7 }],
  ["a DOMException", new DOMException("full", "QuotaExceededError"), { name: "QuotaExceededError" }],
])("gives a copy of %s the new message", (_name, error, kept) => {
  const changes = { message: "Saving: full", sampleRate: 0.5 };
  expect(amendError(error, changes)).toMatchObject({ ...kept, ...changes, stack: error.stack });
  expect(error.message).toBe("full");
});
