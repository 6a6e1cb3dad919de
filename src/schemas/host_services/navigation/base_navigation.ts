import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalChannel, optionalMethod } from "../declaration.ts";

export enum NavigationTarget {
  /** A new tab. */
  BLANK = 1,
  /** The calling tab. */
  SELF,
}
export const NavigationTargetUtil = Proto.createEnumUtil(NavigationTarget);

/** In every request, `path` is a path on the web server or a whole address of it. */
export const NavigateRequest = Proto.createMessage(() => ({
  path: Proto.requiredString(1),
  target: Proto.optionalStringEnum(2, NavigationTargetUtil),
}));
export type NavigateRequest = Proto.Infer<typeof NavigateRequest>;

export const NavigateToEditorRequest = Proto.createMessage(() => ({
  path: Proto.requiredString(1),
  target: Proto.optionalStringEnum(4, NavigationTargetUtil),
  documentId: Proto.optionalString(2),
  remixOriginalDocumentId: Proto.optionalString(3),
}));
export type NavigateToEditorRequest = Proto.Infer<typeof NavigateToEditorRequest>;

export const NavigateToEditorResponse = Proto.createMessage(() => ({
  navigationWasBlocked: Proto.requiredBoolean(1),
}));
export type NavigateToEditorResponse = Proto.Infer<typeof NavigateToEditorResponse>;

export const NavigateToDesignViewerRequest = Proto.createMessage(() => ({
  path: Proto.requiredString(1),
  target: Proto.optionalStringEnum(3, NavigationTargetUtil),
  documentId: Proto.optionalString(2),
}));
export type NavigateToDesignViewerRequest = Proto.Infer<typeof NavigateToDesignViewerRequest>;

export const NavigateToSequenceViewerRequest = Proto.createMessage(() => ({
  path: Proto.requiredString(1),
  target: Proto.optionalStringEnum(3, NavigationTargetUtil),
  folderId: Proto.requiredString(2),
}));
export type NavigateToSequenceViewerRequest = Proto.Infer<typeof NavigateToSequenceViewerRequest>;

export const NavigationEvent = Proto.createOneof("event", () => [
  {
    event: Proto.constantString(2, "WILL_NAVIGATE_TO_SAME_DESIGNATED_GUEST_PAGE"),
    id: Proto.requiredString(1),
    path: Proto.requiredString(27),
  },
]);
export type NavigationEvent = Proto.Infer<typeof NavigationEvent>;

export const NavigationEventReply = Proto.createMessage(() => ({
  serverMessageId: Proto.requiredString(1),
  defaultPrevented: Proto.requiredBoolean(2),
}));
export type NavigationEventReply = Proto.Infer<typeof NavigationEventReply>;

/** Takes the user to a place of the web service. */
export const BaseNavigationService = declareHostService(
  "BaseNavigationService",
  { key: "baseNavigation", tag: 47 },
  {
    connectNavigationEvents: optionalChannel(17, {
      request: Empty,
      toClient: NavigationEvent,
      toServer: NavigationEventReply,
    }),
    navigateToHome: optionalMethod(2, NavigateRequest, Empty),
    navigateToEditor: optionalMethod(3, NavigateToEditorRequest, NavigateToEditorResponse),
    navigateToSettings: optionalMethod(4, NavigateRequest, Empty),
    navigateToLoggedInHelp: optionalMethod(5, NavigateRequest, Empty),
    navigateToLoggedOutHelp: optionalMethod(16, NavigateRequest, Empty),
    navigateToDesignViewer: optionalMethod(7, NavigateToDesignViewerRequest, Empty),
    navigateToLoggedInLogin: optionalMethod(9, NavigateRequest, Empty),
    navigateToLoggedOutLogin: optionalMethod(14, NavigateRequest, Empty),
    navigateToCheckout: optionalMethod(10, NavigateRequest, Empty),
    navigateToCart: optionalMethod(11, NavigateRequest, Empty),
    navigateToInvoice: optionalMethod(12, NavigateRequest, Empty),
    navigateToSequenceViewer: optionalMethod(13, NavigateToSequenceViewerRequest, Empty),
    navigateToWebsiteDomainSearch: optionalMethod(15, NavigateRequest, Empty),
  },
);
