/*
 * Describes how pages and the host keep the signed-in user and team in step. `signOut` and
 * `switchTeam` ask the host to make a change, while the `complete` methods report one that a page
 * has made and say what to show next. The target is split between the method, which names the kind
 * of page, and the request, which holds the path and ids. Many methods therefore share a request
 * type, and the method called matters as much as its payload.
 */
import * as Proto from "#base/proto/proto.ts";
import { declareHostService, Empty, optionalMethod, requiredMethod } from "../declaration.ts";
import { EditorUiState } from "../editor_ui_state/editor_ui_state.ts";

export enum SwitchTeamRedirect {
  HOME_INVITEE_ONBOARDING = 1,
}
/**
 * Serves the plain `redirect` field, which can only name a target. A target that needs details
 * goes through SwitchTeamRedirect2.
 */
export const SwitchTeamRedirectUtil = Proto.createEnumUtil(SwitchTeamRedirect);

/**
 * With a single code, callers learn no more from `code` than that the switch failed; the required
 * `message` holds the detail.
 */
export enum SessionErrorCode {
  UNKNOWN_SESSION_ERROR = 1,
}
export const SessionErrorCodeUtil = Proto.createEnumUtil(SessionErrorCode, { jsonNames: true });

/**
 * Not exported, since only `linkType` below uses it. It is built without a named enum, so members
 * have no names here.
 */
const DesignLinkTypeUtil = Proto.createEnumUtil(2);

/**
 * Adds targets that carry data. For REQUEST_DESIGN_ACCESS only `designId` is required;
 * `extension`, `linkType` and `uiState` may each be missing. The first variant is spelled
 * HOME_INVITE_ONBOARDING, while the enum member is HOME_INVITEE_ONBOARDING, so the two cannot be
 * matched by comparing names.
 */
export const SwitchTeamRedirect2 = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "HOME_INVITE_ONBOARDING") },
  {
    type: Proto.constantString(2, "REQUEST_DESIGN_ACCESS"),
    designId: Proto.requiredString(1),
    extension: Proto.optionalString(2),
    linkType: Proto.optionalStringEnum(3, DesignLinkTypeUtil),
    uiState: Proto.optionalObject(4, EditorUiState),
  },
]);
export type SwitchTeamRedirect2 = Proto.Infer<typeof SwitchTeamRedirect2>;

/**
 * Both redirect fields are optional and independent. The schema accepts neither, either or both,
 * so the code that serves the request must settle which one counts. The team is given as `brandId`
 * here but as `teamId` in the `complete` requests.
 */
export const SwitchTeamRequest = Proto.createMessage(() => ({
  brandId: Proto.requiredString(1),
  redirect: Proto.optionalStringEnum(2, SwitchTeamRedirectUtil),
  redirect2: Proto.optionalObject(3, SwitchTeamRedirect2),
}));
export type SwitchTeamRequest = Proto.Infer<typeof SwitchTeamRequest>;

/**
 * RESULT is empty, so the caller learns that the switch was accepted but gets no team back to
 * check.
 */
export const SwitchTeamResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, SessionErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type SwitchTeamResponse = Proto.Infer<typeof SwitchTeamResponse>;

/**
 * `allSessions` is required, so a caller must state the scope of the sign-out explicitly and
 * cannot rely on a default.
 */
export const SignOutRequest = Proto.createMessage(() => ({ allSessions: Proto.requiredBoolean(1) }));
export type SignOutRequest = Proto.Infer<typeof SignOutRequest>;

/**
 * `loginPath` may be left out, so the receiver needs a page of its own choice to fall back on.
 */
export const CompleteSignOutRequest = Proto.createMessage(() => ({ loginPath: Proto.optionalString(1) }));
export type CompleteSignOutRequest = Proto.Infer<typeof CompleteSignOutRequest>;

/**
 * Shared by `completeSwitchTeam` and `completeSwitchTeamAndReload`. The payloads are identical, so
 * only the method tells whether a reload is wanted.
 */
export const CompleteSwitchTeamRequest = Proto.createMessage(() => ({ teamId: Proto.requiredString(1) }));
export type CompleteSwitchTeamRequest = Proto.Infer<typeof CompleteSwitchTeamRequest>;

/**
 * Serves six methods: those for the cart, checkout, help, home, invoice and settings. `path` is
 * required in each, even though the method already names the kind of page. A field added here
 * reaches all six.
 */
export const CompleteSwitchTeamAndNavigateRequest = Proto.createMessage(() => ({
  teamId: Proto.requiredString(1),
  path: Proto.requiredString(2),
}));
export type CompleteSwitchTeamAndNavigateRequest = Proto.Infer<typeof CompleteSwitchTeamAndNavigateRequest>;

/**
 * The viewer always shows an existing design, so `documentId` is required here, unlike in the
 * request for the editor.
 */
