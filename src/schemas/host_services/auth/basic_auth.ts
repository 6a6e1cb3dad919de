import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, requiredMethod } from "../declaration.ts";

export const SendBasicAuthCredsRequest = Proto.createMessage(() => ({
  username: Proto.requiredString(1),
  password: Proto.requiredString(2),
}));
export type SendBasicAuthCredsRequest = Proto.Infer<typeof SendBasicAuthCredsRequest>;

/** Hands over what was typed into the credentials window of a protected server. */
export const BasicAuthService = declareHostService(
  "BasicAuthService",
  { key: "basicAuth", tag: 43 },
  {
    sendBasicAuthCreds: requiredMethod(2, SendBasicAuthCredsRequest, Empty),
  },
);
