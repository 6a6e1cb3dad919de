// Typed values that apps keep on elements, pages and flow items.

import * as Proto from "#base/proto/proto.ts";
import { MergeTag } from "../data_source.ts";
import { Fill, Stroke } from "../fill.ts";
import { EntityRef, TypedRef } from "../primitives.ts";
import { RichText, TextAttributes } from "../text/rich_text.ts";
import { DesignElement } from "./design_element.ts";

/**
 * Written by hand because the type contains itself: LIST and DICT hold more AppDataValue entries,
 * and inferring it from a schema that mentions itself would be circular. A list holding the number
 * 3 is { type: "LIST", values: [{ type: "INT32", value: 3 }], valueTombstones: [] }. DOUBLE and
 * INT32 are both number in TypeScript, so type alone tells them apart.
 */
export type AppDataValue =
  | { readonly type: "STRING"; readonly value: string }
  | { readonly type: "BOOLEAN"; readonly value: boolean }
  | { readonly type: "DOUBLE"; readonly value: number }
  | { readonly type: "INT32"; readonly value: number }
  | {
      /**
       * The one case without a value property: code that reads value for all cases must handle
       * LIST first.
       */
      readonly type: "LIST";
      readonly values: readonly AppDataValue[];
      /**
       * Kept in a field of its own beside values, so code that rebuilds a LIST has to carry both
       * arrays.
       */
      readonly valueTombstones: readonly number[];
    }
  | { readonly type: "DICT"; readonly value: ReadonlyMap<string, AppDataValue> }
  | { readonly type: "REF"; readonly value: TypedRef }
  | { readonly type: "ENTITY_REF"; readonly value: EntityRef }
  | { readonly type: "FILL"; readonly value: Fill }
  | { readonly type: "STROKE"; readonly value: Stroke }
  | { readonly type: "TEXT2"; readonly value: RichText }
  | { readonly type: "TEXT_ATTRIBUTES"; readonly value: TextAttributes }
  | { readonly type: "ELEMENT"; readonly value: DesignElement }
  | { readonly type: "MERGE_TAG"; readonly value: MergeTag };
/**
 * The explicit annotation stops the self-reference from becoming an inference loop. Payload field
 * 1 is a string in case 1 but a list of objects in case 14, so it can be read only once the case
 * is known. This module and design_element.ts import each other; that works because the imported
 * schemas are read inside the function, not while the modules load.
 */
export const AppDataValue: Proto.OneofType<AppDataValue> = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "STRING"), value: Proto.requiredString(1) },
  { type: Proto.constantString(2, "BOOLEAN"), value: Proto.requiredBoolean(1) },
  { type: Proto.constantString(3, "DOUBLE"), value: Proto.requiredDouble(1) },
  { type: Proto.constantString(4, "INT32"), value: Proto.requiredInt32(1) },
  {
    type: Proto.constantString(14, "LIST"),
    values: Proto.repeatedObject(1, AppDataValue),
    valueTombstones: Proto.repeatedInt32(2),
  },
  { type: Proto.constantString(15, "DICT"), value: Proto.stringObjectMap(1, AppDataValue) },
  { type: Proto.constantString(19, "REF"), value: Proto.requiredObject(1, TypedRef) },
  { type: Proto.constantString(20, "ENTITY_REF"), value: Proto.requiredObject(1, EntityRef) },
  { type: Proto.constantString(16, "FILL"), value: Proto.requiredObject(1, Fill) },
  { type: Proto.constantString(17, "STROKE"), value: Proto.requiredObject(1, Stroke) },
  { type: Proto.constantString(18, "TEXT2"), value: Proto.requiredObject(1, RichText) },
  { type: Proto.constantString(21, "TEXT_ATTRIBUTES"), value: Proto.requiredObject(1, TextAttributes) },
  { type: Proto.constantString(22, "ELEMENT"), value: Proto.requiredObject(1, DesignElement) },
  { type: Proto.constantString(23, "MERGE_TAG"), value: Proto.requiredObject(1, MergeTag) },
]);

/** Flow items keep their data in the same form. */
export const ItemAppDataValue = AppDataValue;
/**
 * An alias for both value and type, so a case added to AppDataValue is accepted here too.
 */
export type ItemAppDataValue = AppDataValue;
