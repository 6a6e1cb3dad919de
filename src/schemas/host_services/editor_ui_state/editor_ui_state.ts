/*
 * Joins the separately declared editing, publish, search and tailoring schemas into one message,
 * and adds the small areas that need no file of their own through `optionalRecord`. Each imported
 * schema sits behind one optional field, so a change inside it reaches this message without an
 * edit here.
 */
import * as Proto from "#base/proto/proto.ts";
import { EditingUiState } from "./editing.ts";
import { optionalRecord } from "./optional_record.ts";
import { PublishUiState } from "./publish.ts";
import { SearchUiState } from "./search.ts";
import { TailoringUiState } from "./tailoring.ts";

/** What the editor should show when a design opens. The host has to accept it, but looks at none of it. */
export const EditorUiState = Proto.createMessage(() => ({
  editing: Proto.optionalObject(4, EditingUiState),
  publish: Proto.optionalObject(1, PublishUiState),
  search: Proto.optionalObject(5, SearchUiState),
  assistant: optionalRecord(11, { threadId: Proto.optionalString(1) }),
  brandKit: optionalRecord(6, { activeBrandKitId: Proto.optionalString(1) }),
  navigation: optionalRecord(8, {
    showNavigationOnLoad: Proto.optionalBoolean(1),
    disableNavigationSidebarCloseOnCanvasInteraction: Proto.optionalBoolean(2),
    source: Proto.optionalString(3),
    disableHomeMenu: Proto.optionalBoolean(4),
  }),
  tailoring: Proto.optionalObject(7, TailoringUiState),
  organizing: optionalRecord(12, { activeFileOnLoadId: Proto.optionalString(1) }),
  helpAssistant: optionalRecord(14, {
    startVoiceChat: Proto.optionalBoolean(1),
    voiceChatOrigin: Proto.optionalStringEnum(2, Proto.createEnumUtil(1)),
  }),
  enableActivityMonitor: Proto.optionalBoolean(13),
  sorviChallengeId: Proto.optionalString(15),
  sorviChallengeInstanceId: Proto.optionalString(16),
}));
/**
 * All top-level fields are optional, but that does not carry downwards: `tailoring` can be
 * omitted, yet when present it has required booleans of its own.
 */
export type EditorUiState = Proto.Infer<typeof EditorUiState>;
