// The remaining calls of the sign-in service, and the shards that principals live on.

import * as Proto from "#base/proto/proto.ts";

/**
 * Both owners are plain required strings, so the compiler will not notice if they are swapped; set
 * them by name and check the direction.
 */
export const AuthOperationARequest = Proto.createMessage(() => ({
  oldOwner: Proto.requiredString(1),
  newOwner: Proto.requiredString(2),
}));
export type AuthOperationARequest = Proto.Infer<typeof AuthOperationARequest>;

export const AuthOperationAResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationAResponse = Proto.Infer<typeof AuthOperationAResponse>;

/**
 * The deleteDomain flag is required, which makes the caller decide about the domain openly instead
 * of leaving it to an omitted field.
 */
export const AuthOperationBRequest = Proto.createMessage(() => ({
  ownerId: Proto.requiredString(1),
  deleteDomain: Proto.requiredBoolean(2),
}));
export type AuthOperationBRequest = Proto.Infer<typeof AuthOperationBRequest>;

export const AuthOperationBResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationBResponse = Proto.Infer<typeof AuthOperationBResponse>;

/**
 * Takes and returns an id under the same name and number, but the schema does not state that the
 * two values are equal.
 */
export const AuthOperationCRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationCRequest = Proto.Infer<typeof AuthOperationCRequest>;

export const AuthOperationCResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationCResponse = Proto.Infer<typeof AuthOperationCResponse>;

/**
 * Has the shape of AuthOperationARequest under other field names, but its response holds a taskId
 * where that one's holds an id, so the results must not be mixed up.
 */
export const AuthOperationDRequest = Proto.createMessage(() => ({
  sourceOwner: Proto.requiredString(1),
  targetOwner: Proto.requiredString(2),
}));
export type AuthOperationDRequest = Proto.Infer<typeof AuthOperationDRequest>;

export const AuthOperationDResponse = Proto.createMessage(() => ({ taskId: Proto.requiredString(1) }));
export type AuthOperationDResponse = Proto.Infer<typeof AuthOperationDResponse>;

/**
 * The taskId has the same name, type and number as the one in AuthOperationDResponse. The answer
 * is an empty message, so it tells the caller nothing about the task.
 */
export const AuthOperationERequest = Proto.createMessage(() => ({ taskId: Proto.requiredString(1) }));
export type AuthOperationERequest = Proto.Infer<typeof AuthOperationERequest>;

export const AuthOperationEResponse = Proto.createMessage(() => ({}));
export type AuthOperationEResponse = Proto.Infer<typeof AuthOperationEResponse>;

/**
 * Two task ids are in play: forwardTaskId goes in and taskId comes out. Keep them in separate
 * variables, as both are strings.
 */
export const AuthOperationFRequest = Proto.createMessage(() => ({ forwardTaskId: Proto.requiredString(1) }));
export type AuthOperationFRequest = Proto.Infer<typeof AuthOperationFRequest>;

export const AuthOperationFResponse = Proto.createMessage(() => ({ taskId: Proto.requiredString(1) }));
export type AuthOperationFResponse = Proto.Infer<typeof AuthOperationFResponse>;

/**
 * Identified by domain alone, with no owner field, unlike OwnerDomainRequest in the domains
 * module.
 */
export const AuthOperationGRequest = Proto.createMessage(() => ({ domain: Proto.requiredString(1) }));
export type AuthOperationGRequest = Proto.Infer<typeof AuthOperationGRequest>;

export const AuthOperationGResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationGResponse = Proto.Infer<typeof AuthOperationGResponse>;

/**
 * An empty message still gives the call a type of its own, so fields can be added later without
 * changing its signature.
 */
export const AuthOperationHRequest = Proto.createMessage(() => ({}));
export type AuthOperationHRequest = Proto.Infer<typeof AuthOperationHRequest>;

export const AuthOperationHResponse = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type AuthOperationHResponse = Proto.Infer<typeof AuthOperationHResponse>;

export const PrincipalShardUtil = Proto.createEnumUtil(5);
export type PrincipalShard = Proto.Infer<typeof PrincipalShardUtil>;

export const PrincipalShardStatusUtil = Proto.createEnumUtil(2);
export type PrincipalShardStatus = Proto.Infer<typeof PrincipalShardStatusUtil>;

/**
 * Has the same fields and numbers as PrincipalShardStatusRequest, so a call sent to the wrong one
 * would not be told apart by its data. The response is empty; a caller that needs the resulting
 * state has to ask with the status request.
 */
export const PrincipalShardRequest = Proto.createMessage(() => ({
  principal: Proto.requiredString(1),
  shard: Proto.requiredStringEnum(2, PrincipalShardUtil),
}));
export type PrincipalShardRequest = Proto.Infer<typeof PrincipalShardRequest>;

export const PrincipalShardResponse = Proto.createMessage(() => ({}));
export type PrincipalShardResponse = Proto.Infer<typeof PrincipalShardResponse>;

export const PrincipalShardStatusRequest = Proto.createMessage(() => ({
  principal: Proto.requiredString(1),
  shard: Proto.requiredStringEnum(2, PrincipalShardUtil),
}));
export type PrincipalShardStatusRequest = Proto.Infer<typeof PrincipalShardStatusRequest>;

/**
 * The status is required, so this response has no way to say that it is unknown unless the enum
 * itself has a value for that.
 */
export const PrincipalShardStatusResponse = Proto.createMessage(() => ({
  status: Proto.requiredStringEnum(1, PrincipalShardStatusUtil),
}));
export type PrincipalShardStatusResponse = Proto.Infer<typeof PrincipalShardStatusResponse>;

/**
 * The taskType is a free string and not an enum, so a misspelt type passes the schema and is not
 * caught by the compiler.
 */
export const AccountTaskRequest = Proto.createMessage(() => ({
  taskType: Proto.requiredString(1),
  taskId: Proto.requiredString(2),
}));
export type AccountTaskRequest = Proto.Infer<typeof AccountTaskRequest>;

export const AccountTaskResponse = Proto.createMessage(() => ({}));
export type AccountTaskResponse = Proto.Infer<typeof AccountTaskResponse>;