export const CompleteSwitchTeamAndNavigateToDesignViewerRequest = Proto.createMessage(() => ({
  teamId: Proto.requiredString(1),
  path: Proto.requiredString(2),
  documentId: Proto.requiredString(3),
}));
export type CompleteSwitchTeamAndNavigateToDesignViewerRequest = Proto.Infer<
  typeof CompleteSwitchTeamAndNavigateToDesignViewerRequest
>;

/**
 * Both document ids are optional and the schema does not tie them together, so a receiver must
 * cope with an editor path that comes with neither.
 */
export const CompleteSwitchTeamAndNavigateToEditorRequest = Proto.createMessage(() => ({
  teamId: Proto.requiredString(1),
  path: Proto.requiredString(2),
  documentId: Proto.optionalString(3),
  remixDocumentId: Proto.optionalString(4),
}));
export type CompleteSwitchTeamAndNavigateToEditorRequest = Proto.Infer<
  typeof CompleteSwitchTeamAndNavigateToEditorRequest
>;

/**
 * The counterpart of CompleteSwitchTeamRequest for a change of user. Here it serves the reload
 * alone, as there is no method that reports a new user without saying what to show.
 */
export const CompleteSwitchUserAndReloadRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
}));
export type CompleteSwitchUserAndReloadRequest = Proto.Infer<typeof CompleteSwitchUserAndReloadRequest>;

/**
 * Used for home and settings only. The cart, checkout, help and invoice targets exist for a change
 * of team but not for a change of user.
 */
export const CompleteSwitchUserAndNavigateRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  path: Proto.requiredString(2),
}));
export type CompleteSwitchUserAndNavigateRequest = Proto.Infer<typeof CompleteSwitchUserAndNavigateRequest>;

/**
 * Has the same shape as the team version except that field 1 is `userId` instead of `teamId`. The
 * property name keeps the types apart, so one cannot be passed for the other by accident.
 */
export const CompleteSwitchUserAndNavigateToDesignViewerRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  path: Proto.requiredString(2),
  documentId: Proto.requiredString(3),
}));
export type CompleteSwitchUserAndNavigateToDesignViewerRequest = Proto.Infer<
  typeof CompleteSwitchUserAndNavigateToDesignViewerRequest
>;

/**
 * Mirrors the team version field by field, so a change to what the editor needs has to be made in
 * both.
 */
export const CompleteSwitchUserAndNavigateToEditorRequest = Proto.createMessage(() => ({
  userId: Proto.requiredString(1),
  path: Proto.requiredString(2),
  documentId: Proto.optionalString(3),
  remixDocumentId: Proto.optionalString(4),
}));
export type CompleteSwitchUserAndNavigateToEditorRequest = Proto.Infer<
  typeof CompleteSwitchUserAndNavigateToEditorRequest
>;

/** Changes of user or team, which concern every tab. The `complete` methods follow what a page has done. */
export const SessionService = declareHostService(
  "SessionService",
  { key: "session", tag: 11 },
  {
    signOut: optionalMethod(3, SignOutRequest, Empty),
    switchTeam: requiredMethod(4, SwitchTeamRequest, SwitchTeamResponse),
    completeSignOut: requiredMethod(5, CompleteSignOutRequest, Empty),
    completeRefresh: optionalMethod(6, Empty, Empty),
    completeSwitchTeam: optionalMethod(22, CompleteSwitchTeamRequest, Empty),
    completeSwitchTeamAndNavigateToCart: optionalMethod(7, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndNavigateToCheckout: optionalMethod(8, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndNavigateToDesignViewer: optionalMethod(
      10,
      CompleteSwitchTeamAndNavigateToDesignViewerRequest,
      Empty,
    ),
    completeSwitchTeamAndNavigateToEditor: optionalMethod(
      11,
      CompleteSwitchTeamAndNavigateToEditorRequest,
      Empty,
    ),
    completeSwitchTeamAndNavigateToHelp: optionalMethod(12, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndNavigateToHome: optionalMethod(13, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndNavigateToInvoice: optionalMethod(14, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndNavigateToSettings: optionalMethod(15, CompleteSwitchTeamAndNavigateRequest, Empty),
    completeSwitchTeamAndReload: optionalMethod(21, CompleteSwitchTeamRequest, Empty),
    completeSwitchUserAndNavigateToDesignViewer: optionalMethod(
      16,
      CompleteSwitchUserAndNavigateToDesignViewerRequest,
      Empty,
    ),
    completeSwitchUserAndNavigateToEditor: optionalMethod(
      17,
      CompleteSwitchUserAndNavigateToEditorRequest,
      Empty,
    ),
    completeSwitchUserAndNavigateToHome: optionalMethod(18, CompleteSwitchUserAndNavigateRequest, Empty),
    completeSwitchUserAndNavigateToSettings: optionalMethod(19, CompleteSwitchUserAndNavigateRequest, Empty),
    completeSwitchUserAndReload: optionalMethod(20, CompleteSwitchUserAndReloadRequest, Empty),
  },
);
