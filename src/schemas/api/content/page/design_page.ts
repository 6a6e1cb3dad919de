// The pages of a design: one case for each way of laying content out.

import * as Proto from "#base/proto/proto.ts";
import { PageDimensions } from "#schemas/api/document/page_dimensions.ts";
import { AnimationConfig, AnimationSequenceEntry } from "../element/animation.ts";
import { AppDataValue } from "../element/app_data.ts";
import { DesignElement, UnlockedAspects } from "../element/design_element.ts";
import { Fill, FillList } from "../fill.ts";
import { AppConfig, Empty, StringList, UserMention } from "../primitives.ts";
import { SheetConfig } from "../sheet/sheet.ts";
import {
  SheetCellEmbed,
  SheetCellFormatting,
  SheetCellMedia,
  SheetFormula,
} from "../sheet/sheet_formatting.ts";
import { FlowItem } from "../text/flow_item.ts";
import { FlowMarker } from "../text/flow_structure.ts";
import { FlowText } from "../text/flow_text.ts";
import { RichText, TextFlow } from "../text/rich_text.ts";
import { PageAudio } from "./page_audio.ts";
import { PageTimeline } from "./page_timeline.ts";
import { PageTransition } from "./page_transition.ts";

/**
 * Defines the stored page of a design as a oneof of five layouts, with the sheet cells, margins
 * and template references they use. Each case spreads the shared fields built here and then adds
 * its own, so a key repeated in a case would replace the shared one. This has to stay a function:
 * it names PageSpec and PageHead, constants declared further down, which a plain object would
 * touch too early. The shared fields take numbers 2, 6, 13 to 21, 26, 27 and 57, which no case may
 * use again.
 */
const designPageFields = () => ({
  spec: Proto.optionalObject(26, PageSpec),
  id: Proto.optionalString(27),
  title: Proto.optionalString(2),
  notes: Proto.optionalString(6),
  draft: Proto.requiredBoolean(18),
  locked: Proto.requiredBoolean(19),
  unlockedAspects: Proto.optionalObject(20, UnlockedAspects),
  preventUnlock: Proto.requiredBoolean(21),
  durationUs: Proto.optionalDouble(13),
  audio: Proto.optionalObject(14, PageAudio),
  transition: Proto.optionalObject(15, PageTransition),
  anchor: Proto.optionalString(16),
  clientAnchors: Proto.stringStringMap(17),
  head: Proto.optionalObject(57, PageHead),
});

/**
 * Serves both as a case of DesignPage and directly as the element type of pages in
 * CONCATENATED_FIXED, which is possible because it is a named message and not an inline case like
 * the other four. Its type carries a default that agrees with defaultCase in DesignPage; both name
 * FIXED and have to change together. background holds one Fill and background2 a list, under
 * separate numbers 4 and 49.
 */
export const FixedPage = Proto.createMessage(() => ({
  type: Proto.constantStringWithDefault(35, "FIXED"),
  ...designPageFields(),
  animation: Proto.optionalInt32(11),
  animationConfig: Proto.optionalObject(22, AnimationConfig),
  animationSequence: Proto.repeatedObject(23, AnimationSequenceEntry),
  animationSequenceTombstones: Proto.repeatedInt32(24),
  commentIds: Proto.repeatedString(8),
  clientSelections: Proto.stringObjectMap(12, ClientSelection),
  dimensions: Proto.optionalObject(3, PageDimensions),
  margins: Proto.optionalObject(69, PageMargins),
  template: Proto.optionalObject(7, PageTemplateRef),
  background: Proto.optionalObject(4, Fill),
  background2: Proto.optionalObject(49, FillList),
  sheet: Proto.optionalObject(43, SheetConfig),
  sheetCells: Proto.repeatedObject(44, PageSheetCell),
  elements: Proto.repeatedObject(5, DesignElement),
  elementTombstones: Proto.repeatedInt32(9),
}));
export type FixedPage = Proto.Infer<typeof FixedPage>;

/**
 * Fields with the same name can differ by case, so narrow on type first. clientSelections is
 * number 12 throughout, but maps to ClientSelection in FIXED and VIDEO and to Empty in the other
 * three. dimensions is required for VIDEO, optional for FIXED and CONTROLLED, and absent from the
 * other two. Concatenation goes one level deep, since its pages are FixedPage and not DesignPage.
 */
export const DesignPage = Proto.createOneof(
  "type",
  () => [
    FixedPage,
    {
      type: Proto.constantString(36, "CONCATENATED_FIXED"),
      ...designPageFields(),
      direction: Proto.requiredStringEnum(48, ConcatenationDirectionUtil),
      pages: Proto.repeatedObject(46, FixedPage),
      pageTombstones: Proto.repeatedInt32(47),
      clientSelections: Proto.stringObjectMap(12, Empty),
    },
    {
      type: Proto.constantString(37, "CONTROLLED"),
      ...designPageFields(),
      template: Proto.optionalObject(7, PageTemplateRef),
      appConfig: Proto.requiredObject(50, AppConfig),
      appData: Proto.stringObjectMap(51, AppDataValue),
      syntheticCommentIds: Proto.stringObjectMap(72, StringList),
      commentIds: Proto.repeatedString(8),
      clientSelections: Proto.stringObjectMap(12, Empty),
      dimensions: Proto.optionalObject(3, PageDimensions),
    },
    {
      type: Proto.constantString(34, "RESPONSIVE"),
      ...designPageFields(),
      template: Proto.optionalObject(7, PageTemplateRef),
      marker: Proto.optionalObject(31, FlowMarker),
      text: Proto.requiredObject(32, FlowText),
      clientSelections: Proto.stringObjectMap(12, Empty),
    },
    {
      type: Proto.constantString(38, "VIDEO"),
      ...designPageFields(),
      background: Proto.requiredObject(4, Fill),
      timeline: Proto.requiredObject(58, PageTimeline),
      clientSelections: Proto.stringObjectMap(12, ClientSelection),
      dimensions: Proto.requiredObject(3, PageDimensions),
      template: Proto.optionalObject(7, PageTemplateRef),
    },
  ],
  { defaultCase: "FIXED" },
);
export type DesignPage = Proto.Infer<typeof DesignPage>;

