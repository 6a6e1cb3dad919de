import { lookup } from "mime-types";
import { checkState } from "#base/preconditions.ts";

const EXTENSIONS = ["png", "jpg", "jpeg", "gif", "webp", "heic", "svg", "pdf", "pptx", "docx", "mp4", "mov"];

/** The documents that the system offers to open with the application. packaging/open_with.nsh repeats them. */
export const FILE_ASSOCIATIONS = EXTENSIONS.map((ext) => {
  const mimeType = lookup(ext);
  checkState(mimeType !== false, "no media type for {}", ext);
  return { ext, mimeType, rank: "Alternate", role: "Viewer" };
});
