// The elements that a page is made of: one case for each kind, with the placement they all share.

import * as Proto from "#base/proto/proto.ts";
import { ChartConfig } from "../chart/chart_config.ts";
import { ChartDataSeries, ChartEntityConfig, ChartStyle } from "../chart/chart_data.ts";
import { DataSource } from "../data_source.ts";
import { VideoEffect } from "../effects.ts";
import { Fill, Stroke } from "../fill.ts";
import { DesignPage } from "../page/design_page.ts";
import {
  AltText,
  AppConfig,
  BoundingBox,
  Empty,
  PlotBox,
  StringList,
  VariableDefinition,
} from "../primitives.ts";
import { SheetConfig } from "../sheet/sheet.ts";
import { RichText, TextFlow } from "../text/rich_text.ts";
import { ElementAnimation, RepeatingAnimations } from "./animation.ts";
import { AppDataValue } from "./app_data.ts";
import {
  ChartVariableReferences,
  GlyphEffects,
  GridVariableReferences,
  LayoutContent,
  LayoutPadding,
  LineEnd,
  LineGeometry,
  LineTextContent,
  RectVariableReferences,
  ShapeTextContent,
  ShapeVariableReferences,
  SheetElementCell,
  TableElementCell,
  type TextAnchoring,
  TextAnchoringUtil,
  TextContentsResizeMode,
  TextPlaceholder,
  type TextReflowMode,
  TextReflowModeUtil,
  TextVariableReferences,
  type WritingMode,
  WritingModeUtil,
} from "./element_parts.ts";
import {
  GridCell,
  GridLayout,
  LayoutBorder,
  LayoutCornerRounding,
  type LayoutDirection,
  LayoutDirectionUtil,
} from "./layout.ts";
import { ShapeEditableAspects, ShapePath, ShapeSlice } from "./shape.ts";
import { TableLayout } from "./table_layout.ts";

/**
 * Spread into every element case, so its numbers are taken in all of them: 1 to 7, 14, 16 to 20,
 * 23, 24, 26, 53 to 56, 58, 61, 65, 66, 68 and 69. A new field in a single case must avoid these,
 * as well as the numbers the cases use for type. It is a function because it names
 * ElementEffectGroup and UnlockedAspects, which are declared further down; call it only from
 * inside a schema callback. Note that height is 3 and width is 4, against the order of the lines.
 */
const designElementFields = () => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
  width: Proto.requiredDouble(4),
  height: Proto.requiredDouble(3),
  rotation: Proto.requiredDouble(5),
  transparency: Proto.requiredDouble(6),
  sourceRef: Proto.optionalString(61),
  startUs: Proto.optionalDouble(53),
  durationUs: Proto.optionalDouble(54),
  effects: Proto.repeatedObject(68, ElementEffectGroup),
  effectTombstones: Proto.repeatedInt32(69),
  videoEffects: Proto.repeatedObject(65, VideoEffect),
  videoEffectTombstones: Proto.repeatedInt32(66),
  animation: Proto.optionalObject(24, ElementAnimation),
  repeatingAnimations: Proto.optionalObject(56, RepeatingAnimations),
  link: Proto.optionalString(7),
  locked: Proto.requiredBoolean(17),
  unlockedAspects: Proto.optionalObject(18, UnlockedAspects),
  preventUnlock: Proto.requiredBoolean(19),
  contentRole: Proto.optionalString(14),
  altText: Proto.optionalObject(55, AltText),
  commentIds: Proto.repeatedString(16),
  reactionSetIds: Proto.stringInt32Map(58),
  selectedBy: Proto.stringInt32Map(20),
  anchor: Proto.optionalString(26),
  clientAnchors: Proto.stringStringMap(23),
});

/**
 * The hand-written twin of designElementFields. A shared field has to be added in both places,
 * with the same name and the same choice of required or optional.
 */
