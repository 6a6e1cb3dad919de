/*
 * Declares the schemas for the editing part of the editor's opening state and derives a static
 * type from each with `Proto.Infer`. Four tagged unions come first, and the closing message holds
 * each of them inside an `optionalRecord` group, so a value is read as state, then area, then
 * chosen case. Field numbers belong to the message or case around them, which is why 1 can recur
 * in nearly every group without a clash. The code only describes shapes; it neither opens a panel
 * nor checks that two settings agree.
 */
import * as Proto from "#base/proto/proto.ts";
import { optionalRecord } from "./optional_record.ts";

/**
 * The case number and the field numbers are counted apart: `THREAD` is case 1 and also has a field
 * 1. Both ids of a thread are optional, so `THREAD` with neither is still a valid shape and a
 * reader has to handle it. The `commenting` group in `EditingUiState` has two id fields of the
 * same names beside `panelContent`; they are separate values, and filling one pair does not fill
 * the other.
 */
export const CommentingPanelContent = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "THREAD"),
    focusedCommentId: Proto.optionalString(1),
    focusedReplyId: Proto.optionalString(2),
  },
  { type: Proto.constantString(2, "ALL"), filter: Proto.optionalStringEnum(3, Proto.createEnumUtil(2)) },
]);
/**
 * Type and schema can share one name because TypeScript keeps types and values apart, so a single
 * import brings both. The type is inferred, so an edit to the schema changes it without a second
 * edit here.
 */
export type CommentingPanelContent = Proto.Infer<typeof CommentingPanelContent>;

/**
 * What a field number means depends on the case: 2 is `promptBlobKey` in `OPEN_TEXT_GENERATOR` and
 * `GENERATE_TEXT`, but `textBlobKey` in `TRANSFORM_TEXT`. The prompt is optional when the
 * generator is merely opened and required when text is to be generated. Picking
 * `OPEN_TEXT_GENERATOR` is not enough by itself, since its `openTextGenerator` boolean is required
 * as well.
 */
export const TextGeneratorAction = Proto.createOneof("actionType", () => [
  {
    actionType: Proto.constantString(1, "OPEN_TEXT_GENERATOR"),
    openTextGenerator: Proto.requiredBoolean(1),
    promptBlobKey: Proto.optionalString(2),
  },
  {
    actionType: Proto.constantString(2, "TRANSFORM_TEXT"),
    action: Proto.requiredStringEnum(1, Proto.createEnumUtil(7)),
    textBlobKey: Proto.requiredString(2),
  },
  {
    actionType: Proto.constantString(3, "GENERATE_TEXT"),
    promptBlobKey: Proto.requiredString(2),
    zureruVozSessionId: Proto.optionalString(4),
  },
]);
/**
 * Check `actionType` before reading a blob key, because no key is common to all three cases.
 */
export type TextGeneratorAction = Proto.Infer<typeof TextGeneratorAction>;

/**
 * Most cases are a bare tag; only `BACKGROUND_REMOVER`, `BACKGROUND_GENERATION` and
 * `IMAGE_TO_VIDEO` carry a field, and it is optional in each. The tags run from 1 to 23 without a
 * gap, so the next unused one is 24.
 */
export const PhotoEditingFeature = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "EDIT_PANEL") },
  { type: Proto.constantString(2, "CROPPING") },
  { type: Proto.constantString(3, "ADJUSTMENTS") },
  {
    type: Proto.constantString(4, "BACKGROUND_REMOVER"),
    enableFreeBackgroundRemoverUsages: Proto.optionalBoolean(1),
  },
  { type: Proto.constantString(5, "INPAINTING") },
  { type: Proto.constantString(6, "TEXT_BASED_EDITING") },
  { type: Proto.constantString(7, "TEXT_BREAKOUT") },
  { type: Proto.constantString(8, "PHOTO_BREAKOUT") },
  { type: Proto.constantString(9, "OUTPAINTING") },
  { type: Proto.constantString(10, "BLUR") },
  { type: Proto.constantString(11, "SHADOWS") },
  { type: Proto.constantString(12, "IMAGE_MERGE") },
  { type: Proto.constantString(13, "SELECTIVE_COLOR_ADJUSTMENT") },
  { type: Proto.constantString(14, "BACKGROUND_GENERATION"), prompt: Proto.optionalString(1) },
  { type: Proto.constantString(15, "PERSPECTIVE_TRANSFORM") },
  { type: Proto.constantString(16, "SELECTION_FIRST") },
  { type: Proto.constantString(17, "FACE_RETOUCH") },
  { type: Proto.constantString(18, "IMAGE_TO_VIDEO"), prompt: Proto.optionalString(1) },
  { type: Proto.constantString(19, "AUTO_FOCUS") },
  { type: Proto.constantString(20, "INVERT_COLOR") },
  { type: Proto.constantString(21, "UPSCALE") },
  { type: Proto.constantString(22, "PHOTO_DECOMPOSITION") },
  { type: Proto.constantString(23, "ERASE_RESTORE") },
]);
/**
 * `EditingUiState` makes this required inside an optional group: `photoEditing` may be left out,
 * but once present it must name a feature.
 */
export type PhotoEditingFeature = Proto.Infer<typeof PhotoEditingFeature>;

