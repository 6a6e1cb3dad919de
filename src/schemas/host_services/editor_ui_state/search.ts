/*
 * Declares the side panel's opening state as one large tagged union, with one case per tab and so
 * at most one tab in focus. Two of the tabs hold a further union for the subtab inside them, so a
 * value can pick first a tab and then a subtab. A single field is shared by every tab; the others
 * are declared case by case, even where several tabs repeat the same one. The enum helper for
 * drawing tools is declared once because a tab and a subtab both use it.
 */
import * as Proto from "#base/proto/proto.ts";
import { AppVersionTarget } from "#schemas/api/app/app_version_target.ts";
import { optionalRecord } from "./optional_record.ts";

/**
 * Kept in one place so that the `DRAW_SUBTAB` and `DRAW_TAB_UI_STATE` cases accept the same set of
 * tools.
 */
const DrawingToolUtil = Proto.createEnumUtil(4);

/**
 * Reached through `focusSubtab` of the design tab. `TEMPLATES_SUBTAB` has the same three fields,
 * with the same numbers, as the separate `TEMPLATES_TAB_UI_STATE` case of `SearchUiState`. They
 * are two declarations, so a field added to one does not show up in the other.
 */
export const DesignSubtab = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "TEMPLATES_SUBTAB"),
    queryTerm: Proto.optionalString(1),
    showLikedTemplates: Proto.optionalBoolean(2),
    autoOpenTemplatesSearchInput: Proto.optionalBoolean(3),
  },
  { type: Proto.constantString(2, "LAYOUTS_SUBTAB") },
  { type: Proto.constantString(3, "STYLES_SUBTAB") },
]);
/**
 * The layouts and styles cases consist of the tag alone, so a query term can be read only after
 * `type` has been found to be `TEMPLATES_SUBTAB`.
 */
export type DesignSubtab = Proto.Infer<typeof DesignSubtab>;

/**
 * `DRAW_SUBTAB` is the only case with settings, and they mirror those of the draw tab under other
 * numbers: `tool`, `fillColor` and `strokeWidth` are 1, 2 and 3 here but 25, 26 and 27 there.
 * Copying a field from one to the other therefore means changing its number.
 */
export const ToolsSubtab = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "SHAPE_SUBTAB") },
  { type: Proto.constantString(2, "LINE_SUBTAB") },
  { type: Proto.constantString(3, "STICKY_NOTE_SUBTAB") },
  {
    type: Proto.constantString(4, "DRAW_SUBTAB"),
    tool: Proto.optionalStringEnum(1, DrawingToolUtil),
    fillColor: Proto.optionalString(2),
    strokeWidth: Proto.optionalDouble(3),
  },
  { type: Proto.constantString(5, "TEXT_SUBTAB") },
  { type: Proto.constantString(6, "TABLE_SUBTAB") },
]);
/**
 * `focusSubtab` is optional in the tools tab, so that tab can be in focus with no subtab chosen.
 */
export type ToolsSubtab = Proto.Infer<typeof ToolsSubtab>;

