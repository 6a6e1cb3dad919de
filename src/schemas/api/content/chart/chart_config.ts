// The kinds of chart, each with its own settings.

import * as Proto from "#base/proto/proto.ts";
import { LoopMode, LoopModeUtil } from "../primitives.ts";
import {
  ChartAggregation,
  ChartAnimation,
  ChartAxis,
  ChartColoring,
  ChartDataLabels,
  ChartFiltersConfig,
  ChartTotalsDataLabels,
} from "./chart_data.ts";

/** How the data is coloured, filtered and animated, in most kinds of chart. */
const presentationFields = () => ({
  coloring: Proto.requiredObject(39, ChartColoring),
  filtersConfig: Proto.optionalObject(37, ChartFiltersConfig),
  chartAnimation: Proto.optionalObject(38, ChartAnimation),
});

/** The columns of the data that are drawn against two axes. */
const axisSeriesFields = () => ({
  labelBy: Proto.optionalString(62),
  valueBy: Proto.repeatedString(64),
  colorBy: Proto.optionalString(61),
  aggregation: Proto.optionalObject(58, ChartAggregation),
  xAxis: Proto.optionalObject(68, ChartAxis),
  yAxis: Proto.optionalObject(69, ChartAxis),
});

/**
 * The tag decides which settings exist and what their numbers mean. Number 1 is spacing in
 * GROUPED_COLUMN, inverseSeries in LINE, visibleDepth in TREEMAP and the icon list in PICTOGRAM;
 * number 64 is valueBy in LINE but sizeBy in BUBBLEPLOT. The shared helpers use 37 to 39 and
 * numbers from 58 to 69, so a field added to a variant that spreads them must avoid those. Some
 * names change shape as well: valueBy is one string at 59 in PIE, DONUT, HISTOGRAM and FUNNEL, but
 * a list at 64 in the column, row and line kinds.
 */
