import { extname } from "node:path";
import type { FileFilter } from "electron";
import { FileFilterMessages } from "#main/i18n/messages/files.ts";

/** Makes one file name of whatever a page proposes, so that it cannot choose the folder. */
export function toFileName(proposed: string): string {
  // On Windows a colon separates too: a drive from its path, and a file from its streams.
  return proposed.replaceAll(/[/\\:\0]/g, "_").replace(/^\.{1,2}$/, "_");
}

/** Without its dot. Empty where there is none. */
export function extensionOf(fileName: string): string {
  return extname(fileName).slice(1);
}

/** The file's own type, then every type. A name without an extension gets no filters. */
export function getSaveDialogFilters(fileName: string): FileFilter[] | undefined {
  const extension = extensionOf(fileName);
  if (!extension) return undefined;
  return [
    {
      name: FileFilterMessages.fileFilterLabel(extension.toUpperCase(), `*.${extension}`),
      extensions: [extension],
    },
    { name: FileFilterMessages.fileFilterLabel("All", "*.*"), extensions: ["*"] },
  ];
}