export const ConcatenationDirectionUtil = Proto.createEnumUtil(1);
export type ConcatenationDirection = Proto.Infer<typeof ConcatenationDirectionUtil>;

/**
 * common is spread into both cases, so discoveryCategory keeps number 3 in each; REFERENCE adds 1
 * and 2, and INLINE adds nothing.
 */
export const PageSpec = Proto.createOneof("type", () => {
  const common = { discoveryCategory: Proto.optionalString(3) };
  return [
    {
      type: Proto.constantString(1, "REFERENCE"),
      ...common,
      doctypeId: Proto.requiredString(1),
      doctypeVersion: Proto.optionalInt32(2),
    },
    { type: Proto.constantString(2, "INLINE"), ...common },
  ];
});
export type PageSpec = Proto.Infer<typeof PageSpec>;

/**
 * Written by hand where the other types are inferred, so that the schema below can be annotated
 * with it.
 */
export interface PageHead {
  readonly navigationItem: FlowItem;
}
/**
 * The annotation makes the compiler take the type from the interface instead of working it out
 * from the initializer, a common way to break circular inference. Interface and field list must
 * change together: a property added to the interface alone no longer matches the schema.
 */
export const PageHead: Proto.MessageType<PageHead> = Proto.createMessage(() => ({
  navigationItem: Proto.requiredObject(1, FlowItem),
}));

export const PageMargins = Proto.createMessage(() => ({
  top: Proto.optionalString(1),
  right: Proto.optionalString(2),
  bottom: Proto.optionalString(3),
  left: Proto.optionalString(4),
  grid: Proto.optionalObject(5, PageMarginGrid),
}));
export type PageMargins = Proto.Infer<typeof PageMargins>;

/**
 * columns and rows are whole counts, while sizes and gaps are strings that need parsing before any
 * sum.
 */
export const PageMarginGrid = Proto.createMessage(() => ({
  columns: Proto.optionalInt32(1),
  rows: Proto.optionalInt32(2),
  columnWidth: Proto.optionalString(3),
  rowHeight: Proto.optionalString(4),
  columnGap: Proto.optionalString(5),
  rowGap: Proto.optionalString(6),
}));
export type PageMarginGrid = Proto.Infer<typeof PageMarginGrid>;

export const ClientSelection = Proto.createMessage(() => ({ rotation: Proto.optionalDouble(1) }));
export type ClientSelection = Proto.Infer<typeof ClientSelection>;

export const PageTemplateRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  pageNumber: Proto.optionalInt32(3),
}));
export type PageTemplateRef = Proto.Infer<typeof PageTemplateRef>;

/**
 * Content and formatting are optional independently, so a cell can be styled or commented on while
 * holding no value.
 */
export const PageSheetCell = Proto.createMessage(() => ({
  content: Proto.optionalObject(1, PageSheetCellValue),
  formatting: Proto.optionalObject(2, SheetCellFormatting),
  commentIds: Proto.repeatedString(3),
}));
export type PageSheetCell = Proto.Infer<typeof PageSheetCell>;

/**
 * Field 1 is value in all nine cases but changes form: a string for PLAINTEXT, a double for
 * NUMBER, a list for MEDIA. Field 2 is textFlow in TEXT2 and valueTombstones in the four list
 * cases, so neither can be read before type is known.
 */
export const PageSheetCellValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "PLAINTEXT"), value: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "TEXT2"),
    value: Proto.requiredObject(1, RichText),
    textFlow: Proto.optionalObject(2, TextFlow),
  },
  { type: Proto.constantString(3, "FORMULA"), value: Proto.requiredObject(1, SheetFormula) },
  { type: Proto.constantString(4, "BOOLEAN"), value: Proto.requiredBoolean(1) },
  { type: Proto.constantString(5, "NUMBER"), value: Proto.requiredDouble(1) },
  {
    type: Proto.constantString(6, "MEDIA"),
    value: Proto.repeatedObject(1, SheetCellMedia),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(7, "MENTION"),
    value: Proto.repeatedObject(1, UserMention),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(8, "EMBED"),
    value: Proto.repeatedObject(1, SheetCellEmbed),
    valueTombstones: Proto.repeatedInt32(2),
  },
  {
    type: Proto.constantString(9, "PLAINTEXT_LIST"),
    value: Proto.repeatedString(1),
    valueTombstones: Proto.repeatedInt32(2),
  },
]);
export type PageSheetCellValue = Proto.Infer<typeof PageSheetCellValue>;