export const ChartConfig = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(10, "GROUPED_COLUMN"),
    ...presentationFields(),
    ...axisSeriesFields(),
    dataLabels: Proto.optionalObject(66, ChartDataLabels),
    spacing: Proto.requiredDouble(1),
    inverseSeries: Proto.requiredBoolean(2),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
  },
  {
    type: Proto.constantString(1, "STACKED_COLUMN"),
    ...presentationFields(),
    ...axisSeriesFields(),
    dataLabels: Proto.optionalObject(66, ChartDataLabels),
    totalsDataLabels: Proto.optionalObject(67, ChartTotalsDataLabels),
    spacing: Proto.requiredDouble(1),
    inverseSeries: Proto.requiredBoolean(2),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
    displayVariant: Proto.optionalStringEnum(65, StackedBarDisplayVariantUtil),
  },
  {
    type: Proto.constantString(11, "GROUPED_ROW"),
    ...presentationFields(),
    ...axisSeriesFields(),
    dataLabels: Proto.optionalObject(66, ChartDataLabels),
    spacing: Proto.requiredDouble(1),
    inverseSeries: Proto.requiredBoolean(2),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
  },
  {
    type: Proto.constantString(2, "STACKED_ROW"),
    ...presentationFields(),
    ...axisSeriesFields(),
    dataLabels: Proto.optionalObject(66, ChartDataLabels),
    totalsDataLabels: Proto.optionalObject(67, ChartTotalsDataLabels),
    spacing: Proto.requiredDouble(1),
    inverseSeries: Proto.requiredBoolean(2),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
    displayVariant: Proto.optionalStringEnum(65, StackedBarDisplayVariantUtil),
  },
  {
    type: Proto.constantString(3, "PIE"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.optionalString(59),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    spacing: Proto.optionalDouble(1),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
  },
  {
    type: Proto.constantString(4, "DONUT"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.optionalString(59),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    spacing: Proto.optionalDouble(1),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
  },
  {
    type: Proto.constantString(5, "LINE"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.repeatedString(64),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    inverseSeries: Proto.requiredBoolean(1),
    lineWeight: Proto.optionalDouble(5),
    markerSize: Proto.optionalDouble(6),
    markerShape: Proto.optionalStringEnum(7, ChartMarkerShapeUtil),
    lineSmoothing: Proto.requiredBoolean(8),
  },
  {
    type: Proto.constantString(6, "STACKED_AREA"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.repeatedString(64),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    inverseSeries: Proto.requiredBoolean(1),
    lineWeight: Proto.optionalDouble(5),
    markerSize: Proto.optionalDouble(6),
    markerShape: Proto.optionalStringEnum(7, ChartMarkerShapeUtil),
    lineSmoothing: Proto.requiredBoolean(8),
    displayVariant: Proto.optionalStringEnum(65, StackedAreaDisplayVariantUtil),
  },
  {
    type: Proto.constantString(8, "SCATTERPLOT"),
    ...presentationFields(),
    inverseSeries: Proto.requiredBoolean(1),
    markerSize: Proto.optionalDouble(6),
    markerShape: Proto.optionalStringEnum(7, ChartMarkerShapeUtil),
    markerTransparency: Proto.requiredDouble(27),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    labelBy: Proto.optionalString(62),
    xValueBy: Proto.optionalString(59),
    yValueBy: Proto.repeatedString(60),
    colorBy: Proto.optionalString(61),
    aggregation: Proto.optionalObject(58, ChartAggregation),
  },
  {
    type: Proto.constantString(23, "BUBBLEPLOT"),
    ...presentationFields(),
    markerSize: Proto.requiredDouble(27),
    markerShape: Proto.requiredStringEnum(28, ChartMarkerShapeUtil),
    markerTransparency: Proto.requiredDouble(29),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    labelBy: Proto.optionalString(62),
    xValueBy: Proto.optionalString(59),
    yValueBy: Proto.repeatedString(60),
    sizeBy: Proto.optionalString(64),
    colorBy: Proto.optionalString(61),
    aggregation: Proto.optionalObject(58, ChartAggregation),
  },
  {
    type: Proto.constantString(24, "DOTPLOT"),
    ...presentationFields(),
    categoricalAxis: Proto.optionalObject(68, ChartAxis),
    numericAxis: Proto.optionalObject(69, ChartAxis),
    labelBy: Proto.optionalString(62),
    xValueBy: Proto.optionalString(59),
    yValueBy: Proto.repeatedString(60),
    sizeBy: Proto.optionalString(64),
    colorBy: Proto.optionalString(61),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    markerSize: Proto.requiredDouble(27),
    markerShape: Proto.requiredStringEnum(28, ChartMarkerShapeUtil),
    markerTransparency: Proto.requiredDouble(29),
    categoricalAxisName: Proto.requiredStringEnum(73, DotPlotCategoricalAxisUtil),
    displayVariant: Proto.optionalObject(65, DotPlotDisplayVariant),
  },
  {
    type: Proto.constantString(25, "GROUPED_DOTPLOT"),
    ...presentationFields(),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    labelBy: Proto.optionalString(62),
    xValueBy: Proto.optionalString(59),
    yValueBy: Proto.repeatedString(60),
    sizeBy: Proto.optionalString(64),
    colorBy: Proto.optionalString(61),
    markerSize: Proto.requiredDouble(27),
    markerShape: Proto.requiredStringEnum(28, ChartMarkerShapeUtil),
    markerTransparency: Proto.requiredDouble(29),
    beeswarmConfig: Proto.optionalObject(74, BeeswarmConfig),
  },
  {
    type: Proto.constantString(22, "BAR_RACE"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    colorBy: Proto.repeatedString(61),
    valueBy: Proto.repeatedString(64),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    spacing: Proto.requiredDouble(1),
    maxVisibleBars: Proto.requiredInt32(10),
    cornerRounding: Proto.requiredDouble(4),
    autoplay: Proto.requiredBoolean(11),
    playbackRate: Proto.requiredDouble(12),
    loop: Proto.requiredStringEnum(13, LoopModeUtil, LoopMode.NONE),
  },
  {
    type: Proto.constantString(12, "HISTOGRAM"),
    ...presentationFields(),
    valueBy: Proto.optionalString(59),
    xAxis: Proto.optionalObject(68, ChartAxis),
    yAxis: Proto.optionalObject(69, ChartAxis),
    spacing: Proto.optionalDouble(1),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
    bucketSize: Proto.optionalDouble(9),
  },
  {
    type: Proto.constantString(13, "RADAR"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.repeatedString(64),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    lineWeight: Proto.requiredDouble(5),
    fillTransparency: Proto.requiredDouble(6),
  },
  {
    type: Proto.constantString(15, "FUNNEL"),
    ...presentationFields(),
    labelBy: Proto.optionalString(62),
    valueBy: Proto.optionalString(59),
    aggregation: Proto.optionalObject(58, ChartAggregation),
    yAxis: Proto.optionalObject(69, ChartAxis),
    spacing: Proto.optionalDouble(1),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
    lineSmoothing: Proto.requiredBoolean(8),
  },
  {
    type: Proto.constantString(21, "PACKED_CIRCLES"),
    ...presentationFields(),
    groupBy: Proto.repeatedString(63),
    sizeBy: Proto.repeatedString(64),
    visibleDepth: Proto.requiredInt32(1),
  },
  {
    type: Proto.constantString(20, "TREEMAP"),
    ...presentationFields(),
    groupBy: Proto.repeatedString(63),
    sizeBy: Proto.repeatedString(64),
    visibleDepth: Proto.requiredInt32(1),
  },
  {
    type: Proto.constantString(18, "SUNBURST"),
    ...presentationFields(),
    groupBy: Proto.repeatedString(63),
    sizeBy: Proto.repeatedString(64),
    visibleDepth: Proto.requiredInt32(1),
    labelOrientation: Proto.optionalStringEnum(70, SunburstLabelOrientationUtil),
    zoomMode: Proto.requiredStringEnum(71, SunburstZoomModeUtil),
    innerRadius: Proto.requiredDouble(72),
  },
  {
    type: Proto.constantString(7, "PROGRESS"),
    progressType: Proto.requiredStringEnum(3, ProgressChartTypeUtil),
    endpoint: Proto.requiredStringEnum(1, ProgressEndpointUtil),
    thickness: Proto.requiredDouble(2),
  },
  {
    type: Proto.constantString(9, "PICTOGRAM"),
    iconIds: Proto.repeatedString(1),
    spacing: Proto.requiredDouble(3),
  },
  {
    type: Proto.constantString(14, "POPULATION_PYRAMID"),
    inverseSeries: Proto.requiredBoolean(1),
    spacing: Proto.optionalDouble(2),
    groupSpacing: Proto.optionalDouble(3),
    cornerRounding: Proto.optionalDouble(4),
  },
  {
    type: Proto.constantString(16, "DUMBBELL"),
    inverseSeries: Proto.requiredBoolean(2),
    lineWeight: Proto.optionalDouble(5),
    markerSize: Proto.optionalDouble(6),
    markerShape: Proto.optionalStringEnum(7, ChartMarkerShapeUtil),
  },
  {
    type: Proto.constantString(17, "LOLLIPOP"),
    inverseSeries: Proto.requiredBoolean(2),
    lineWeight: Proto.optionalDouble(5),
    markerSize: Proto.optionalDouble(6),
    markerShape: Proto.optionalStringEnum(7, ChartMarkerShapeUtil),
  },
  {
    type: Proto.constantString(19, "TIME_SERIES"),
    lineWeight: Proto.optionalDouble(5),
    lineSmoothing: Proto.requiredBoolean(8),
  },
  { type: Proto.constantString(26, "RESERVED_26") },
]);
/**
 * Code that reads colouring, filters or animation has to check the type first, since PROGRESS,
 * PICTOGRAM, POPULATION_PYRAMID, DUMBBELL, LOLLIPOP, TIME_SERIES and RESERVED_26 do not spread
 * presentationFields. RESERVED_26 has no field besides its tag, so a switch over the kinds needs a
 * branch that copes with having no settings. Turning one kind into another means mapping fields by
 * name and shape, never by number: 27 is markerTransparency in SCATTERPLOT and markerSize in
 * BUBBLEPLOT.
 */
export type ChartConfig = Proto.Infer<typeof ChartConfig>;

/**
 * The marker shape is optional at number 7 in LINE, STACKED_AREA, SCATTERPLOT, DUMBBELL and
 * LOLLIPOP, but required at 28 in BUBBLEPLOT, DOTPLOT and GROUPED_DOTPLOT. Code that moves a chart
 * from the first group to the second must therefore supply a shape when none was set. This
 * constant stands below ChartConfig, which works because ChartConfig names it only inside its
 * arrow function.
 */
export const ChartMarkerShapeUtil = Proto.createEnumUtil(5, { offset: 1 });
export type ChartMarkerShape = Proto.Infer<typeof ChartMarkerShapeUtil>;

/**
 * Shared by STACKED_COLUMN and STACKED_ROW, so a value added here becomes available to both. The
 * grouped column and row kinds have no display variant, nor do they have the totals labels of the
 * stacked ones.
 */
export const StackedBarDisplayVariantUtil = Proto.createEnumUtil(1);
export type StackedBarDisplayVariant = Proto.Infer<typeof StackedBarDisplayVariantUtil>;

/**
 * Used by STACKED_AREA alone, which has it at number 65. That is the same number as the display
 * variant of the stacked bars and of DOTPLOT, yet the types differ: two separate enums and one
 * object. A value must not be carried over from one kind to another because the field name
 * matches. The numbers list has four entries, the same as the first argument, so the two should
 * change together.
 */
export const StackedAreaDisplayVariantUtil = Proto.createEnumUtil(4, { numbers: [0, 1, 2, 3] });
export type StackedAreaDisplayVariant = Proto.Infer<typeof StackedAreaDisplayVariantUtil>;

/**
 * Carries a constant type of its own, so the one message serves in two places: as a plain object
 * in beeswarmConfig of GROUPED_DOTPLOT, and as a variant of DotPlotDisplayVariant. The tag and
 * padding both have number 1, in keeping with the oneofs here, where tags are counted apart from
 * fields. Changing the tag or the padding affects both uses.
 */
export const BeeswarmConfig = Proto.createMessage(() => ({
  type: Proto.constantString(1, "BEESWARM"),
  padding: Proto.requiredDouble(1),
}));
export type BeeswarmConfig = Proto.Infer<typeof BeeswarmConfig>;

/**
 * BeeswarmConfig is listed as it is instead of being spelled out, so its fields are kept in one
 * place. The other variant has a tag and nothing else, so padding may be read only after the type
 * has been checked. GROUPED_DOTPLOT skips this wrapper and takes the config directly at number 74.
 */
export const DotPlotDisplayVariant = Proto.createOneof("type", () => [
  BeeswarmConfig,
  { type: Proto.constantString(2, "RESERVED_2") },
]);
export type DotPlotDisplayVariant = Proto.Infer<typeof DotPlotDisplayVariant>;

/**
 * DOTPLOT names its axes by role, categoricalAxis at 68 and numericAxis at 69, where other kinds
 * have xAxis and yAxis at those numbers. The role alone does not tell x from y, so this enum is
 * required there, at number 73. Its data columns are still called xValueBy and yValueBy.
 */
export const DotPlotCategoricalAxisUtil = Proto.createEnumUtil(2);
export type DotPlotCategoricalAxis = Proto.Infer<typeof DotPlotCategoricalAxisUtil>;

/**
 * Belongs to SUNBURST, where it is optional. TREEMAP and PACKED_CIRCLES share the grouping, size
 * and depth fields with that kind but have no label orientation, zoom mode or inner radius, so
 * these three are lost when a chart changes to one of them.
 */
export const SunburstLabelOrientationUtil = Proto.createEnumUtil(2);
export type SunburstLabelOrientation = Proto.Infer<typeof SunburstLabelOrientationUtil>;

/**
 * Required in SUNBURST, unlike the label orientation next to it, so a new sunburst cannot be built
 * without choosing a zoom mode.
 */
export const SunburstZoomModeUtil = Proto.createEnumUtil(2);
export type SunburstZoomMode = Proto.Infer<typeof SunburstZoomModeUtil>;

/**
 * Written first in PROGRESS but numbered 3, after endpoint at 1 and thickness at 2. That kind has
 * no data columns or axes, so its three required fields are the whole of its settings.
 */
export const ProgressChartTypeUtil = Proto.createEnumUtil(4, { offset: 1 });
export type ProgressChartType = Proto.Infer<typeof ProgressChartTypeUtil>;

/**
 * Required in PROGRESS, so there is no unset state to handle when the bar is drawn.
 */
export const ProgressEndpointUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ProgressEndpoint = Proto.Infer<typeof ProgressEndpointUtil>;