interface DesignElementBase {
  readonly top: number;
  readonly left: number;
  readonly width: number;
  readonly height: number;
  readonly rotation: number;
  readonly transparency: number;
  /**
   * The explicit undefined lets a caller pass the key with an undefined value as well as leave it
   * out, even under strict optional property checking.
   */
  readonly sourceRef?: string | undefined;
  /**
   * Absent and 0 are different states for startUs and durationUs, so compare with undefined
   * instead of testing for truthiness.
   */
  readonly startUs?: number | undefined;
  readonly durationUs?: number | undefined;
  /**
   * Two levels deep: each entry is a group with an id and its own effects and effectTombstones.
   * Code that looks for a drop shadow must go through the groups and then their effects.
   */
  readonly effects: readonly ElementEffectGroup[];
  readonly effectTombstones: readonly number[];
  /**
   * Separate from effects, with its own field number and its own tombstones, so a change to one
   * list leaves the other untouched.
   */
  readonly videoEffects: readonly VideoEffect[];
  readonly videoEffectTombstones: readonly number[];
  /**
   * This holds one animation case, while repeatingAnimations can hold several at once; an element
   * may have both.
   */
  readonly animation?: ElementAnimation | undefined;
  readonly repeatingAnimations?: RepeatingAnimations | undefined;
  readonly link?: string | undefined;
  /**
   * Three fields describe locking, and the schema does not tie them together: locked and
   * preventUnlock are both required, giving four combinations, and unlockedAspects may be present
   * or absent with any of them.
   */
  readonly locked: boolean;
  readonly unlockedAspects?: UnlockedAspects | undefined;
  readonly preventUnlock: boolean;
  readonly contentRole?: string | undefined;
  readonly altText?: AltText | undefined;
  readonly commentIds: readonly string[];
  /**
   * A Map, not a plain object: read it with get, and remember that JSON.stringify turns a Map into
   * {}. The same holds for selectedBy and clientAnchors.
   */
  readonly reactionSetIds: ReadonlyMap<string, number>;
  readonly selectedBy: ReadonlyMap<string, number>;
  readonly anchor?: string | undefined;
  readonly clientAnchors: ReadonlyMap<string, string>;
}

/**
 * The one case with a named interface and a schema of its own, so code can accept or decode a
 * chart without the whole union. It extends the base itself, since it is also used outside
 * DesignElement.
 */
export interface ChartElement extends DesignElementBase {
  readonly type: "CHART";
  /**
   * Optional, as in most cases. Only DESIGN, CONTROLLED and SHEET require an id, so code that
   * indexes elements by id needs a plan for those without one.
   */
  readonly id?: string | undefined;
  /**
   * Full elements nested in the chart, which makes the type recursive. A walk over a page has to
   * descend here as well as into GROUP contents.
   */
  readonly contents: readonly DesignElement[];
  readonly contentTombstones: readonly number[];
  readonly entityConfig?: ChartEntityConfig | undefined;
  readonly plotBox: PlotBox;
  readonly config: ChartConfig;
  readonly dataSource?: DataSource | undefined;
  readonly datasetFieldId?: string | undefined;
  /**
   * The series and the labels are separate lists, each with its own tombstones, and the schema
   * does not require them to have equal lengths.
   */
  readonly data: readonly ChartDataSeries[];
  readonly dataTombstones: readonly number[];
  readonly labels: readonly string[];
  readonly labelTombstones: readonly number[];
  /**
   * Values are plain strings here, not the TextAttributes objects that app data can hold.
   */
  readonly textAttributes: ReadonlyMap<string, string>;
  /**
   * Kept apart from the width and height that every element has. Both content sizes are required
   * for a chart, unlike in TEXT.
   */
  readonly contentWidth: number;
  readonly contentHeight: number;
  readonly style?: ChartStyle | undefined;
  readonly hideTickLines: boolean;
  readonly hideLabels: boolean;
  readonly showLegends: boolean;
  readonly showDataValues: boolean;
  readonly useNumericalValue: boolean;
  readonly variableReferences?: ChartVariableReferences | undefined;
}
/**
 * The annotation breaks an inference loop: contents refers to DesignElement, which lists
 * ChartElement as a case. The 13 on type is the chart's case number within that union, so it must
 * stay distinct from the other cases' numbers.
 */
