/*
 * Encodes captured pages, puts them into temporary storage and reduces them to one file. The
 * caller awaits `add` for the pages, then calls `finish`, and last `clearUp` with the token to
 * keep, or with none after a failure. A single page is handed over as it is, and several are
 * packed into an archive. The token list ties the steps together: `clearUp` deletes what is listed
 * there, so each stored file has to be entered.
 */
import { pipeline } from "node:stream/promises";
import type { NativeImage } from "electron";
import { checkExists } from "#base/preconditions.ts";
import type { TemporaryFileStorage } from "#main/foundation/temporary_file_storage.ts";
import type { ExportFormatSpec } from "#schemas/api/export/export_format.ts";
import { toDiskKey, toFileStem } from "../files/save_file_name.ts";
import { writeJpegXmp } from "./xmp/jpeg_xmp.ts";
import { writePngXmp } from "./xmp/png_xmp.ts";

export type ImageFormatSpec = Extract<ExportFormatSpec, { type: "JPG" | "PNG" }>;
export type PageImage = Pick<NativeImage, "toJPEG" | "toPNG">;

const FORMATS = {
  JPG: { extName: "jpg", writeXmp: writeJpegXmp },
  PNG: { extName: "png", writeXmp: writePngXmp },
};

/** Turns the captured pages of one export into its file: an image, or an archive of several. */
export class ExportedPages {
  /** In the order of capture, with the archive last. */
  private readonly fileTokens: string[] = [];
  /**
   * Holds disk keys, not the names as written, so names that differ only in case count as the
   * same: after `a_b`, the name `A_b` becomes `A_b (2)`.
   */
  private readonly fileNames = new Set<string>();
  /**
   * Set by the first `clearUp` and never reset.
   */
  private isOver = false;

  constructor(
    private readonly deps: {
      /** Absent when images get no metadata. */
      createXmpPacket: ((pageTitle: string) => Buffer) | undefined;
      designName: string;
      fileStorage: Pick<TemporaryFileStorage, "createWriteStream" | "getFileMeta" | "putFile" | "removeFile">;
      outputSpec: ImageFormatSpec;
    },
  ) {}

  /**
   * The name is taken before anything is awaited, so two pages added at once cannot get the same
   * one.
   */
  async add(pageNumber: number, pageTitle: string, image: PageImage): Promise<void> {
    const fileName = this.takeFileName(pageNumber, pageTitle);
    this.fileTokens.push(await this.deps.fileStorage.putFile(fileName, this.encode(image, pageTitle)));
    // `clearUp` may have run while this file was being stored, when its token was not yet listed.
    // It is then removed here.
    if (this.isOver) await this.clearUp();
  }

  /** Gives the token of the export's file. */
  async finish(): Promise<string> {
    const first = checkExists(this.fileTokens[0], "The render page finished without a page to capture");
    return this.fileTokens.length === 1 ? first : this.zip();
  }

  /** Keeps no file but the export's. Pages that are still being captured when it fails go too. */
  async clearUp(fileToken?: string): Promise<void> {
    this.isOver = true;
    // The list is emptied in place, the kept token included, so a second call neither removes a
    // file twice nor deletes the export.
    const leftovers = this.fileTokens.splice(0).filter((token) => token !== fileToken);
    await Promise.all(leftovers.map((token) => this.deps.fileStorage.removeFile(token)));
  }

  private encode(image: PageImage, pageTitle: string): Buffer {
    const { createXmpPacket, outputSpec } = this.deps;
    const bytes = outputSpec.type === "JPG" ? image.toJPEG(outputSpec.jpgQuality ?? 100) : image.toPNG();
    return createXmpPacket ? FORMATS[outputSpec.type].writeXmp(bytes, createXmpPacket(pageTitle)) : bytes;
  }

  private takeFileName(pageNumber: number, pageTitle: string): string {
    const { designName, outputSpec } = this.deps;
    // A title that leaves no usable stem falls back to the page number, so a blank eleventh page
    // is called `11`.
    const pageName = (outputSpec.usePageNames && toFileStem(pageTitle)) || String(pageNumber);
    // The number of pages asked for decides, not the number captured so far.
    const base = outputSpec.pages.length === 1 ? toFileStem(designName) : pageName;

    let name = base;
    // Each candidate is checked as well: with `Cover` and `Cover (2)` taken, the next `Cover`
    // becomes `Cover (3)`.
    for (let counter = 2; this.fileNames.has(toDiskKey(name)); counter++) name = `${base} (${counter})`;
    this.fileNames.add(toDiskKey(name));
    return `${name}.${FORMATS[outputSpec.type].extName}`;
  }

  private async zip(): Promise<string> {
    const { ZipFile } = await import("yazl");
    const { designName, fileStorage } = this.deps;
    // Collected before the archive's own token is listed, or the archive would be told to include
    // itself.
    const pages = this.fileTokens.map((token) =>
      checkExists(
        fileStorage.getFileMeta(token),
        "Failed to get fileMeta with an invalid fileToken ({})",
        token,
      ),
    );
    const { fileToken, writeStream } = fileStorage.createWriteStream(`${toFileStem(designName)}.zip`);
    // Listed before any byte is written, so that `clearUp` also removes an archive that failed
    // halfway.
    this.fileTokens.push(fileToken);
    // An unreadable page is reported on the `ZipFile`, not on its output stream. Destroying the
    // target passes the error on to `pipeline`, which would otherwise wait for an end that never
    // comes.
    const archive = new ZipFile().on("error", (error) => writeStream.destroy(error));
    // Both formats are compressed already.
    for (const { fileName, path } of pages) archive.addFile(path, fileName, { compress: false });
    // This only says that no more files follow. The archive is complete when `pipeline` resolves.
    archive.end();
    await pipeline(archive.outputStream, writeStream);
    return fileToken;
  }
}
