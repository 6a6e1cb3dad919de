// The options that print products can offer, and the calls that manage them.

import * as Proto from "#base/proto/proto.ts";
import { PrintProductAsset } from "./assets_and_rules.ts";

/**
 * The kind of option lives in parameterSpec, while the id, keys and status around it have the same
 * form for every kind. configKey here and configValue on the choices inside the spec have the same
 * key and value form as a PrintRulePredicate.
 */
export const PrintParameter = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  vendor: Proto.optionalString(2),
  internalName: Proto.requiredString(3),
  parameterSpec: Proto.requiredObject(4, PrintParameterSpec),
  role: Proto.optionalStringEnum(5, PrintParameterRoleUtil),
  configKey: Proto.requiredString(6),
  variantKey: Proto.requiredString(7),
  status: Proto.requiredStringEnum(8, PrintParameterStatusUtil),
}));
export type PrintParameter = Proto.Infer<typeof PrintParameter>;

/**
 * Case numbers and field numbers are counted apart: SINGLE_SELECT is case 4 and also has a field
 * 4, detail. ELEMENT_SINGLE_SELECT is case 8 here, while PrintAssociationSpec in product.ts gives
 * the same name 7, so match these unions by their type string and not by number.
 */
export const PrintParameterSpec = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  { type: Proto.constantString(2, "PRODUCT_SIZE") },
  { type: Proto.constantString(3, "PAGE_SELECT") },
  {
    type: Proto.constantString(4, "SINGLE_SELECT"),
    labelId: Proto.requiredString(1),
    choices: Proto.repeatedObject(2, PrintSelectChoice),
    displayStyle: Proto.requiredStringEnum(3, PrintParameterDisplayStyleUtil),
    detail: Proto.optionalObject(4, PrintSelectDetail),
  },
  { type: Proto.constantString(5, "QUANTITY") },
  {
    type: Proto.constantString(6, "ADD_ON"),
    includeWithPriceLabel: Proto.requiredString(1),
    includedLabel: Proto.requiredString(2),
    includedWithPriceLabel: Proto.requiredString(7),
    nameSingular: Proto.requiredString(3),
    namePlural: Proto.requiredString(4),
    nameWithQuantity: Proto.requiredString(5),
  },
  {
    type: Proto.constantString(8, "ELEMENT_SINGLE_SELECT"),
    labelId: Proto.requiredString(1),
    choices: Proto.repeatedObject(2, PrintElementChoice),
    noSelectionChoiceId: Proto.optionalString(3),
  },
]);
export type PrintParameterSpec = Proto.Infer<typeof PrintParameterSpec>;

export const PrintParameterTypeUtil = Proto.createEnumUtil(7);
export type PrintParameterType = Proto.Infer<typeof PrintParameterTypeUtil>;

/**
 * Also used by the PRODUCT_SIZE case of PrintAssociationSpec in product.ts, so a change to these
 * values reaches sizes as well as single selects.
 */
export const PrintParameterDisplayStyleUtil = Proto.createEnumUtil(7);
export type PrintParameterDisplayStyle = Proto.Infer<typeof PrintParameterDisplayStyleUtil>;

export const PrintParameterRoleUtil = Proto.createEnumUtil(5);
export type PrintParameterRole = Proto.Infer<typeof PrintParameterRoleUtil>;

export const PrintParameterStatusUtil = Proto.createEnumUtil(2);
export type PrintParameterStatus = Proto.Infer<typeof PrintParameterStatusUtil>;

export const PrintSelectDetail = Proto.createMessage(() => ({ compareTitleId: Proto.requiredString(1) }));
export type PrintSelectDetail = Proto.Infer<typeof PrintSelectDetail>;

/**
 * A choice can stay in the list with its id and configValue intact and be marked hidden instead of
 * being removed. Position is stored in order rather than implied by the list, and nothing here
 * makes it unique, so a sort has to settle ties.
 */
