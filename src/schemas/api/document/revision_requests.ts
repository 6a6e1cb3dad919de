// Calls on the revisions and editing sessions of a design.

import * as Proto from "#base/proto/proto.ts";
import { SideChannel, StringValue } from "../common/references.ts";
import { DocumentRevision } from "./document.ts";
import { DocumentContentRef } from "./document_requests.ts";

/**
 * The continuation in the response has a counterpart here, so a caller can hand the returned text
 * back to go on with the same listing. Only doc is required: a request without pinnedBy is valid,
 * whereas PinRevisionRequest and UnpinRevisionRequest insist on it.
 */
export const ListRevisionsRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  continuation: Proto.optionalString(3),
  sideChannel: Proto.optionalObject(4, SideChannel),
  pinnedBy: Proto.optionalString(5),
  brandId: Proto.optionalString(6),
}));
/**
 * The constant is the run-time message and the type of the same name is derived from it by Infer.
 * A field is therefore added or changed once, in the constant, and the type follows.
 */
export type ListRevisionsRequest = Proto.Infer<typeof ListRevisionsRequest>;

export const ListRevisionsResponse = Proto.createMessage(() => ({
  revisions: Proto.repeatedObject(1, DocumentRevision),
  continuation: Proto.optionalString(2),
}));
export type ListRevisionsResponse = Proto.Infer<typeof ListRevisionsResponse>;

/**
 * The numbers do not follow the order of the lines: extension is 4, while version and reason are 2
 * and 3. Keep each number with its field when lines are moved. A pin can be asked for at creation
 * through pinnedBy and pinExpiresAt, but neither requires the other.
 */
export const CreateRevisionRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(4),
  version: Proto.optionalInt32(2),
  reason: Proto.optionalString(3),
  pinnedBy: Proto.optionalString(5),
  pinExpiresAt: Proto.optionalInt64(6),
  sideChannel: Proto.optionalObject(7, SideChannel),
  brandId: Proto.optionalString(8),
}));
export type CreateRevisionRequest = Proto.Infer<typeof CreateRevisionRequest>;

export const CreateRevisionResponse = Proto.createMessage(() => ({
  revision: Proto.requiredObject(1, DocumentRevision),
}));
export type CreateRevisionResponse = Proto.Infer<typeof CreateRevisionResponse>;

/**
 * From reason to brandId the fields have the numbers they have in CreateRevisionRequest. Numbers 2
 * and 4, which are version and extension there, stay unused here because the document is given as
 * one docRef object.
 */
export const PinRevisionRequest = Proto.createMessage(() => ({
  docRef: Proto.requiredObject(1, DocumentContentRef),
  reason: Proto.optionalString(3),
  pinnedBy: Proto.requiredString(5),
  pinExpiresAt: Proto.optionalInt64(6),
  sideChannel: Proto.optionalObject(7, SideChannel),
  brandId: Proto.optionalString(8),
}));
export type PinRevisionRequest = Proto.Infer<typeof PinRevisionRequest>;

export const PinRevisionResponse = Proto.createMessage(() => ({
  revision: Proto.requiredObject(1, DocumentRevision),
}));
export type PinRevisionResponse = Proto.Infer<typeof PinRevisionResponse>;

/**
 * Title and summary are wrapped in StringValue objects, so a wrapper that is left out can be told
 * from one that is present, whatever text it holds. The version is required here, unlike in
 * CreateRevisionRequest.
 */
export const UpdateRevisionRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  version: Proto.requiredInt32(3),
  revisionTitle: Proto.optionalObject(4, StringValue),
  revisionSummary: Proto.optionalObject(5, StringValue),
  sideChannel: Proto.optionalObject(6, SideChannel),
  brandId: Proto.optionalString(7),
}));
export type UpdateRevisionRequest = Proto.Infer<typeof UpdateRevisionRequest>;

export const UpdateRevisionResponse = Proto.createMessage(() => ({}));
export type UpdateRevisionResponse = Proto.Infer<typeof UpdateRevisionResponse>;

/**
 * Takes the document as separate doc, extension and revisionVersion fields, not as the docRef used
 * for pinning. Both pinnedBy and the version are required, so a request always states whose pin on
 * which revision is meant.
 */
export const UnpinRevisionRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString(1),
  extension: Proto.optionalString(2),
  revisionVersion: Proto.requiredInt32(3),
  pinnedBy: Proto.requiredString(4),
  sideChannel: Proto.optionalObject(5, SideChannel),
  brandId: Proto.optionalString(6),
}));
export type UnpinRevisionRequest = Proto.Infer<typeof UnpinRevisionRequest>;

export const UnpinRevisionResponse = Proto.createMessage(() => ({}));
export type UnpinRevisionResponse = Proto.Infer<typeof UnpinRevisionResponse>;

/**
 * Fields from here on give their name as well as their number, so a field added to a session
 * message needs both arguments.
 */
export const CreateSessionRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  extension: Proto.optionalString("extension", 4),
  expiresAt: Proto.optionalInt64("expiresAt", 3),
  clientInfo: Proto.optionalString("clientInfo", 5),
  sideChannel: Proto.optionalObject("sideChannel", 6, SideChannel),
  brandId: Proto.optionalString("brandId", 7),
}));
export type CreateSessionRequest = Proto.Infer<typeof CreateSessionRequest>;

/**
 * The session number is what RenewSessionRequest and CloseSessionRequest require later, so the
 * caller has to keep it. The expiry is required here though optional in the request: take it from
 * the response, not from what was asked for.
 */
export const CreateSessionResponse = Proto.createMessage(() => ({
  session: Proto.requiredInt32("session", 1),
  expiresAt: Proto.requiredInt64("expiresAt", 2),
  token: Proto.optionalString("token", 3),
  version: Proto.optionalInt32("version", 4),
  contentVersion: Proto.optionalInt32("contentVersion", 5),
}));
export type CreateSessionResponse = Proto.Infer<typeof CreateSessionResponse>;

export const RenewSessionRequest = Proto.createMessage(() => ({
  doc: Proto.requiredString("doc", 1),
  session: Proto.requiredInt32("session", 2),
  expiresAt: Proto.optionalInt64("expiresAt", 3),
  sideChannel: Proto.optionalObject("sideChannel", 5, SideChannel),
  brandId: Proto.optionalString("brandId", 6),
}));
export type RenewSessionRequest = Proto.Infer<typeof RenewSessionRequest>;

export const RenewSessionResponse = Proto.createMessage(() => ({
  expiresAt: Proto.requiredInt64("expiresAt", 1),
}));
export type RenewSessionResponse = Proto.Infer<typeof RenewSessionResponse>;

/**
 * The document is called docId here but doc in the calls that create and renew a session, so the
 * same object cannot be passed to all three. This is also the request that accepts the token from
 * CreateSessionResponse; renewal has no field for it.
 */
export const CloseSessionRequest = Proto.createMessage(() => ({
  docId: Proto.requiredString("docId", 1),
  session: Proto.requiredInt32("session", 2),
  token: Proto.optionalString("token", 3),
  sideChannel: Proto.optionalObject("sideChannel", 4, SideChannel),
  brandId: Proto.optionalString("brandId", 5),
}));
export type CloseSessionRequest = Proto.Infer<typeof CloseSessionRequest>;

export const CloseSessionResponse = Proto.createMessage(() => ({}));
export type CloseSessionResponse = Proto.Infer<typeof CloseSessionResponse>;
