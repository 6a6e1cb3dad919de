// Paths and slicing of shapes, and the pills that stand in text.

import * as Proto from "#base/proto/proto.ts";
import { Fill, Stroke } from "../fill.ts";
import { BoundingBox, VariableRef } from "../primitives.ts";

/**
 * Holds the stored form of a shape's paths and slicing, and of the pills used in text. ShapePath
 * stands alone, whereas ShapeSlice pulls in its axis modes and variable references, and Pill pulls
 * in a date or select options according to its type. Those helpers are declared below their users,
 * which works as long as the field functions run after the module has loaded.
 */
export const ShapePath = Proto.createMessage(() => ({
  d: Proto.requiredString(1),
  fill: Proto.requiredObject(2, Fill),
  stroke: Proto.optionalObject(3, Stroke),
  cornerRounding: Proto.requiredDouble(4),
}));
export type ShapePath = Proto.Infer<typeof ShapePath>;

export const ShapeSlice = Proto.createMessage(() => ({
  source: Proto.requiredObject(1, BoundingBox),
  targetWidth: Proto.optionalDouble(2),
  targetHeight: Proto.optionalDouble(3),
  horizontal: Proto.optionalStringEnum(4, ShapeSliceAxisModeUtil),
  vertical: Proto.optionalStringEnum(5, ShapeSliceAxisModeUtil),
  variableReferences: Proto.optionalObject(6, ShapeSliceVariableReferences),
}));
export type ShapeSlice = Proto.Infer<typeof ShapeSlice>;

export const ShapeSliceAxisModeUtil = Proto.createEnumUtil(2, { offset: 1 });
export type ShapeSliceAxisMode = Proto.Infer<typeof ShapeSliceAxisModeUtil>;

/**
 * Numbers 2 and 3 match targetWidth and targetHeight in ShapeSlice, so each reference shares the
 * number of the size with the same name.
 */
export const ShapeSliceVariableReferences = Proto.createMessage(() => ({
  targetWidth: Proto.optionalObject(2, VariableRef),
  targetHeight: Proto.optionalObject(3, VariableRef),
}));
export type ShapeSliceVariableReferences = Proto.Infer<typeof ShapeSliceVariableReferences>;

export const ShapeEditableAspects = Proto.createMessage(() => ({
  disableStroke: Proto.requiredBoolean(1),
  disableCornerRounding: Proto.requiredBoolean(2),
}));
export type ShapeEditableAspects = Proto.Infer<typeof ShapeEditableAspects>;

/**
 * The type decides how a shared number is read: 27 is a url string in EMBED, a PillDate in DATE, a
 * user string in MENTION and a list of options in SELECT. Code must check type before touching the
 * other fields; text, for one, does not exist on SELECT.
 */
export const Pill = Proto.createOneof("type", () => [
  {
    type: Proto.constantString(2, "EMBED"),
    text: Proto.requiredString(1),
    url: Proto.requiredString(27),
  },
  {
    type: Proto.constantString(3, "DATE"),
    text: Proto.requiredString(1),
    date: Proto.requiredObject(27, PillDate),
    language: Proto.requiredString(28),
    style: Proto.requiredStringEnum(29, PillDateStyleUtil),
  },
  {
    type: Proto.constantString(4, "MENTION"),
    text: Proto.requiredString(1),
    user: Proto.requiredString(27),
    brand: Proto.requiredString(28),
  },
  {
    type: Proto.constantString(5, "SELECT"),
    options: Proto.repeatedObject(27, PillSelectOption),
    optionTombstones: Proto.repeatedInt32(28),
    selectedOptionId: Proto.optionalString(29),
  },
]);
export type Pill = Proto.Infer<typeof Pill>;

/**
 * No bounds are passed for the three integers, so code that builds a date must check them itself:
 * day 31 with month 2 fits the schema.
 */
export const PillDate = Proto.createMessage(() => ({
  day: Proto.requiredInt32(1),
  month: Proto.requiredInt32(2),
  year: Proto.requiredInt32(3),
}));
export type PillDate = Proto.Infer<typeof PillDate>;

export const PillDateStyleUtil = Proto.createEnumUtil(5, { offset: 1 });
export type PillDateStyle = Proto.Infer<typeof PillDateStyleUtil>;

export const PillSelectOption = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  label: Proto.requiredString(2),
  fill: Proto.requiredObject(3, Fill),
}));
export type PillSelectOption = Proto.Infer<typeof PillSelectOption>;