export const PrintSelectChoice = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  labelId: Proto.requiredString(3),
  descriptionId: Proto.optionalString(4),
  abbreviationId: Proto.optionalString(6),
  defaultImageAsset: Proto.optionalString(7),
  order: Proto.requiredInt32(5),
  detail: Proto.optionalObject(8, PrintSelectChoiceDetail),
  configValue: Proto.requiredString(10),
  hidden: Proto.requiredBoolean(11),
}));
export type PrintSelectChoice = Proto.Infer<typeof PrintSelectChoice>;

export const PrintSelectChoiceDetail = Proto.createMessage(() => ({
  featureDescriptionIds: Proto.repeatedString(1),
  largeImageAsset: Proto.optionalString(2),
}));
export type PrintSelectChoiceDetail = Proto.Infer<typeof PrintSelectChoiceDetail>;

/**
 * The first four numbers match PrintSelectChoice, then they part: order is 5 there and 6 here, and
 * configValue is 10 there and 7 here. There is no hidden flag, so an element choice can't be
 * marked that way.
 */
export const PrintElementChoice = Proto.createMessage(() => ({
  id: Proto.requiredString(1),
  internalName: Proto.requiredString(2),
  labelId: Proto.requiredString(3),
  descriptionId: Proto.optionalString(4),
  thumbnailAsset: Proto.optionalString(5),
  order: Proto.requiredInt32(6),
  configValue: Proto.requiredString(7),
}));
export type PrintElementChoice = Proto.Infer<typeof PrintElementChoice>;

/**
 * id may be left out, and the response returns a whole PrintParameter, whose id is required. The
 * role is parameterRole with number 4 here but role with number 5 in PrintParameter, so it needs
 * mapping by hand. There is no status field, so a caller can't choose one.
 */
export const CreatePrintParameterRequest = Proto.createMessage(() => ({
  id: Proto.optionalString(5),
  internalName: Proto.requiredString(2),
  parameterSpec: Proto.requiredObject(3, PrintParameterSpecInput),
  parameterRole: Proto.optionalStringEnum(4, PrintParameterRoleUtil),
  configKey: Proto.requiredString(6),
  variantKey: Proto.requiredString(7),
}));
export type CreatePrintParameterRequest = Proto.Infer<typeof CreatePrintParameterRequest>;

export const CreatePrintParameterResponse = Proto.createMessage(() => ({
  printParameter: Proto.requiredObject(1, PrintParameter),
}));
export type CreatePrintParameterResponse = Proto.Infer<typeof CreatePrintParameterResponse>;

/**
 * Mirrors PrintParameterSpec case by case with the same case numbers, but its choices may come
 * without an id. Such a choice can't be pointed at by id, so ELEMENT_SINGLE_SELECT names its
 * no-selection choice by configValue, which is required. Both pointers have number 3, so reading
 * one form as the other would put a config value where a choice id is expected.
 */
export const PrintParameterSpecInput = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "DOCUMENT") },
  { type: Proto.constantString(2, "PRODUCT_SIZE") },
  { type: Proto.constantString(3, "PAGE_SELECT") },
  {
    type: Proto.constantString(4, "SINGLE_SELECT"),
    labelId: Proto.requiredString(1),
    choices: Proto.repeatedObject(2, PrintSelectChoiceInput),
    displayStyle: Proto.requiredStringEnum(3, PrintParameterDisplayStyleUtil),
    detail: Proto.optionalObject(4, PrintSelectDetail),
  },
  { type: Proto.constantString(5, "QUANTITY") },
  {
    type: Proto.constantString(6, "ADD_ON"),
    includeWithPriceLabel: Proto.requiredString(1),
    includedLabel: Proto.requiredString(2),
    includedWithPriceLabel: Proto.requiredString(7),
    nameSingular: Proto.requiredString(3),
    namePlural: Proto.requiredString(4),
    nameWithQuantity: Proto.requiredString(5),
  },
  {
    type: Proto.constantString(8, "ELEMENT_SINGLE_SELECT"),
    labelId: Proto.requiredString(1),
    choices: Proto.repeatedObject(2, PrintElementChoiceInput),
    noSelectionConfigValue: Proto.optionalString(3),
  },
]);
export type PrintParameterSpecInput = Proto.Infer<typeof PrintParameterSpecInput>;

