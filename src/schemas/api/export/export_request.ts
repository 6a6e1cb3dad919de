// Asking the service to export a design.

import * as Proto from "#base/proto/proto.ts";
import { RiskContext } from "../risk/assessment.ts";
import { ExportFormatSpec } from "./export_format.ts";
import { RenderSpec } from "./render_spec.ts";

/**
 * The field list is inside a function, so it can name ExportPriorityUtil and
 * CombinedOutputKindUtil, which are set further down; a plain object would throw while the module
 * loads. A field's number does not follow its position: combineAllOutput is 10 yet sits between 4
 * and 5.
 */
export const ExportRequest = Proto.createMessage(() => ({
  priority: Proto.requiredStringEnum("priority", 2, ExportPriorityUtil),
  renderSpec: Proto.requiredObject("renderSpec", 3, RenderSpec),
  outputSpecs: Proto.repeatedObject("outputSpecs", 4, ExportFormatSpec),
  combineAllOutput: Proto.optionalStringEnum("combineAllOutput", 10, CombinedOutputKindUtil),
  pollable: Proto.requiredBoolean("pollable", 5),
  useSkiaRenderer: Proto.optionalBoolean("useSkiaRenderer", 6),
  userAgent: Proto.optionalString("userAgent", 7),
  appId: Proto.optionalString("appId", 8),
  riskContext: Proto.optionalObject("riskContext", 11, RiskContext),
  useNveRenderer: Proto.optionalBoolean("useNveRenderer", 13),
  optOutNativePdf: Proto.requiredBoolean("optOutNativePdf", 14),
}));
export type ExportRequest = Proto.Infer<typeof ExportRequest>;

export enum ExportPriority {
  HIGH = 1,
  MEDIUM,
  LOW,
}
/**
 * Unlike the message functions, this call reads the enum at once, so the enum has to stay above
 * it.
 */
export const ExportPriorityUtil = Proto.createEnumUtil(ExportPriority, { jsonNames: true });

export enum CombinedOutputKind {
  ZIP_FILE = 1,
  PDF_FILE,
}
export const CombinedOutputKindUtil = Proto.createEnumUtil(CombinedOutputKind, { jsonNames: true });

/**
 * Top is 1 and left is 2 here, while the fixed region in DocumentRenderRegion has left as 1 and
 * top as 2.
 */
export const ExportRect = Proto.createMessage(() => ({
  top: Proto.requiredInt32(1),
  left: Proto.requiredInt32(2),
  width: Proto.requiredInt32(3),
  height: Proto.requiredInt32(4),
}));
export type ExportRect = Proto.Infer<typeof ExportRect>;

export enum CommercialUseKind {
  NON_PROFIT = 1,
  COMMERCIAL,
}
export const CommercialUseKindUtil = Proto.createEnumUtil(CommercialUseKind, { jsonNames: true });

/**
 * Four values declared by count alone, so there are no member names to import.
 */
export const ExportUnnamedKindUtil = Proto.createEnumUtil(4, { offset: 1 });
export type ExportUnnamedKind = Proto.Infer<typeof ExportUnnamedKindUtil>;