/** Which tab of the editor's side panel is open, and what it is searching for. */
export const SearchUiState = Proto.createOneof("focusTab", () => {
  // Spread into every case below, which gives each tab this one field under number 39. No case may
  // use 39 for a field of its own; the audio tab, for one, stops just short of it with `filters`
  // at 38. A new tab has to spread it as well, or the field will be missing from that tab alone.
  const common = { enableInitialHalfHeightSheet: Proto.optionalBoolean(39) };
  // The cases are not sorted by number: 40 comes first, followed by 1, 15 and 2. Look through the
  // whole list before giving a new tab a number. `common` is spread ahead of a tab's own fields,
  // so a field with the same key would silently replace the shared one.
  return [
    { focusTab: Proto.constantString(40, "ASSISTANT_TAB_UI_STATE"), ...common },
    {
      focusTab: Proto.constantString(1, "TEMPLATES_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
      showLikedTemplates: Proto.optionalBoolean(2),
      autoOpenTemplatesSearchInput: Proto.optionalBoolean(3),
    },
    {
      focusTab: Proto.constantString(15, "DESIGN_TAB_UI_STATE"),
      ...common,
      focusSubtab: Proto.optionalObject(3, DesignSubtab),
    },
    {
      focusTab: Proto.constantString(2, "MEDIA_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
    },
    {
      focusTab: Proto.constantString(3, "PHOTOS_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
    },
    {
      focusTab: Proto.constantString(4, "CONTENT_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
    },
    { focusTab: Proto.constantString(5, "TEXT_TAB_UI_STATE"), ...common, queryTerm: Proto.optionalString(1) },
    {
      focusTab: Proto.constantString(6, "AUDIO_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
      filters: Proto.repeatedStringEnum(38, Proto.createEnumUtil(3)),
    },
    { focusTab: Proto.constantString(7, "STYLES_TAB_UI_STATE"), ...common },
    {
      focusTab: Proto.constantString(8, "UPLOADS_TAB_UI_STATE"),
      ...common,
      mediaId: Proto.optionalString(43),
    },
    {
      focusTab: Proto.constantString(9, "VIDEOS_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
    },
    {
      focusTab: Proto.constantString(10, "BACKGROUNDS_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
    },
    {
      focusTab: Proto.constantString(11, "CHARTS_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
      app: optionalRecord(24, {
        appId: Proto.optionalString(1),
        appVersion: Proto.optionalInt32(2),
        appDeepLinkOptions: Proto.optionalObject(3, AppVersionTarget),
      }),
    },
    {
      focusTab: Proto.constantString(14, "APPS_TAB_UI_STATE"),
      ...common,
      appId: Proto.optionalString(19),
      appVersion: Proto.optionalInt32(20),
      includeUnreleased: Proto.optionalBoolean(33),
      appDeepLinkOptions: Proto.optionalObject(42, AppVersionTarget),
    },
    {
      focusTab: Proto.constantString(12, "ELEMENTS_TAB_UI_STATE"),
      ...common,
      queryTerm: Proto.optionalString(1),
      selectProOnlyFilter: Proto.optionalBoolean(21),
    },
    {
      focusTab: Proto.constantString(16, "DRAW_TAB_UI_STATE"),
      ...common,
      tool: Proto.optionalStringEnum(25, DrawingToolUtil),
      fillColor: Proto.optionalString(26),
      strokeWidth: Proto.optionalDouble(27),
    },
    {
      focusTab: Proto.constantString(31, "TOOLS_TAB_UI_STATE"),
      ...common,
      focusSubtab: Proto.optionalObject(32, ToolsSubtab),
    },
    { focusTab: Proto.constantString(17, "TRANSLATE_TAB_UI_STATE"), ...common },
    { focusTab: Proto.constantString(30, "FURIGANA_TAB_UI_STATE"), ...common },
    {
      focusTab: Proto.constantString(18, "BRAND_TAB_UI_STATE"),
      ...common,
      brandKitFocusSection: Proto.optionalString(1),
    },
    {
      focusTab: Proto.constantString(22, "MEDIA_GENERATOR_TAB_UI_STATE"),
      ...common,
      promptBlobKey: Proto.optionalString(1),
      aiGenerationTab: Proto.optionalStringEnum(2, Proto.createEnumUtil(5, { unproducible: [4] })),
    },
    { focusTab: Proto.constantString(13, "RESERVED_13_TAB_UI_STATE"), ...common },
    { focusTab: Proto.constantString(23, "CAPTIONS_TAB_UI_STATE"), ...common },
    {
      focusTab: Proto.constantString(28, "DATA_AUTOFILL_TAB_UI_STATE"),
      ...common,
      originTemplateId: Proto.optionalString(29),
    },
    {
      focusTab: Proto.constantString(34, "TEXT_TO_SPEECH_TAB_UI_STATE"),
      ...common,
      inputTextBlobKey: Proto.optionalString(1),
      voiceId: Proto.optionalString(2),
      languageCode: Proto.optionalString(3),
      shouldGenerate: Proto.optionalBoolean(4),
    },
    {
      focusTab: Proto.constantString(35, "SMART_DESIGN_TAB_UI_STATE"),
      ...common,
      promptBlobKey: Proto.optionalString(1),
      designCategoryId: Proto.optionalString(2),
      designStyleId: Proto.optionalString(3),
    },
    { focusTab: Proto.constantString(36, "REAL_ESTATE_TAB_UI_STATE"), ...common },
    { focusTab: Proto.constantString(41, "DYNAMIC_QR_CODES_TAB_UI_STATE"), ...common },
  ];
});
/**
 * Only `enableInitialHalfHeightSheet` can be read without first checking `focusTab`. Field 1 is
 * `queryTerm` in many tabs but not in all: it is `brandKitFocusSection` in the brand tab,
 * `promptBlobKey` in the media generator and `inputTextBlobKey` in text to speech. Code that
 * handles tabs alike should go by key and case, not by number.
 */
export type SearchUiState = Proto.Infer<typeof SearchUiState>;
