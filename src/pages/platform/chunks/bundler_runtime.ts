export type ChunkId = string | number;

/** How a load ended: "load", "error" or "timeout". */
export interface LoadEvent {
  readonly type: string;
  readonly target?: unknown;
}

export type LoadCallback = (event: LoadEvent) => void;
export type ScriptLoader = (url: string, done: LoadCallback, key?: string, chunkId?: ChunkId) => void;
export type StyleSheetLoader = (link: HTMLLinkElement, insert: (link: HTMLLinkElement) => void) => void;
/** Adds to `pending` whatever the chunk has to wait for. */
export type ChunkHandler = (chunkId: ChunkId, pending: Promise<unknown>[]) => void;

/** The hooks of the bundler's own chunk runtime, under its one-letter names. */
export interface BundlerRuntime {
  /** The public path, which precedes every file name. */
  p: string;
  /** Ensures a chunk: runs every handler and waits for what they add. */
  e(chunkId: ChunkId): Promise<unknown>;
  /** The handlers. */
  f: Record<string, ChunkHandler>;
  /** Loads a script. */
  l: ScriptLoader;
  /** The name of a chunk's style sheet, where any chunk has one. */
  k?(chunkId: ChunkId): string;
  /** Takes over inserting a chunk's style sheet. Our build adds this hook. */
  loadCss?: StyleSheetLoader;
}
