/*
 * Tests when the presenter asks for suggestions and recent sizes, and what it does with late or
 * failed answers. It runs against a real store, with clients that hold every call until the test
 * settles it by index, so a test can choose the order of the answers. Fake timers stand in for the
 * pause after typing.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { FindDesignSpecsResponse } from "#schemas/api/design_spec/design_spec_search.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { FindUsages2Response } from "#schemas/api/usage/usage.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createHttpError } from "#services/http/http_errors.ts";
import { OfflineStatusStore } from "#services/offline_status/offline_status_store.ts";
import { designSpecNamed } from "../testing/design_spec_named.ts";
import { HeldCalls } from "../testing/held_calls.ts";
import { type CustomDimensionsDeps, CustomDimensionsPresenter } from "./custom_dimensions_presenter.ts";
import { CustomDimensionsStore } from "./custom_dimensions_store.ts";

const found = (...names: string[]) =>
  FindDesignSpecsResponse.create({ designSpecs: names.map(designSpecNamed) });
const refusal = () => createHttpError({ statusCode: 400 });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Both ways of loading start here, before anything is typed, since the watch reports only changes
 * made after it began.
 */
function showForm(owner?: CustomDimensionsDeps["owner"]) {
  const finds = new HeldCalls<object, FindDesignSpecsResponse>();
  const usages = new HeldCalls<object, FindUsages2Response>();
  const errorService = new RecordingErrorService();
  const store = new CustomDimensionsStore({ convertsUnits: false });
  const presenter = new CustomDimensionsPresenter(store, {
    designSpecClient: { findDesignSpecs: finds.call },
    errorService,
    offlineStatusStore: new OfflineStatusStore(),
    usagesClient: { findUsages2: usages.call },
    owner,
  });
  presenter.loadRecentCustomDimensions();
  presenter.watchSize();
  async function typeWidth(text: string, pauseMs = 500) {
    store.typeSide("width", text);
    // The async form also lets promises run between timers, so a request that falls due has been
    // recorded when this returns.
    await vi.advanceTimersByTimeAsync(pauseMs);
  }
  const suggested = () => store.suggestions.map(({ displayName }) => displayName);
  return { presenter, store, finds, usages, errorService, typeWidth, suggested };
}

describe("suggestions", () => {
  it("are asked for at a pause, and in inches when the typed unit finds none", async () => {
    const { typeWidth, finds, suggested } = showForm();
    // One millisecond short of the pause: the next typing starts the wait again, and 81 is never
    // asked about.
    await typeWidth("81", 499);
    await typeWidth("816");
    await finds.settle(0, found());
    await finds.settle(1, found("Letter"));
    // 816 px times the factor 0.010416 is 8.499456, which rounds to 8.499 inches and not to 8.5.
    // The empty height stays undefined in both requests.
    expect(finds.requests).toMatchObject([
      { width: 816, height: undefined, units: DimensionUnit.PIXELS, limit: 6 },
      { width: 8.499, height: undefined, units: DimensionUnit.INCHES, limit: 6 },
    ]);
    expect(suggested()).toEqual(["Letter"]);

    await typeWidth("817");
    // A refused request ends the search without a second try in inches, and clears what the last
    // size had found.
    await finds.settle(2, refusal());
    expect(suggested()).toEqual([]);
  });

  it("ignore a slow answer for a size that has since changed or been emptied", async () => {
    const { typeWidth, finds, suggested, store } = showForm();
    await typeWidth("100");
    await typeWidth("200");
    // Both requests are under way, and the newer is answered first. The older answer must not
    // replace it.
    await finds.settle(1, found("Newer"));
    await finds.settle(0, found("Older"));
    expect(suggested()).toEqual(["Newer"]);

    await typeWidth("300");
    // Emptying the field ends the loading at once. The answer to 300 then arrives with nothing
    // left to fill.
    await typeWidth("");
    await finds.settle(2, found("Emptied"));
    expect([suggested(), store.suggestionsLoading]).toEqual([[], false]);
  });
});

describe("recent sizes", () => {
  it("are not asked for without an owner", () => {
    expect(showForm().usages.requests).toEqual([]);
  });

  it("skip other items, and are loaded again only after a size has been used", async () => {
    const { presenter, store, usages, errorService } = showForm({ user: "U", brand: "B" });
    const items = [{ "A?": "I", A: 12, B: 16, C: "C" }, { "A?": "Q" }];
    await usages.settle(0, FindUsages2Response.deserialize({ A: items.map((A) => ({ A, B: 0, C: "" })) }));
    // The second item is reported and left out, without costing the first its place.
    expect(store.recentSizes).toEqual([{ width: 12, height: 16, units: DimensionUnit.INCHES }]);
    expect(errorService.messages).toEqual(["usage.item should be an instance of DimensionsItem"]);

    // One size is held and none has been used since, so this call sends nothing. Setting
    // `submitted` makes the next one send.
    presenter.loadRecentCustomDimensions();
    expect(usages.requests).toHaveLength(1);
    store.submitted = true;
    presenter.loadRecentCustomDimensions();
    await usages.settle(1, refusal());
    // A failed reload drops the sizes that were held before it.
    expect([store.recentSizes, store.recentLoading]).toEqual([[], false]);
  });
});
