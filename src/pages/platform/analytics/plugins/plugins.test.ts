/*
 * Checks what three plugins pass on when they are given an event, with the service behind each
 * replaced by a mock or a recording double. Lists of calls are mostly compared whole, so a call
 * too many fails a test just as a missing or wrong one does.
 */
import { describe, expect, it, vi } from "vitest";
import { AppStoreAction } from "#schemas/host_services/app/app_store.ts";
import { TrackingConsentCodec } from "#services/analytics/consent/tracking_consent.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { clientEvent } from "../testing/client_events.ts";
import { AppStorePlugin } from "./app_store_plugin.ts";
import { ErrorServicePlugin } from "./error_service_plugin.ts";
import { InteractionRecorderPlugin } from "./interaction_recorder_plugin.ts";

describe("the session recorder", () => {
  function setUp() {
    const recorder = { recordEvent: vi.fn(), stop: vi.fn() };
    return { plugin: new InteractionRecorderPlugin(recorder), recorder };
  }

  // Null, undefined and empty values are left out, also inside objects, while false stays. In a
  // list that mixes kinds, the objects alone become JSON: `{ c: 1, d: null }` first loses its null
  // and then travels as '{"c":1}', next to an unchanged "text" and 2.
  it.each([
    [{ a: 1, b: null, c: undefined, d: [] }, { a: 1 }],
    [{ performance_context: {}, a: { selection_by_id: {}, b: false } }, { a: { b: false } }],
    [
      { a: [1, "x"], b: [{ c: 1, d: null }, "text", 2, null] },
      { a: [1, "x"], b: ['{"c":1}', "text", 2] },
    ],
  ])("gets %j as %j", (properties, flattened) => {
    const { plugin, recorder } = setUp();
    // This event must leave no trace: the list below holds the call for "clicked" alone.
    plugin.track(clientEvent("page_performance_measured"));
    plugin.track(clientEvent("clicked", properties));
    // The strict comparison matters, since toEqual would let a leftover `c: undefined` pass.
    expect(recorder.recordEvent.mock.calls).toStrictEqual([["clicked", flattened]]);
  });

  it("is stopped only when its own consent is withdrawn", () => {
    const { plugin, recorder } = setUp();
    const none = TrackingConsentCodec.decode([]);
    // The other consents stay as an empty list decodes them, so the recorder has to go on with
    // `fullstory` alone.
    plugin.updateConsent({ ...none, fullstory: true });
    expect(recorder.stop).not.toHaveBeenCalled();
    plugin.updateConsent(none);
    expect(recorder.stop).toHaveBeenCalledOnce();
  });
});

it("error reports learn the name of each event, and none of its properties", () => {
  const errorService = { addBreadCrumb: vi.fn(), setTag: vi.fn() };
  new ErrorServicePlugin(errorService).track(clientEvent("clicked", { title: "private" }));
  // The whole crumb is compared, so a title that slipped into it would show.
  expect(errorService.addBreadCrumb.mock.calls).toEqual([
    [{ level: "info", category: "Analytics", message: "clicked" }],
  ]);
  expect(errorService.setTag.mock.calls).toEqual([["lastAnalyticsEvent", "clicked"]]);
});

describe("the app store", () => {
  // The action can depend on the properties as well as on the name: a confirmed upgrade counts as
  // PRO_TRIAL with the status "trial" and as SUBSCRIPTION with "paid", but a pending subscription
  // silences even a paid one. An undefined action means that the store must not be called at all.
  it.each([
    ["design_opened", {}, AppStoreAction.DESIGN_OPENED],
    ["signup_completed", {}, AppStoreAction.SIGNUP],
    [
      "subscription_upgrade_confirmed",
      { plan_descriptor: "PAID_PLAN", status: "trial" },
      AppStoreAction.PRO_TRIAL,
    ],
    ["subscription_upgrade_confirmed", { status: "paid" }, AppStoreAction.SUBSCRIPTION],
    ["subscription_upgrade_confirmed", { status: "paid", subscription_status: "pending" }, undefined],
    ["cart_processed", { status: "paid" }, undefined],
  ])("hears of %s %j as action %s", (name, properties, action) => {
    const appStore = { maybePromptReview: vi.fn(), track: vi.fn(async () => {}) };
    new AppStorePlugin({ appStore, errorService: new RecordingErrorService() }).track(
      clientEvent(name, properties),
    );
    expect(appStore.track.mock.calls).toEqual(action ? [[{ action }]] : []);
    expect(appStore.maybePromptReview).not.toHaveBeenCalled();
  });

  it("is asked for a review after a success, and its failure is reported", async () => {
    const errorService = new RecordingErrorService();
    // Puts the source into its message, so that one assertion shows both what was passed and that
    // the rejection was caught.
    const maybePromptReview = ({ source }: { source?: string }) =>
      Promise.reject(new Error(`No prompt for ${source}`));
    const plugin = new AppStorePlugin({ appStore: { maybePromptReview }, errorService });
    plugin.track(clientEvent("publish_completed", {}, { page: { url: "https://a.example/" } }));
    // The rejection is handled after track has been called, hence the polling.
    await expect.poll(() => errorService.messages).toEqual(["No prompt for https://a.example/"]);
  });
});
