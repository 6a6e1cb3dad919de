/*
 * Defines the panel's texts and the file type labels; callers invoke each message as a function to
 * get its string.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

export const DownloadsMessages = defineMessages({
  title: "Downloads",
  clearAll: "Clear all",
  emptyTitle: "No downloads found",
  emptyDescription: "Designs downloaded to your computer will appear here.",
  remove: "Remove download",
  downloading: "Downloading",
  showInFinder: "Show in Finder",
  fileNotFound: "File moved or missing",
});

/**
 * Kept apart from the panel's texts because the file type label table refers to these functions
 * directly.
 */
export const FileTypeMessages = defineMessages({
  png: "PNG",
  jpg: "JPG",
  pdfStandard: "PDF Standard",
  pdfPrint: "PDF Print",
  mp4: "MP4 Video",
  gif: "GIF",
  pptx: "PPTX",
  svg: "SVG",
  docx: "DOCX",
  csv: "CSV",
  xlsx: "XLSX",
  html: "HTML and images",
  webp: "WebP",
});
