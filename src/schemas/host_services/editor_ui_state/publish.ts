/*
 * Declares the schemas for the sharing, printing and publishing part of the editor's opening
 * state. Most of it is one wide message of optional groups, each built in place with
 * `optionalRecord`. The exception is the classwork back route, a tagged union assembled from a
 * shared enum helper and two parameter messages, which enters the main message through
 * `classwork.backRoute`. The groups do not refer to one another, and no rule here stops
 * contradictory settings from being sent together.
 */
import * as Proto from "#base/proto/proto.ts";
import { AppVersionTarget } from "#schemas/api/app/app_version_target.ts";
import { PrintProductSelection } from "#schemas/api/print/product_selection.ts";
import { optionalRecord } from "./optional_record.ts";

/**
 * Shared by all five cases of `ClassworkBackRoute`, so a change here affects each of them.
 * `numbers` has five entries, as many as the first argument, and starts at 0. The 5 under
 * `unproducible` does not occur in `numbers`, so the two lists do not count in the same way and
 * must not be edited as if they did.
 */
const RouteNameUtil = Proto.createEnumUtil(5, { numbers: [0, 1, 2, 3, 4], unproducible: [5] });

/**
 * Used by both `ASSIGNMENT_ROUTE` and `CHOICE_BOARD_ASSIGNMENT_ROUTE`, so a field added for one of
 * them appears in the other too.
 */
const AssignmentParams = Proto.createMessage(() => ({
  assignmentId: Proto.requiredString(1),
  isChoiceBoard: Proto.optionalBoolean(2),
}));

/**
 * Needs both ids, since an activity is given together with its assignment. It is kept apart from
 * `AssignmentParams` because field 2 is a string here and an optional boolean there.
 */
const ActivityParams = Proto.createMessage(() => ({
  assignmentId: Proto.requiredString(1),
  activityId: Proto.requiredString(2),
}));

/**
 * Each case states its route twice, as the `route` tag and as the `name` enum in field 1. In the
 * first four cases the last argument of `name` equals the case number: `ASSIGNMENT_ROUTE` is case
 * 3 and passes 3. Case 5 passes no such argument, and 5 is the value `RouteNameUtil` lists as
 * unproducible. When adding a case, keep tag, name and helper in step. The first two routes have
 * no `params`; the other three require them.
 */
export const ClassworkBackRoute = Proto.createOneof("route", () => [
  {
    route: Proto.constantString(1, "REQUESTED_ASSIGNMENTS_ROUTE"),
    name: Proto.requiredStringEnum(1, RouteNameUtil, 1),
  },
  {
    route: Proto.constantString(2, "REVIEWED_ASSIGNMENTS_ROUTE"),
    name: Proto.requiredStringEnum(1, RouteNameUtil, 2),
  },
  {
    route: Proto.constantString(3, "ASSIGNMENT_ROUTE"),
    name: Proto.requiredStringEnum(1, RouteNameUtil, 3),
    params: Proto.requiredObject(2, AssignmentParams),
  },
  {
    route: Proto.constantString(4, "LESSON_ASSIGNMENT_ACTIVITY_ROUTE"),
    name: Proto.requiredStringEnum(1, RouteNameUtil, 4),
    params: Proto.requiredObject(2, ActivityParams),
  },
  {
    route: Proto.constantString(5, "CHOICE_BOARD_ASSIGNMENT_ROUTE"),
    name: Proto.requiredStringEnum(1, RouteNameUtil),
    params: Proto.requiredObject(2, AssignmentParams),
  },
]);
/**
 * Test `route` before touching `params`, which two of the cases lack and which holds an
 * `activityId` only for `LESSON_ASSIGNMENT_ACTIVITY_ROUTE`.
 */
export type ClassworkBackRoute = Proto.Infer<typeof ClassworkBackRoute>;