export const ChartElement: Proto.MessageType<ChartElement> = Proto.createMessage(() => ({
  type: Proto.constantString(13, "CHART"),
  ...designElementFields(),
  id: Proto.optionalString(64),
  contents: Proto.repeatedObject(27, DesignElement),
  contentTombstones: Proto.repeatedInt32(36),
  entityConfig: Proto.optionalObject(50, ChartEntityConfig),
  plotBox: Proto.requiredObject(34, PlotBox),
  config: Proto.requiredObject(28, ChartConfig),
  dataSource: Proto.optionalObject(41, DataSource),
  datasetFieldId: Proto.optionalString(45),
  data: Proto.repeatedObject(29, ChartDataSeries),
  dataTombstones: Proto.repeatedInt32(37),
  labels: Proto.repeatedString(30),
  labelTombstones: Proto.repeatedInt32(38),
  textAttributes: Proto.stringStringMap(35),
  contentWidth: Proto.requiredDouble(33),
  contentHeight: Proto.requiredDouble(32),
  style: Proto.optionalObject(49, ChartStyle),
  hideTickLines: Proto.requiredBoolean(39),
  hideLabels: Proto.requiredBoolean(40),
  showLegends: Proto.requiredBoolean(42),
  showDataValues: Proto.requiredBoolean(43),
  useNumericalValue: Proto.requiredBoolean(44),
  variableReferences: Proto.optionalObject(51, ChartVariableReferences),
}));

/**
 * An intersection of the shared fields with a union on type: placement can be read from any
 * element, while the rest needs a check of type first. ChartElement already includes the base, so
 * intersecting it again adds nothing. It is written out by hand because elements contain elements,
 * and each case must be kept in step with the schema below.
 */
