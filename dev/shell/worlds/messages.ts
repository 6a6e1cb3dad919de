/** What the shell tells the scripts that it puts into every document. */
export interface WorldSettings {
  /** Names the binding and the events that the scripts use, so that a page cannot guess them. */
  readonly secret: string;
  readonly schemes: readonly string[];
  /** Where requests for those schemes go, followed by the encoded address. */
  readonly schemeGateway: string;
  /** The width that the window's own buttons take from the title bar. */
  readonly windowControlsWidth: number;
  readonly platform: string;
}

export type EditFlags = Electron.ContextMenuParams["editFlags"];

export interface ContextMenuRequest extends Electron.Point {
  readonly isEditable: boolean;
  readonly selectionText: string;
  readonly linkURL: string;
  readonly editFlags: EditFlags;
}

export type WorldMessage =
  | { readonly kind: "ipc" | "invoke"; readonly channel: string; readonly args: unknown[] }
  | { readonly kind: "preload-error"; readonly message: string }
  | { readonly kind: "title"; readonly title: string }
  | { readonly kind: "favicons"; readonly urls: string[] }
  | { readonly kind: "full-screen"; readonly isOn: boolean }
  | { readonly kind: "context-menu"; readonly request: ContextMenuRequest }
  | { readonly kind: "cookies-changed" | "close" | "uncovered" }
  | {
      readonly kind: "permission";
      readonly permission: string;
      readonly url: string;
      readonly details: object;
    }
  | { readonly kind: "display-media"; readonly url: string; readonly audio: boolean };

/** With an id, the message waits for an answer. */
export interface Envelope {
  readonly id?: number;
  readonly message: WorldMessage;
}

export type Delivery =
  | { readonly kind: "ipc"; readonly channel: string; readonly args: unknown[] }
  | { readonly kind: "answer"; readonly id: number; readonly value?: unknown; readonly error?: string };

export interface WindowOpenRequest {
  readonly url: string;
  readonly frameName: string;
  readonly features: string;
  readonly referrer: string;
}
