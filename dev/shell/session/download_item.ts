import { randomUUID } from "node:crypto";
import { EventEmitter } from "node:events";
import { existsSync, rmSync } from "node:fs";
import { copyFile, mkdir, rename, writeFile } from "node:fs/promises";
import { dirname, join } from "node:path";
import { foldersOf } from "../control/folders.ts";
import { type DialogParent, dialog } from "../desktop/dialog.ts";
import { fire } from "../emitter.ts";
import { settings } from "../settings.ts";

type State = ReturnType<Electron.DownloadItem["getState"]>;

/** Electron reads a window from these options, although it does not say so. */
type DialogOptions = Electron.SaveDialogOptions & { window?: DialogParent };

export interface DownloadDescription {
  readonly urlChain: string[];
  readonly filename: string;
  readonly mimeType: string;
  /** Empty when the application has started it. */
  readonly initiatorOrigin: string;
  /** Stops the transfer. */
  abort(): void;
}

/** The path of the whole file, or why there is none. Only what the server refuses can never be resumed. */
export type StagedFile = { readonly path: string } | { readonly failure: "broken off" | "refused" };

/** A download goes to a staging file, and from there to its place once both the file and the place are there. */
export class DownloadItem
  extends EventEmitter
  implements
    Pick<
      Electron.DownloadItem,
      "cancel" | "getState" | "getURL" | "getFilename" | "setSavePath" | "setSaveDialogOptions"
    >
{
  savePath = "";
  readonly #description: DownloadDescription;
  #dialogOptions: DialogOptions = {};
  /** What has arrived. */
  #draft = "";
  #state: State = "progressing";
  #isDone = false;
  #bytes = { received: 0, total: 0 };

  constructor(description: DownloadDescription) {
    super();
    this.#description = description;
  }

  getURL(): string {
    return this.#description.urlChain.at(-1) ?? "";
  }
  getURLChain(): string[] {
    return [...this.#description.urlChain];
  }
  getFilename(): string {
    return this.#description.filename;
  }
  getInitiatorOrigin(): string {
    return this.#description.initiatorOrigin;
  }
  getMimeType(): string {
    return this.#description.mimeType;
  }
  getState(): State {
    return this.#state;
  }
  getReceivedBytes(): number {
    return this.#bytes.received;
  }
  getTotalBytes(): number {
    return this.#bytes.total;
  }
  getSavePath(): string {
    return this.savePath;
  }
  setSavePath(path: string): void {
    this.savePath = path;
  }
  getSaveDialogOptions(): Electron.SaveDialogOptions {
    return { ...this.#dialogOptions };
  }
  setSaveDialogOptions(options: DialogOptions): void {
    this.#dialogOptions = options;
  }
  cancel(): void {
    if (this.#state === "interrupted" && !this.#isDone && existsSync(this.#draft)) rmSync(this.#draft);
    this.#end("cancelled");
  }

  reportProgress(received: number, total: number): void {
    this.#bytes = { received, total };
    if (this.#state === "progressing") fire(this, "updated", this.#state);
  }

  /** Unless its options name another, the save dialog belongs to the first window that the page was put in. */
  async run(
    session: EventEmitter,
    contents: object,
    firstWindow: DialogParent | undefined,
    stagedFile: Promise<StagedFile>,
  ): Promise<void> {
    if (!fire(session, "will-download", this, contents)) return this.cancel();
    // A path counts only when it is set before the application's turn has ended.
    await new Promise(setImmediate);
    if (this.#state !== "progressing") return;
    if (!this.savePath) {
      const defaultPath = join(foldersOf(settings.home).downloads, this.getFilename());
      const { window, ...options } = this.#dialogOptions;
      const parent = [window, firstWindow].find((candidate) => candidate?.isDestroyed() === false);
      const defaults = { defaultPath, title: this.getURL() };
      this.savePath = (await dialog.showSaveDialog(parent, { ...defaults, ...options })).filePath;
    }
    const target = this.savePath;
    if (!target) return this.cancel();
    const file = await stagedFile;
    if (this.#isDone) return;
    if ("failure" in file && file.failure === "refused") return this.#end("interrupted");
    // It has the final name from the start, unless a file is there. That one is replaced by a whole file only.
    this.#draft = existsSync(target) ? `${target}.${randomUUID()}` : target;
    const saved = mkdir(dirname(target), { recursive: true }).then(() =>
      "path" in file
        ? copyFile(file.path, this.#draft).then(() => rename(this.#draft, target))
        : writeFile(this.#draft, "What had arrived"),
    );
    const isWhole = await saved.then(
      () => "path" in file,
      () => false,
    );
    if (isWhole) this.#end("completed");
    else this.#interrupt();
  }

  /** What had arrived stays, and the download waits to be resumed or cancelled. */
  #interrupt(): void {
    if (this.#state !== "progressing") return;
    this.#state = "interrupted";
    fire(this, "updated", this.#state);
  }

  #end(state: State): void {
    if (this.#isDone) return;
    this.#isDone = true;
    this.#state = state;
    if (state !== "completed") this.#description.abort();
    fire(this, "done", state);
  }
}
