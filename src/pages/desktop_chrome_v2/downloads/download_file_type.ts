/*
 * Numbers the file types of downloads and turns such a number into its display text.
 */
import { FileTypeMessages } from "./messages.ts";

/**
 * Members after PNG count up from 1, so JPG is 2 and WEBP is 13. Inserting or reordering members
 * shifts the numbers behind them.
 */
export enum DownloadFileType {
  PNG = 1,
  JPG,
  PDF_STANDARD,
  PDF_PRINT,
  MP4,
  GIF,
  PPTX,
  SVG,
  DOCX,
  CSV,
  XLSX,
  HTML,
  WEBP,
}

/**
 * The Record type makes a member without a label a compile error. The message functions are stored
 * uncalled, so the text is looked up when a label is asked for.
 */
const LABELS: Record<DownloadFileType, () => string> = {
  [DownloadFileType.PNG]: FileTypeMessages.png,
  [DownloadFileType.JPG]: FileTypeMessages.jpg,
  [DownloadFileType.PDF_STANDARD]: FileTypeMessages.pdfStandard,
  [DownloadFileType.PDF_PRINT]: FileTypeMessages.pdfPrint,
  [DownloadFileType.MP4]: FileTypeMessages.mp4,
  [DownloadFileType.GIF]: FileTypeMessages.gif,
  [DownloadFileType.PPTX]: FileTypeMessages.pptx,
  [DownloadFileType.SVG]: FileTypeMessages.svg,
  [DownloadFileType.DOCX]: FileTypeMessages.docx,
  [DownloadFileType.CSV]: FileTypeMessages.csv,
  [DownloadFileType.XLSX]: FileTypeMessages.xlsx,
  [DownloadFileType.HTML]: FileTypeMessages.html,
  [DownloadFileType.WEBP]: FileTypeMessages.webp,
};

/**
 * An undefined type is labelled as a standard PDF.
 */
export function getDownloadFileTypeLabel(fileType = DownloadFileType.PDF_STANDARD): string {
  return LABELS[fileType]();
}
