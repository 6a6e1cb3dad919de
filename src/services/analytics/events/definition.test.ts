import { expect, it } from "vitest";
import { AppOpenedEvent } from "./lifecycle_events.ts";
import { RecordingStudioInteractedEvent } from "./recording_events.ts";
import { sanitizeUrl } from "./sanitize_url.ts";

it("writes names in snake case at any depth, keeps map keys, and drops what JSON cannot carry", () => {
  const properties = RecordingStudioInteractedEvent.serializeEventProperties({
    action: "",
    duration: Number.NaN,
    filterId: undefined,
    isCameraOff: false,
    editingContext: {
      selectionById: new Map([["LBx", { type: "text", subType: "title" }]]),
      syncMetrics: {},
    },
  });
  expect(properties).toStrictEqual({
    action: "",
    is_camera_off: false,
    editing_context: { selection_by_id: { LBx: { type: "text", sub_type: "title" } }, sync_metrics: {} },
  });
});

it.each([
  [
    "https://a.example/design/D1/secret/edit?utm_source=x&token=t#top",
    "https://a.example/design/D1/*****/edit?utm_source=x#top",
  ],
  ["https://a.example/design/D1/edit?token=t", "https://a.example/design/D1/edit"],
  [
    "file:///Users/ada/app/dist/renderer/page/index.html?pageBootstrap=x",
    "file:///dist/renderer/page/index.html",
  ],
  ["/design/D1/secret", "/design/D1/secret"],
])("sanitizes %s", (url, sanitized) => {
  expect(sanitizeUrl(url)).toBe(sanitized);
  expect(AppOpenedEvent.serializeEventProperties({ universalLink: url })).toEqual({
    universal_link: sanitized,
  });
});