export type DesignElement = DesignElementBase &
  (
    | {
        /**
         * Holds whole pages, so elements can nest through pages as well as through contents.
         */
        readonly type: "DESIGN";
        readonly id: string;
        readonly pages: readonly DesignPage[];
        readonly pageTombstones: readonly number[];
        readonly stroke?: Stroke | undefined;
        /**
         * A plain list of numbers whose length the schema leaves open, as in RECT. LAYOUT uses a
         * LayoutCornerRounding object under the same name, so the two cannot be swapped.
         */
        readonly cornerRounding: readonly number[];
      }
    | {
        /**
         * Shares five field numbers with CONTROLLED: 64 for id, 28 and 27 for the content size, 52
         * for appConfig and 51 for appData. The difference lies in what is required: a group may
         * lack id and appConfig.
         */
        readonly type: "GROUP";
        readonly id?: string | undefined;
        readonly contentWidth: number;
        readonly contentHeight: number;
        readonly appConfig?: AppConfig | undefined;
        readonly blueprintConfig?: GroupBlueprintConfig | undefined;
        /**
         * A value can be an ELEMENT, which is again a full DesignElement. A search for nested
         * elements that follows contents alone misses those, including ones deeper inside a LIST
         * or DICT.
         */
        readonly appData: ReadonlyMap<string, AppDataValue>;
        readonly variables: ReadonlyMap<string, VariableDefinition>;
        readonly contents: readonly DesignElement[];
        readonly contentTombstones: readonly number[];
      }
    | {
        /**
         * Has no contents field, so its elements are not listed here; what it carries is
         * appConfig, appData and a content size.
         */
        readonly type: "CONTROLLED";
        readonly id: string;
        readonly contentWidth: number;
        readonly contentHeight: number;
        readonly appConfig: AppConfig;
        readonly appData: ReadonlyMap<string, AppDataValue>;
        /**
         * Each map value is an object, so the strings are wrapped in StringList. The shared
         * commentIds field is a flat list and stays separate from this map.
         */
        readonly syntheticCommentIds: ReadonlyMap<string, StringList>;
      }
    | ChartElement
    | {
        /**
         * Cells are found by string key and their arrangement is held apart in layout, so a change
         * to one may call for a change to the other.
         */
        readonly type: "GRID";
        readonly id?: string | undefined;
        readonly cells: ReadonlyMap<string, GridCell>;
        readonly layout: GridLayout;
        readonly variableReferences?: GridVariableReferences | undefined;
      }
    | {
        /**
         * Child elements sit two steps down, in layout.cells and then in the cell's element. Fill,
         * border and cornerRounding exist on the layout and again on each cell, as separate
         * values.
         */
        readonly type: "LAYOUT";
        readonly id?: string | undefined;
        readonly layout: LayoutContent;
        readonly padding: LayoutPadding;
        readonly contentWidth: number;
        readonly contentHeight: number;
        readonly direction: LayoutDirection;
        readonly fill: Fill;
        readonly border: LayoutBorder;
        readonly cornerRounding: LayoutCornerRounding;
        readonly appConfig?: AppConfig | undefined;
      }
    | {
        /**
         * Keyed cells like GRID, but the content of a table cell is rich text, so there is no
         * nested element to visit here.
         */
        readonly type: "TABLE";
        readonly id?: string | undefined;
        readonly contentWidth: number;
        readonly contentHeight: number;
        readonly cells: ReadonlyMap<string, TableElementCell>;
        readonly layout: TableLayout;
      }
    | {
        /**
         * Cells form a plain list, not a map, and an entry carries no key, row or column. Dropping
         * an empty entry therefore shifts the index of each one after it: remove entry 2 and the
         * old entry 3 becomes 2.
         */
        readonly type: "SHEET";
        readonly id: string;
        readonly config: SheetConfig;
        readonly cells: readonly SheetElementCell[];
      }
    | {
        /**
         * Both ends are required, but every field of LineEnd is optional, so an end with nothing
         * set is still valid.
         */
        readonly type: "LINE";
        readonly id?: string | undefined;
        /**
         * An int32 in the schema although the type says number, so a weight of 1.5 compiles but
         * does not fit the field. The entries of dashPattern have the same limit.
         */
        readonly weight: number;
        readonly start: LineEnd;
        readonly end: LineEnd;
        readonly geometry?: LineGeometry | undefined;
        /**
         * Both color and fill are optional and independent: a line may have either, both or
         * neither, so readers must cover all four.
         */
        readonly color?: string | undefined;
        readonly fill?: Fill | undefined;
        readonly dashPattern: readonly number[];
        readonly flatCaps: boolean;
        readonly textContents: readonly LineTextContent[];
        readonly textContentTombstones: readonly number[];
      }
    | {
        /**
         * Here fill is required while stroke is optional, so a rectangle without an outline leaves
         * stroke out.
         */
        readonly type: "RECT";
        readonly id?: string | undefined;
        readonly fill: Fill;
        readonly stroke?: Stroke | undefined;
        readonly cornerRounding: readonly number[];
        readonly variableReferences?: RectVariableReferences | undefined;
      }
    | {
        /**
         * The outline is a list of paths measured against a required viewBox, with slice and
         * editableAspects as optional extras. Paths and text contents each have their own
         * tombstones.
         */
        readonly type: "SHAPE";
        readonly id?: string | undefined;
        readonly viewBox: BoundingBox;
        readonly paths: readonly ShapePath[];
        readonly pathTombstones: readonly number[];
        readonly slice?: ShapeSlice | undefined;
        readonly editableAspects?: ShapeEditableAspects | undefined;
        /**
         * ShapeTextContent places its text with a box, where LineTextContent uses a width, a
         * height and a position along with its orientation, so the two lists need separate
         * handling.
         */
        readonly textContents: readonly ShapeTextContent[];
        readonly textContentTombstones: readonly number[];
        readonly textContentsResizeMode?: TextContentsResizeMode | undefined;
        readonly variableReferences?: ShapeVariableReferences | undefined;
      }
    | {
        /**
         * Unlike the other cases that have a content size, contentWidth and contentHeight are
         * optional here, so a reader must be ready for undefined.
         */
        readonly type: "TEXT";
        readonly id?: string | undefined;
        readonly text: RichText;
        readonly textFlow?: TextFlow | undefined;
        readonly glyphEffects?: GlyphEffects | undefined;
        readonly placeholder?: TextPlaceholder | undefined;
        readonly anchoring: TextAnchoring;
        readonly writingMode?: WritingMode | undefined;
        readonly contentWidth?: number | undefined;
        readonly contentHeight?: number | undefined;
        readonly hasDynamicContent: boolean;
        /**
         * Has three states: true, false and absent. The hasDynamicContent flag above is required
         * and has just two.
         */
        readonly charactersUntouched?: boolean | undefined;
        readonly reflowMode?: TextReflowMode | undefined;
        readonly datasetFieldId?: string | undefined;
        readonly variableReferences?: TextVariableReferences | undefined;
      }
    | {
        /**
         * The url is checked as a string and nothing more by this schema, so its form must be
         * checked where it is used.
         */
        readonly type: "EMBED";
        readonly id?: string | undefined;
        readonly url: string;
        readonly contentWidth: number;
        readonly contentHeight: number;
      }
  );
