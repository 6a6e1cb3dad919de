import * as Proto from "#base/proto/proto.ts";
import {
  declareHostService,
  Empty,
  optionalChannel,
  optionalMethod,
  requiredMethod,
} from "../declaration.ts";

/** Something that the host is about to do, and that the page may take over. */
export const AppHostEvent = Proto.createOneof("event", () => [
  {
    event: Proto.constantString(2, "WILL_NAVIGATE_SAME_CONTENT"),
    id: Proto.requiredString(1),
    url: Proto.requiredString(27),
  },
  { event: Proto.constantString(3, "WILL_EXIT"), id: Proto.requiredString(1) },
]);
export type AppHostEvent = Proto.Infer<typeof AppHostEvent>;

export const AppHostEventReply = Proto.createMessage(() => ({
  /** The `id` of the event that is answered. */
  serverMessageId: Proto.requiredString(1),
  defaultPrevented: Proto.requiredBoolean(2),
}));
export type AppHostEventReply = Proto.Infer<typeof AppHostEventReply>;

export const GetEnableEditorInHomeResponse = Proto.createMessage(() => ({
  enableEditorInHome: Proto.requiredBoolean(1),
}));
export type GetEnableEditorInHomeResponse = Proto.Infer<typeof GetEnableEditorInHomeResponse>;

export const Reload2Request = Proto.createMessage(() => ({ urlSearchParams: Proto.stringStringMap(1) }));
export type Reload2Request = Proto.Infer<typeof Reload2Request>;

/** The life of the calling page. It is the one service that every page is offered. */
export const AppHostService = declareHostService(
  "AppHostService",
  { key: "appHost", tag: 6 },
  {
    exit: requiredMethod(2, Empty, Empty),
    broadcastRenderComplete: requiredMethod(3, Empty, Empty),
    reload: requiredMethod(4, Empty, Empty),
    reload2: optionalMethod(5, Reload2Request, Empty),
    getEnableEditorInHome: optionalMethod(6, Empty, GetEnableEditorInHomeResponse),
    relaunch: optionalMethod(7, Empty, Empty),
    connectEvents: optionalChannel(9, {
      request: Empty,
      toClient: AppHostEvent,
      toServer: AppHostEventReply,
    }),
  },
);
