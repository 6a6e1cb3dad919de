import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";

/** A number from 1 to 10. Our pages ask about one kind only. */
export type HostPermissionKind = number;
export const TRACKING_PERMISSION: HostPermissionKind = 6;
const HostPermissionKindUtil = Proto.createEnumUtil(10, { unproducible: [7, 8] });

export enum HostPermissionState {
  GRANTED = 1,
  DENIED,
  UNDECIDED,
}
const HostPermissionStateUtil = Proto.createEnumUtil(HostPermissionState);

const GetPermissionsCapabilitiesResponse = Proto.createMessage(() => ({
  supportedPermissions: Proto.repeatedStringEnum(1, HostPermissionKindUtil),
}));

const CheckPermissionsSetRequest = Proto.createMessage(() => ({
  permissions: Proto.requiredStringEnum(1, HostPermissionKindUtil),
}));

const CheckPermissionsSetResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT"), state: Proto.requiredStringEnum(1, HostPermissionStateUtil) },
]);

export const RequestPermissionsRequest = Proto.createMessage(() => ({
  requestedPermissions: Proto.requiredStringEnum(1, HostPermissionKindUtil),
}));
export type RequestPermissionsRequest = Proto.Infer<typeof RequestPermissionsRequest>;

export const PermissionsResult = Proto.createOneof("type", () => [
  { type: Proto.constantString(2, "PENDING"), id: Proto.requiredString(1) },
  {
    type: Proto.constantString(3, "RESULT"),
    id: Proto.requiredString(1),
    state: Proto.requiredStringEnum(27, HostPermissionStateUtil),
  },
  { type: Proto.constantString(4, "ERROR"), id: Proto.requiredString(1), message: Proto.optionalString(27) },
]);
export type PermissionsResult = Proto.Infer<typeof PermissionsResult>;

const PermissionsResponse = Proto.createMessage(() => ({
  result: Proto.requiredObject(1, PermissionsResult),
}));

const GetPendingPermissionsRequest = Proto.createMessage(() => ({ requestId: Proto.requiredString(1) }));

/** The operating system's permissions. Pages use it where it is offered, which it is not by this host. */
export const HostPermissionsService = declareHostService(
  "HostPermissionsService",
  { key: "hostPermissions", tag: 56 },
  {
    getPermissionsCapabilities: requiredMethod(2, Empty, GetPermissionsCapabilitiesResponse),
    checkPermissionsSet: requiredMethod(3, CheckPermissionsSetRequest, CheckPermissionsSetResponse),
    requestPermissionsSet: requiredMethod(4, RequestPermissionsRequest, PermissionsResponse),
    getPendingPermissionsSet: optionalMethod(5, GetPendingPermissionsRequest, PermissionsResponse),
    requestManualPermissions: requiredMethod(6, RequestPermissionsRequest, PermissionsResponse),
    getPendingManualPermissions: optionalMethod(7, GetPendingPermissionsRequest, PermissionsResponse),
    requestPartialPermissionsMediaSelection: optionalMethod(8, Empty, Empty),
  },
);