/** Which ways of sharing, printing or publishing the editor offers first. */
export const PublishUiState = Proto.createMessage(() => ({
  primaryOptionId: Proto.optionalString(1),
  apps: optionalRecord(4, {
    extensionId: Proto.optionalString(1),
    publishButton: optionalRecord(2, {
      integrationId: Proto.requiredString(1),
      clientState: Proto.optionalString(2),
      hideShareButton: Proto.optionalBoolean(3),
      isPrintPartner: Proto.optionalBoolean(4),
      openPrintPartnerIntegration: Proto.optionalBoolean(5),
    }),
    appId: Proto.optionalString(3),
    appVersion: Proto.optionalInt32(4),
    appDeepLinkOptions: Proto.optionalObject(5, AppVersionTarget),
  }),
  collaborate: optionalRecord(2, {
    grantAccessToken: Proto.optionalString(1),
    disableOnLoadCollaborateNudges: Proto.optionalBoolean(2),
    grantAccessFailureMsg: Proto.optionalString(3),
    grantAccessRequester: Proto.optionalString(4),
  }),
  approvalWorkflow: optionalRecord(14, { autoOpenPublishOption: Proto.optionalBoolean(1) }),
  lms: optionalRecord(3, {
    ltiPlatform: Proto.optionalString(2),
    ltiPlacementType: Proto.optionalString(8),
    assignmentStartLocation: Proto.optionalString(3),
    enableContentItemSelectionFlyout: Proto.requiredBoolean(4),
    canPassBackMultipleContentItems: Proto.requiredBoolean(5),
    supportedContentItemTypes: Proto.repeatedString(6),
    showSubmitAssignmentInfoAlert: Proto.optionalBoolean(7),
  }),
  lesson: optionalRecord(16, {
    containingSequencedFolderId: Proto.requiredString(1),
    containingSequencedFolderHasEditAccess: Proto.requiredBoolean(2),
    activityId: Proto.requiredString(3),
  }),
  classwork: optionalRecord(17, {
    backRoute: Proto.optionalObject(1, ClassworkBackRoute),
    autoOpenPublishOptionId: Proto.optionalStringEnum(3, Proto.createEnumUtil(3, { numbers: [0, 1, 2] })),
  }),
  marketplace: optionalRecord(7, {
    keywords: Proto.repeatedString(1),
    nonCompliantTemplateFixWorkflowState: Proto.optionalStringEnum(2, Proto.createEnumUtil(2)),
  }),
  successPanel: optionalRecord(5, { isRedirectedFromTemplatesPageAfterSignup: Proto.optionalBoolean(1) }),
  enableAnonSignupPanelDelayShow: Proto.optionalBoolean(6),
  print: optionalRecord(9, {
    config: Proto.optionalObject(1, PrintProductSelection),
    disableAutoOpenPrintPanel: Proto.optionalBoolean(6),
    autoOpenPrintPanel: Proto.requiredBoolean(2),
    autoOpenPrintPanelOnMobile: Proto.optionalBoolean(3),
    autoOpenPrintPanelSkipOnboardingCheck: Proto.optionalBoolean(7),
    autoOpenStepName: Proto.optionalString(4),
    resizedOriginalDesignId: Proto.optionalString(5),
    merchantId: Proto.optionalString(8),
  }),
  enableFreeRemoveCanvasUsages: Proto.optionalBoolean(10),
  website: optionalRecord(12, {
    openWebsitePublish: Proto.requiredBoolean(1),
    openWebsitePublishSettings: Proto.optionalBoolean(2),
  }),
  designInsights: optionalRecord(13, {
    openDesignInsights: Proto.optionalBoolean(1),
    pvlId: Proto.optionalString(2),
  }),
  brandTemplates: optionalRecord(15, {
    associatedBrandTemplateId: Proto.optionalString(1),
    openBrandTemplatePublish: Proto.optionalBoolean(3),
  }),
  openPublishMenuSharingMenuWithSuggestedCollaborators: Proto.optionalBoolean(18),
  autoOpenDownloadOptions: Proto.optionalBoolean(19),
  presentation: optionalRecord(20, {
    sorviShortcuts: optionalRecord(1, { openLegend: Proto.optionalBoolean(1) }),
  }),
  enableFreeCompressPdfUsages: Proto.optionalBoolean(21),
  printConnect: optionalRecord(22, {
    bleed: Proto.optionalInt32(1),
    minPages: Proto.optionalInt32(2),
    maxPages: Proto.optionalInt32(3),
  }),
  useLegacyScheduler: Proto.optionalBoolean(23),
  openRequestSignaturePanel: Proto.optionalBoolean(24),
  customShortlink: optionalRecord(25, {
    openForm: Proto.optionalBoolean(1),
    suggestedSlug: Proto.optionalString(2),
    correlationId: Proto.optionalString(3),
  }),
  openSignatureSummary: Proto.optionalBoolean(26),
  openPublishMenu: Proto.optionalBoolean(27),
}));
/**
 * An empty object is valid, but several groups have required fields that apply as soon as the
 * group is present: `print` needs `autoOpenPrintPanel`, `website` needs `openWebsitePublish`,
 * `lms` needs two booleans and `lesson` needs all three of its fields. To say nothing about
 * printing, leave out `print` altogether instead of sending it empty. `disableAutoOpenPrintPanel`
 * is a separate field from `autoOpenPrintPanel`, so the schema accepts both as true and leaves the
 * outcome to the reader.
 */
export type PublishUiState = Proto.Infer<typeof PublishUiState>;
