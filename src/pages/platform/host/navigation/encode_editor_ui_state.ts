import { toBase64 } from "#base/base64.ts";
import { EditorUiState } from "#schemas/host_services/editor_ui_state/editor_ui_state.ts";

/** The `ui` parameter of an editor address. It stands apart so that only its callers ship the large format. */
export function encodeEditorUiState(state: EditorUiState): string {
  const bytes = new TextEncoder().encode(JSON.stringify(EditorUiState.serialize(state)));
  return toBase64(bytes, { alphabet: "base64url", omitPadding: true });
}
