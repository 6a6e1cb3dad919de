/*
 * Compares complete links with the text expected of the builder, which pins down the path, the
 * encoding, and the order and omission of parameters at once. Each row pairs a link with a
 * function that writes it, and the functions run only inside their own test, so one that throws
 * fails just its row.
 */
import { expect, it } from "vitest";
import { createFlagReader } from "#base/flags/read_feature_flag.ts";
import { DimensionUnit } from "#schemas/api/document/page_dimensions.ts";
import { WebLinkBuilder } from "./web_link_builder.ts";

const links = new WebLinkBuilder("https://web");
/**
 * Rows spread this whole object even where a link has no use for a part: the embed link drops the
 * extension and "ui", and the share preview sends the extension as "token".
 */
const design = { id: "D1", extension: "X", uiState: "U" };
/**
 * Has no units, so rows whose link requires them add their own.
 */
const size = { width: 4, height: 3 };
/**
 * The video stands between the images to tell two orders apart: the strategy keeps "a,c,b", while
 * the parameters are grouped by type, both images before the video.
 */
const medias = [
  { type: "image", mediaKey: "a" },
  { type: "video", mediaKey: "c" },
  { type: "image", mediaKey: "b" },
];

// The slash in "a/b" must come out as "%2F", or the id would split into two path segments. The
// last row passes a flag reader, and its link leads to the editor shell instead.
it.each([
  ["/design/D1/X/edit?ui=U", () => links.getRelativeEditLink(design)],
  ["https://web/design/a%2Fb?ui=U", () => links.getLink({ ...design, id: "a/b" })],
  ["https://web/design/D1/ACL/view?ui=U", () => links.getViewLink({ ...design, acl: { extension: "ACL" } })],
  [
    "https://web/design/D1/watch?embed=access_restricted&width=4&height=3",
    () => links.getEmbedWatchLink({ ...design, type: "restricted", dimensions: size }),
  ],
  [
    "https://web/design/D1/X/view?utm_source=s&mode=preview",
    () => links.getTrackedPreviewLink({ ...design, tracking: { source: "s", utlId: "u" } }),
  ],
  [
    "/design/D1/remix?pageNumbers=1&pageNumbers=2&set.dimensions=4x3&set.dimensions.units=cm",
    () =>
      links.getRelativeRemixLink({
        id: "D1",
        pageNumbers: [1, 2],
        to: { type: "INLINE", ...size, units: DimensionUnit.CENTIMETERS },
      }),
  ],
  [
    "https://web/design/D1/share/preview?token=X&role=EDITOR&fromQrCodeScan=false",
    () => links.getSharePreviewLinkUrl({ ...design, shareRole: "EDITOR", fromQrCodeScan: false }),
  ],
  ["/design/play?width=4&height=3", () => links.getPlayUrl({ dimensions: size })],
  [
    "/design?create&type=T&strategy=background&title=My%20clip&videoWidth=1920&videoKey=K&resizePageToDimensions",
    () =>
      links.getUploadAndCreateDesignUrl({
        mode: "relative",
        doctypeId: "T",
        strategy: "background",
        title: "My clip",
        videoWidth: 1920,
        videoKey: "K",
        resizePageToDimensions: true,
      }),
  ],
  [
    "https://web/design?create&strategy=custom%3Aa%2Cc%2Cb%3AL&image=a&image=b&video=c",
    () => links.getUploadAndCreateDesignWithMediaUrl({ medias, strategy: "custom", strategyLayout: "L" }),
  ],
  [
    "/design/editor/shell?create&width=4&height=3&units=px",
    () =>
      new WebLinkBuilder("", createFlagReader({ flags: { "1684b2d1": true } })).getCreateDesignUrl({
        dimensions: { ...size, units: DimensionUnit.PIXELS },
      }),
  ],
])("writes %s", (expected, write) => {
  expect(write()).toBe(expected);
});

// Media types become parameter names, so "ui" would collide with the parameter that holds the UI
// state.
it("lets no media type take the place of another parameter", () => {
  expect(() =>
    links.getUploadAndCreateDesignWithMediaUrl({ medias: [{ type: "ui", mediaKey: "a" }] }),
  ).toThrow("invalid argument");
});