/**
 * The tags jump from 1 to 4, so a case's position in the list does not give its number.
 */
export const VideoEditingPanel = Proto.createOneof("panel", () => [
  { panel: Proto.constantString(1, "FILTERS_PANEL") },
  { panel: Proto.constantString(4, "SPEED_PANEL") },
  { panel: Proto.constantString(5, "TOOLBAR") },
]);
export type VideoEditingPanel = Proto.Infer<typeof VideoEditingPanel>;

/** What is selected when the editor opens, and which of its tools are open. */
export const EditingUiState = Proto.createMessage(() => ({
  collaboration: optionalRecord(16, {
    focusFirstCurrentUserMentionInResponsive: Proto.optionalBoolean(1),
    withNotifications: Proto.optionalBoolean(2),
    call: optionalRecord(3, { openFlyout: Proto.optionalBoolean(1) }),
  }),
  commenting: optionalRecord(1, {
    focusedCommentId: Proto.optionalString(1),
    focusedReplyId: Proto.optionalString(2),
    panelContent: Proto.optionalObject(3, CommentingPanelContent),
  }),
  quickActions: optionalRecord(7, { openOnLoad: Proto.optionalBoolean(1) }),
  accessibilityChecker: optionalRecord(13, { openAccessibilityChecker: Proto.optionalBoolean(1) }),
  adding: optionalRecord(8, { textGeneratorAction: Proto.optionalObject(5, TextGeneratorAction) }),
  altText: optionalRecord(14, { openAltTextPanel: Proto.optionalBoolean(1) }),
  animating: optionalRecord(12, {
    openAnimatingPanel: Proto.optionalBoolean(1),
    openSorviAnimatePanel: Proto.optionalBoolean(2),
    elementAnimationStyleId: Proto.optionalInt32(3),
  }),
  dataMapping: optionalRecord(24, { originTemplateId: Proto.optionalString(1) }),
  resizingMenu: optionalRecord(9, {
    openResizingMenu: Proto.optionalBoolean(1),
    disableResizingMenu: Proto.optionalBoolean(2),
  }),
  photoEditing: optionalRecord(10, { feature: Proto.requiredObject(4, PhotoEditingFeature) }),
  translating: optionalRecord(15, {
    successMessageEntryTrigger: Proto.optionalString(2),
    openFromMarketplaceTemplate: Proto.optionalBoolean(3),
    freeUseSeoSource: Proto.optionalString(4),
  }),
  videoEditing: optionalRecord(11, {
    openAudioAlignPanel: Proto.optionalBoolean(1),
    openSorviVideo: Proto.optionalBoolean(2),
    applyVideoBackgroundRemover: Proto.optionalBoolean(3),
    openHighlightsPanel: Proto.optionalBoolean(4),
    openAutoTrimPanel: Proto.optionalBoolean(5),
    openEnhanceAudioPanel: Proto.optionalBoolean(6),
    openedPanel: Proto.optionalObject(7, VideoEditingPanel),
  }),
  replacing: optionalRecord(17, { openMultipleMediaReplace: Proto.optionalBoolean(1) }),
  selection: optionalRecord(20, {
    initialEntity: Proto.optionalString(1),
    initialContainer: Proto.repeatedString(2),
  }),
  fontSelector: optionalRecord(23, { queryTerm: Proto.optionalString(1) }),
  designAutomation: optionalRecord(26, { labName: Proto.optionalString(1) }),
  pageContentEditing: optionalRecord(28, {
    openEditPanel: Proto.optionalBoolean(1),
    executeTool: Proto.optionalStringEnum(2, Proto.createEnumUtil(6)),
  }),
  gridEditing: optionalRecord(31, { openLayoutPanel: Proto.optionalBoolean(1) }),
  selectedMediaId: Proto.optionalString(2),
  selectedFirstElement: Proto.optionalBoolean(4),
  selectedPage: Proto.optionalInt32(6),
  selectedPageId: Proto.optionalString(18),
  closeObjectPanel: Proto.optionalBoolean(19),
  viewMode: Proto.optionalBoolean(21),
  disableModeSwitcher: Proto.optionalBoolean(22),
  signaturePanelTabOnLoad: Proto.optionalStringEnum(29, Proto.createEnumUtil(4, { unproducible: [4] })),
  signatureUploadMediaId: Proto.optionalString(30),
  openVideoVolumePanelOnLoad: Proto.optionalBoolean(25),
  openPageManagerOnLoad: Proto.optionalBoolean(27),
  widgets: optionalRecord(32, {
    qrCode: optionalRecord(1, { openEditPanel: Proto.optionalBoolean(1) }),
    demo: optionalRecord(2, { openPrimaryPanel: Proto.optionalBoolean(1) }),
  }),
}));
/**
 * Every top-level field is optional, so an empty object is already a complete value and a reader
 * must cope with any area being absent. The top-level numbers follow no order (`collaboration` is
 * 16, the next field is 1), so compare a new number with the whole list and not just with its
 * neighbour. `selectedPage` and `selectedPageId` are independent, and the schema lets both be set
 * at once.
 */
export type EditingUiState = Proto.Infer<typeof EditingUiState>;
