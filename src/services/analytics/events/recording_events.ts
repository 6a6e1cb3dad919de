import { defineEvent } from "./definition.ts";

/** The design that is open, for a recording made from inside the editor. */
interface EditingContext {
  designId?: string;
  designVersion?: number;
  doctypeId?: string;
  pageDoctypes?: ReadonlyMap<string, number>;
  categoryId?: string;
  connectedClientIds?: readonly string[];
  timeSinceNavigationStart?: number;
  pageWidth?: number;
  pageHeight?: number;
  pageDoctypeId?: string;
  pageType?: string;
  pageId?: string;
  pageCategoryId?: string;
  numElementsInPage?: number;
  numElementsOrItemsInDesign?: number;
  numPagesInDesign?: number;
  numVisibleAudioTracks?: number;
  numCharactersInDesign?: number;
  syncMetrics?: {
    numEagerConnections?: number;
    numLazyConnections?: number;
    numLazyHydratedConnections?: number;
  };
  brandKitId?: string;
  designSessionId?: string;
  navigationCorrelationId?: string;
  pageLoadId?: string;
  isDesignOwner?: boolean;
  designOwnerUserId?: string;
  accessRole?: string;
  viewMode?: string;
  editMode?: string;
  embeddedPageSource?: string;
  positioning?: string;
  isProportionalScenes?: boolean;
  selectionType?: string;
  selectionCount?: number;
  selectionCounter?: number;
  selectedTypes?: ReadonlyMap<string, number>;
  selectionContainerType?: string;
  selectionById?: ReadonlyMap<string, { type: string; subType?: string }>;
}

export const RecordingPermissionsDialogInteractedEvent = defineEvent<{
  action: string;
  recordingSessionId?: string;
}>("recording_permissions_dialog_interacted");

export const RecordingStudioInteractedEvent = defineEvent<{
  editingContext?: EditingContext;
  source?: string;
  location?: string;
  action: string;
  recordingSessionId?: string;
  recordingMode?: string;
  step?: string;
  isAudioOnly?: boolean;
  isCameraOff?: boolean;
  filterId?: string;
  filters?: readonly { type?: string; name?: string; value?: number }[];
  duration?: number;
  isCameraMirrored?: boolean;
  isCameraMirroredDefault?: boolean;
}>("recording_studio_interacted");
