import { defineMessages } from "#services/i18n/define_messages.ts";

/** In this page's catalog, though no view shows them. */
export const ReservedMessages = defineMessages({
  // Tab groups
  nameGroup: "Name this group",
  groupColors: "Colors",
  ungroup: "Ungroup",
  deleteGroup: "Delete group",

  // Design types
  allCategories: "All categories",
  seeAll: "See all",
  suite: "Pelko Suite",
  listFailed: "The list of design types could not be loaded. <a>Reload this page</a> or try again later.",

  // Export formats
  csvDescription: "Comma-separated values",
  docxDescription: "Microsoft Word document",
  gifDescription: "Short clip, no sound",
  htmlDescription: "Best for exporting to email builders",
  jpgDescription: "Best for sharing",
  mp4Description: "High quality video",
  pdf: "PDF",
  pdfDescription: "Best for documents and printing",
  pdfPrintDescription: "Best for printing",
  pdfPrintRecommended: "PDF Print (Recommended)",
  pdfStandardDescription: "Best for documents (and emailing)",
  pngDescription: "Best for complex images, illustrations",
  pptxDescription: "Microsoft PowerPoint document",
  svgDescription: "Best for web design and animations",
  webpDescription: "Smaller file size for web",
  xlsxDescription: "Microsoft Excel spreadsheet",
  cropMarks: "Crop marks and bleed",
  recommended: "Recommended",
  transparentBackground: "Transparent background",
  unsupportedWithWatermark: "Unsupported with watermark",

  // Downloads
  retry: "Retry",
  showInFileExplorer: "Show in File Explorer",

  // Being offline
  offlineTitle: "You’re offline right now",
  offlineDetail: "You can still edit your existing designs that have been made available offline.",
});
