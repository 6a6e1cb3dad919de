import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalChannel, requiredMethod } from "../declaration.ts";

export const EchoMessage = Proto.createMessage(() => ({ data: Proto.requiredString(1) }));
export type EchoMessage = Proto.Infer<typeof EchoMessage>;

/** Sends back what it is sent, so that a developer's page can try the bridge out. */
export const EchoService = declareHostService(
  "EchoService",
  { key: "echo", tag: 82 },
  {
    echo: requiredMethod(2, EchoMessage, EchoMessage),
    connectEcho: optionalChannel(3, { request: Empty, toClient: EchoMessage, toServer: EchoMessage }),
  },
);
