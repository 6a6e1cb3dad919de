import { extname } from "node:path";
import type { FileFilter } from "electron";
import { FileFilterMessages } from "#main/i18n/messages/files.ts";

/** What separates the parts of a path on either system, and what else Windows refuses in a name. */
const NOT_IN_FILE_NAMES = /[/\\:?*"<>|\p{Cc}\p{Cs}]/gu;
/** Windows takes these for devices, whatever extension follows. */
const DEVICE_NAME = /^(?=(CON|CONIN\$|CONOUT\$|PRN|AUX|NUL|COM[\d¹²³]|LPT[\d¹²³]) *(\.|$))/i;
/** An archive unpacks into a folder of its own name, and Windows allows the whole path 260 characters. */
const MAX_STEM_LENGTH = 100;
/** Leaves room for a counter and an extension within the 255 that a name may have. */
const MAX_STEM_BYTES = 240;

/** Makes one file name of whatever a page proposes: it cannot choose the folder, and is valid on both systems. */
export function toFileName(proposed: string): string {
  return proposed
    .replaceAll(NOT_IN_FILE_NAMES, "_")
    .replace(/^\.{1,2}$/, "_")
    .replace(DEVICE_NAME, "_");
}

/** Makes of a title the part of a file name before its extension. Empty for a blank title. */
export function toFileStem(title: string): string {
  let stem = "";
  for (const character of title.trim()) {
    const longer = stem + character;
    // macOS may store letters and their accents apart.
    if (longer.length > MAX_STEM_LENGTH || Buffer.byteLength(longer.normalize("NFD")) > MAX_STEM_BYTES) break;
    stem = longer;
  }
  return toFileName(stem.trimEnd());
}

/** The same for names that a disk takes for one, since it ignores case and how accents are composed. */
export function toDiskKey(name: string): string {
  return name.normalize("NFD").toLowerCase().toUpperCase();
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