/**
 * Numbers belong to one case at a time, so the same name may carry different ones: contentWidth is
 * 28 in GROUP, 27 in TABLE, 29 in LAYOUT and 31 in TEXT. Copying a line between cases can thus
 * clash or change meaning. In each case the shared fields are spread before the case's own, so an
 * own field of the same name would silently replace the shared one. ChartElement goes in as a
 * finished message, with type and shared fields already inside.
 */
export const DesignElement: Proto.OneofType<DesignElement> = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(62, "DESIGN"),
    ...designElementFields(),
    id: Proto.requiredString(64),
    pages: Proto.repeatedObject(27, DesignPage),
    pageTombstones: Proto.repeatedInt32(28),
    stroke: Proto.optionalObject(29, Stroke),
    cornerRounding: Proto.repeatedDouble(30),
  },
  {
    type: Proto.constantString(8, "GROUP"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    contentWidth: Proto.requiredDouble(28),
    contentHeight: Proto.requiredDouble(27),
    appConfig: Proto.optionalObject(52, AppConfig),
    blueprintConfig: Proto.optionalObject(46, GroupBlueprintConfig),
    appData: Proto.stringObjectMap(51, AppDataValue),
    variables: Proto.stringObjectMap(31, VariableDefinition),
    contents: Proto.repeatedObject(29, DesignElement),
    contentTombstones: Proto.repeatedInt32(30),
  },
  {
    type: Proto.constantString(67, "CONTROLLED"),
    ...designElementFields(),
    id: Proto.requiredString(64),
    contentWidth: Proto.requiredDouble(28),
    contentHeight: Proto.requiredDouble(27),
    appConfig: Proto.requiredObject(52, AppConfig),
    appData: Proto.stringObjectMap(51, AppDataValue),
    syntheticCommentIds: Proto.stringObjectMap(72, StringList),
  },
  ChartElement,
  {
    type: Proto.constantString(12, "GRID"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    cells: Proto.stringObjectMap(27, GridCell),
    layout: Proto.requiredObject(28, GridLayout),
    variableReferences: Proto.optionalObject(29, GridVariableReferences),
  },
  {
    type: Proto.constantString(59, "LAYOUT"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    layout: Proto.requiredObject(27, LayoutContent),
    padding: Proto.requiredObject(28, LayoutPadding),
    contentWidth: Proto.requiredDouble(29),
    contentHeight: Proto.requiredDouble(30),
    direction: Proto.requiredStringEnum(31, LayoutDirectionUtil),
    fill: Proto.requiredObject(32, Fill),
    border: Proto.requiredObject(33, LayoutBorder),
    cornerRounding: Proto.requiredObject(34, LayoutCornerRounding),
    appConfig: Proto.optionalObject(52, AppConfig),
  },
  {
    type: Proto.constantString(22, "TABLE"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    contentWidth: Proto.requiredDouble(27),
    contentHeight: Proto.requiredDouble(28),
    cells: Proto.stringObjectMap(29, TableElementCell),
    layout: Proto.requiredObject(30, TableLayout),
  },
  {
    type: Proto.constantString(57, "SHEET"),
    ...designElementFields(),
    id: Proto.requiredString(64),
    config: Proto.requiredObject(27, SheetConfig),
    cells: Proto.repeatedObject(28, SheetElementCell),
  },
  {
    type: Proto.constantString(21, "LINE"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    weight: Proto.requiredInt32(27),
    start: Proto.requiredObject(28, LineEnd),
    end: Proto.requiredObject(29, LineEnd),
    geometry: Proto.optionalObject(35, LineGeometry),
    color: Proto.optionalString(30),
    fill: Proto.optionalObject(36, Fill),
    dashPattern: Proto.repeatedInt32(31),
    flatCaps: Proto.requiredBoolean(32),
    textContents: Proto.repeatedObject(33, LineTextContent),
    textContentTombstones: Proto.repeatedInt32(34),
  },
  {
    type: Proto.constantString(9, "RECT"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    fill: Proto.requiredObject(27, Fill),
    stroke: Proto.optionalObject(30, Stroke),
    cornerRounding: Proto.repeatedDouble(31),
    variableReferences: Proto.optionalObject(32, RectVariableReferences),
  },
  {
    type: Proto.constantString(10, "SHAPE"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    viewBox: Proto.requiredObject(27, BoundingBox),
    paths: Proto.repeatedObject(28, ShapePath),
    pathTombstones: Proto.repeatedInt32(30),
    slice: Proto.optionalObject(29, ShapeSlice),
    editableAspects: Proto.optionalObject(31, ShapeEditableAspects),
    textContents: Proto.repeatedObject(32, ShapeTextContent),
    textContentTombstones: Proto.repeatedInt32(33),
    textContentsResizeMode: Proto.optionalObject(34, TextContentsResizeMode),
    variableReferences: Proto.optionalObject(35, ShapeVariableReferences),
  },
  {
    type: Proto.constantString(11, "TEXT"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    text: Proto.requiredObject(27, RichText),
    textFlow: Proto.optionalObject(28, TextFlow),
    glyphEffects: Proto.optionalObject(36, GlyphEffects),
    placeholder: Proto.optionalObject(29, TextPlaceholder),
    anchoring: Proto.requiredStringEnum(30, TextAnchoringUtil),
    writingMode: Proto.optionalStringEnum(35, WritingModeUtil),
    contentWidth: Proto.optionalDouble(31),
    contentHeight: Proto.optionalDouble(32),
    hasDynamicContent: Proto.requiredBoolean(38),
    charactersUntouched: Proto.optionalBoolean(33),
    reflowMode: Proto.optionalStringEnum(34, TextReflowModeUtil),
    datasetFieldId: Proto.optionalString(37),
    variableReferences: Proto.optionalObject(39, TextVariableReferences),
  },
  {
    type: Proto.constantString(15, "EMBED"),
    ...designElementFields(),
    id: Proto.optionalString(64),
    url: Proto.requiredString(27),
    contentWidth: Proto.requiredDouble(28),
    contentHeight: Proto.requiredDouble(29),
  },
]);

/**
 * One aspect is a boolean, while the other six are signalled by presence: an Empty object means
 * set, and absence means not set. In { contentUnlocked: false, colorUnlocked: {} } the color
 * aspect is set. Test these with !== undefined, since comparing the object with true always fails.
 */
export const UnlockedAspects = Proto.createMessage(() => ({
  contentUnlocked: Proto.requiredBoolean(1),
  textContentUnlocked: Proto.optionalObject(5, Empty),
  textFormattingUnlocked: Proto.optionalObject(2, Empty),
  colorUnlocked: Proto.optionalObject(3, Empty),
  pathFillColorUnlocked: Proto.optionalObject(7, Empty),
  mediaUnlocked: Proto.optionalObject(6, Empty),
  effectsUnlocked: Proto.optionalObject(4, Empty),
}));
export type UnlockedAspects = Proto.Infer<typeof UnlockedAspects>;

/**
 * Both cases expose blueprintId under one name but different numbers, 4 for DOCUMENT and 5 for
 * BRAND, so an id is tied to its kind. Changing type therefore also changes which field holds the
 * id.
 */
export const GroupBlueprintConfig = Proto.createOneof("type", () => {
  // Built inside the callback, so UnlockedAspects is read when the schema is resolved. Both cases
  // receive the same field object under number 3.
  const common = { variableAspects: Proto.requiredObject(3, UnlockedAspects) };
  return [
    { type: Proto.constantString(1, "DOCUMENT"), ...common, blueprintId: Proto.requiredString(4) },
    { type: Proto.constantString(2, "BRAND"), ...common, blueprintId: Proto.requiredString(5) },
  ];
});
export type GroupBlueprintConfig = Proto.Infer<typeof GroupBlueprintConfig>;

/**
 * The id is required on the group; the effects inside it have none, so a single effect can be
 * addressed only through its group and place in the list.
 */
export const ElementEffectGroup = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  effects: Proto.repeatedObject(2, ElementEffect),
  effectTombstones: Proto.repeatedInt32(3),
}));
export type ElementEffectGroup = Proto.Infer<typeof ElementEffectGroup>;

/**
 * A oneof with a single case. Readers should still check type, so that a case added later does not
 * get treated as a drop shadow.
 */
export const ElementEffect = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(1, "DROP_SHADOW"),
    offset: Proto.requiredDouble(1),
    blur: Proto.requiredDouble(2),
    direction: Proto.requiredDouble(3),
    fill: Proto.requiredObject(4, Fill),
  },
]);
export type ElementEffect = Proto.Infer<typeof ElementEffect>;
