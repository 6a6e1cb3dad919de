import { lookup } from "mime-types";

/** The documents of the companion applications, which no public table lists. */
const OSTRELIN_DOCUMENT_EXTENSIONS = ["qx", "qxpackage", "qxdesign", "qxphoto", "qxpub"];

/** The media type of a file, going by its name or path. */
export function maybeGetMimeType(filename: string): string | undefined {
  const extension = filename.slice(filename.lastIndexOf(".") + 1).toLowerCase();
  return OSTRELIN_DOCUMENT_EXTENSIONS.includes(extension)
    ? "application/ostrelin"
    : lookup(extension) || undefined;
}
