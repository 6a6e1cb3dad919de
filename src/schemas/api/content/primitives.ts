// Boxes, references, variables and other small records found throughout a design's content.

import * as Proto from "#base/proto/proto.ts";

/**
 * height is number 3 and width is number 4, the reverse of PlotBox. Copy between the two by
 * property name; matching by number would turn a 200 by 100 box into a 100 by 200 one.
 */
export const BoundingBox = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
  width: Proto.requiredDouble(4),
  height: Proto.requiredDouble(3),
}));
export type BoundingBox = Proto.Infer<typeof BoundingBox>;

/**
 * Has the same four properties as BoundingBox, so TypeScript may accept one for the other, yet the
 * field numbers of width and height are swapped. Encode each with its own schema.
 */
export const PlotBox = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
  width: Proto.requiredDouble(3),
  height: Proto.requiredDouble(4),
}));
export type PlotBox = Proto.Infer<typeof PlotBox>;

export const Position = Proto.createMessage(() => ({
  top: Proto.requiredDouble(1),
  left: Proto.requiredDouble(2),
}));
export type Position = Proto.Infer<typeof Position>;

export const ContentDimensions = Proto.createMessage(() => ({
  width: Proto.requiredDouble(1),
  height: Proto.requiredDouble(2),
}));
export type ContentDimensions = Proto.Infer<typeof ContentDimensions>;

export const BlockAlignmentUtil = Proto.createEnumUtil(3, { offset: 1 });
export type BlockAlignment = Proto.Infer<typeof BlockAlignmentUtil>;

/**
 * version is an int32 here and an int64 in EffectRef, so the two references are not
 * interchangeable despite equal names and numbers.
 */
export const AppRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
}));
export type AppRef = Proto.Infer<typeof AppRef>;

export const EffectRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt64(2),
}));
export type EffectRef = Proto.Infer<typeof EffectRef>;

export const TypedRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  version: Proto.requiredInt32(2),
  type: Proto.requiredStringEnum(3, TypedRefKindUtil),
}));
export type TypedRef = Proto.Infer<typeof TypedRef>;

/**
 * The list gives each member its number by position and must keep nine distinct entries to match
 * the count. The order is not ascending: the sixth member has 9, the seventh 6, the eighth 8 and
 * the ninth 7. Sorting it would renumber members.
 */
export const TypedRefKindUtil = Proto.createEnumUtil(9, { numbers: [1, 2, 3, 4, 5, 9, 6, 8, 7] });
export type TypedRefKind = Proto.Infer<typeof TypedRefKindUtil>;

export const EntityRef = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  type: Proto.requiredStringEnum(2, EntityRefKindUtil),
}));
export type EntityRef = Proto.Infer<typeof EntityRef>;

/**
 * Also nine members, but without the explicit number list of TypedRefKindUtil, so the two kinds do
 * not line up.
 */
export const EntityRefKindUtil = Proto.createEnumUtil(9);
export type EntityRefKind = Proto.Infer<typeof EntityRefKindUtil>;

/**
 * RESOLVED is marked as the default twice, on its type and in the options, and the two must name
 * the same case. An UNRESOLVED reference has a token but no id or version, so narrow before
 * reading those.
 */
export const ResolvableRef = Proto.createOneof(
  "type",
  () => [
    {
      type: Proto.constantStringWithDefault(30, "RESOLVED"),
      id: Proto.requiredString(1),
      version: Proto.requiredInt32(2),
    },
    { type: Proto.constantString(31, "UNRESOLVED"), token: Proto.requiredString(3) },
  ],
  { defaultCase: "RESOLVED" },
);
export type ResolvableRef = Proto.Infer<typeof ResolvableRef>;

export const AltText = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  decorative: Proto.requiredBoolean(2),
}));
export type AltText = Proto.Infer<typeof AltText>;

export const UserMention = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  user: Proto.requiredString(2),
  brand: Proto.requiredString(3),
}));
export type UserMention = Proto.Infer<typeof UserMention>;

export const EmbedLink = Proto.createMessage(() => ({
  text: Proto.requiredString(1),
  url: Proto.requiredString(2),
}));
export type EmbedLink = Proto.Infer<typeof EmbedLink>;

export const StringList = Proto.createMessage(() => ({ values: Proto.repeatedString(1) }));
export type StringList = Proto.Infer<typeof StringList>;

export const Empty = Proto.createMessage(() => ({}));
export type Empty = Proto.Infer<typeof Empty>;

/**
 * atomicData maps strings to strings, so numbers, flags and nested data have to be turned into
 * text before they are stored.
 */
export const AppConfig = Proto.createMessage(() => ({
  app: Proto.requiredObject(1, AppRef),
  atomicData: Proto.stringStringMap(2),
}));
export type AppConfig = Proto.Infer<typeof AppConfig>;

/**
 * Starts at 1, so REPEAT is 2 and no member is falsy. It is a declared enum rather than a bare
 * count, which lets PageAudioTrack name REPEAT as its default.
 */
export enum LoopMode {
  NONE = 1,
  REPEAT,
}
/**
 * Reads LoopMode at once, not through a function, so it has to stay below the enum.
 */
export const LoopModeUtil = Proto.createEnumUtil(LoopMode, { offset: 1 });

export const VariableRef = Proto.createMessage(() => ({ variable: Proto.requiredString(1) }));
export type VariableRef = Proto.Infer<typeof VariableRef>;

/**
 * variable is a nested spec here but a plain string in VariableRef, so the same property name
 * needs different handling.
 */
export const VariableDefinition = Proto.createMessage(() => ({
  variable: Proto.requiredObject(1, VariableSpec),
}));
export type VariableDefinition = Proto.Infer<typeof VariableDefinition>;

export const VariableSpec = Proto.createMessage(() => ({
  type: Proto.requiredStringEnum(1, VariableTypeUtil),
}));
export type VariableSpec = Proto.Infer<typeof VariableSpec>;

export const VariableTypeUtil = Proto.createEnumUtil(9, { offset: 1 });
export type VariableType = Proto.Infer<typeof VariableTypeUtil>;

/**
 * operator comes from a different enum in each case, under numbers 31 and 32, and only BINARY has
 * a value to compare with. Narrow on type before interpreting it.
 */
export const Condition = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "UNARY"), operator: Proto.requiredStringEnum(31, UnaryOperatorUtil) },
  {
    type: Proto.constantString(2, "BINARY"),
    operator: Proto.requiredStringEnum(32, BinaryOperatorUtil),
    value: Proto.requiredObject(33, ConditionValue),
  },
]);
export type Condition = Proto.Infer<typeof Condition>;

export const UnaryOperatorUtil = Proto.createEnumUtil(2);
export type UnaryOperator = Proto.Infer<typeof UnaryOperatorUtil>;

export const BinaryOperatorUtil = Proto.createEnumUtil(8);
export type BinaryOperator = Proto.Infer<typeof BinaryOperatorUtil>;

/**
 * Each case stores value under its own number and type, from 31 for a boolean to 34 for an int64
 * date, so type decides how value may be compared.
 */
export const ConditionValue = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "BOOLEAN"), value: Proto.requiredBoolean(31) },
  { type: Proto.constantString(2, "NUMBER"), value: Proto.requiredDouble(32) },
  { type: Proto.constantString(3, "TEXT"), value: Proto.requiredString(33) },
  { type: Proto.constantString(4, "ABSOLUTE_DATE"), value: Proto.requiredInt64(34) },
]);
export type ConditionValue = Proto.Infer<typeof ConditionValue>;
