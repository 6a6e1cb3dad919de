import * as Proto from "#base/proto/proto.ts";

/** Names a flow that was started in the system browser, to poll for its result or to cancel it. */
export const BrowserFlowRequest = Proto.createMessage(() => ({ requestId: Proto.requiredString(1) }));
export type BrowserFlowRequest = Proto.Infer<typeof BrowserFlowRequest>;
