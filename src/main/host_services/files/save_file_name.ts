import { extname } from "node:path";
import type { FileFilter } from "electron";
import { FileFilterMessages } from "#main/i18n/messages/files.ts";

/** What separates the parts of a path on either system, and what else Windows refuses in a name. */
const NOT_IN_FILE_NAMES = /[/\\:\0?*"<>|]/g;

/** Makes one file name of whatever a page proposes: it cannot choose the folder, and unpacks on any machine. */
export function toFileName(proposed: string): string {
  return proposed.replaceAll(NOT_IN_FILE_NAMES, "_").replace(/^\.{1,2}$/, "_");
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