/**
 * Apart from id, each number is one lower than in PrintSelectChoice: internalName is 1 instead of
 * 2, order 4 instead of 5, hidden 10 instead of 11. id moves from 1 to 8.
 */
export const PrintSelectChoiceInput = Proto.createMessage(() => ({
  id: Proto.optionalString(8),
  internalName: Proto.requiredString(1),
  labelId: Proto.requiredString(2),
  descriptionId: Proto.optionalString(3),
  abbreviationId: Proto.optionalString(5),
  defaultImageAsset: Proto.optionalString(6),
  order: Proto.requiredInt32(4),
  detail: Proto.optionalObject(7, PrintSelectChoiceDetail),
  configValue: Proto.requiredString(9),
  hidden: Proto.requiredBoolean(10),
}));
export type PrintSelectChoiceInput = Proto.Infer<typeof PrintSelectChoiceInput>;

/**
 * No constant shift relates these numbers to PrintElementChoice: order goes from 6 to 3 and
 * configValue from 7 to 4, but thumbnailAsset goes from 5 to 7.
 */
export const PrintElementChoiceInput = Proto.createMessage(() => ({
  id: Proto.optionalString(6),
  internalName: Proto.requiredString(1),
  labelId: Proto.requiredString(2),
  descriptionId: Proto.optionalString(5),
  thumbnailAsset: Proto.optionalString(7),
  order: Proto.requiredInt32(3),
  configValue: Proto.requiredString(4),
}));
export type PrintElementChoiceInput = Proto.Infer<typeof PrintElementChoiceInput>;

export const GetPrintParameterRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type GetPrintParameterRequest = Proto.Infer<typeof GetPrintParameterRequest>;

export const GetPrintParameterResponse = Proto.createMessage(() => ({
  printParameter: Proto.requiredObject(1, PrintParameter),
}));
export type GetPrintParameterResponse = Proto.Infer<typeof GetPrintParameterResponse>;

/**
 * A union with a single case, which leaves room for other kinds of change beside ARCHIVE. A case
 * that spreads common takes number 1 for id, so its own fields must start elsewhere.
 */
export const UpdatePrintParameterRequest = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [{ type: Proto.constantString(2, "ARCHIVE"), ...common }];
});
export type UpdatePrintParameterRequest = Proto.Infer<typeof UpdatePrintParameterRequest>;

export const UpdatePrintParameterResponse = Proto.createMessage(() => ({
  printParameter: Proto.requiredObject(1, PrintParameter),
}));
export type UpdatePrintParameterResponse = Proto.Infer<typeof UpdatePrintParameterResponse>;

/**
 * In Protocol Buffers an empty repeated field looks the same as one that was never set. An empty
 * ids or statusFilter list therefore can't be told apart from leaving the filter out.
 */
export const ListPrintParametersRequest = Proto.createMessage(() => ({
  limit: Proto.requiredInt32(1, 100),
  continuation: Proto.optionalString(2),
  projection: Proto.repeatedStringEnum(3, PrintParameterProjectionUtil),
  locale: Proto.optionalString(4),
  ids: Proto.repeatedString(5),
  statusFilter: Proto.repeatedStringEnum(6, PrintParameterStatusUtil),
}));
export type ListPrintParametersRequest = Proto.Infer<typeof ListPrintParametersRequest>;

export const PrintParameterProjectionUtil = Proto.createEnumUtil(2);
export type PrintParameterProjection = Proto.Infer<typeof PrintParameterProjectionUtil>;

/**
 * Choices hold labels and images as strings, and the text map and full asset records travel beside
 * the parameters instead of inside them, so an asset used by several choices needs sending only
 * once. Code that joins them has to allow for an entry that isn't there.
 */
export const ListPrintParametersResponse = Proto.createMessage(() => ({
  parameters: Proto.repeatedObject(1, PrintParameter),
  translations: Proto.stringStringMap(2),
  assets: Proto.repeatedObject(4, PrintProductAsset),
  continuation: Proto.optionalString(3),
}));
export type ListPrintParametersResponse = Proto.Infer<typeof ListPrintParametersResponse>;
