/*
 * Builds the buttons that download files and export the sample design. Both URL download flows
 * start the transfer, poll its status until nothing is in progress, and put the result into a
 * sentence. The flows share lastId, which a single download or a saved note replaces and "Show in
 * folder" sends to the host. A batch leaves it alone.
 */
import { exportDesign } from "../actions.ts";
import { nested, nestedList, type Wire } from "../bridge/connection.ts";
import type { ExportPage } from "../design.ts";
import type { Controls } from "./control.ts";

const IN_PROGRESS = "C";
const SAVED = "B";
const OUTCOMES: Record<string, string> = {
  [SAVED]: "The file is saved.",
  D: "The download failed.",
  E: "The download is unknown.",
  F: "The download was cancelled.",
};

/**
 * Two pages share a title and the last has none, so an export that uses page names meets both a
 * duplicate and an empty one.
 */
const THREE_PAGES: ExportPage[] = [
  { title: "Cover", palette: "apricot" },
  { title: "Cover", palette: "midnight" },
  { title: "", palette: "meadow" },
];

/**
 * Any status other than in progress ends the polling, failures and cancellations included.
 */
const isFinal = (status: Wire) => status["A?"] !== IN_PROGRESS;
const fileUrl = (name: string) => `${location.origin.replace("www.", "export-download.")}/files/${name}`;

export const fileControls: Controls = ({ host, sample }) => {
  // Lasts as long as this set of controls. Until something is saved, the host is asked about
  // "none".
  let lastId: unknown = "none";

  async function download() {
    // Set before the polling starts, so "Show in folder" already refers to this download while it
    // is running.
    lastId = nested(
      await host.call("DownloadService.startDownloadByUrl", { A: fileUrl("brief.txt") }),
      "A",
    ).A;
    const response = await host.poll("DownloadService.getDownloadByUrlStatus", { A: lastId }, (answer) =>
      isFinal(nested(answer, "A")),
    );
    // A variant without a sentence gives an empty one.
    return OUTCOMES[String(nested(response, "A")["A?"])] ?? "";
  }

  async function downloadBatch() {
    const batch = await host.call("DownloadService.startBatchDownload", {
      A: ["one.txt", "two.txt"].map(fileUrl),
    });
    // Waits for the whole batch, so one file still in progress keeps the polling going. An empty
    // list counts as finished.
    const response = await host.poll("DownloadService.getBatchDownloadStatus", { A: batch.A }, (answer) =>
      nestedList(answer, "B").every(isFinal),
    );
    // Failed and cancelled files are final too, so they are left out here: one saved and one
    // failed gives "1 of 2".
    const saved = nestedList(response, "B").filter((status) => status["A?"] === SAVED);
    return `${saved.length} of 2 files are saved.`;
  }

  const localExport = "LocalExportService.localExport2";
  return [
    {
      title: "Downloads",
      detail: "Save files from the service or from this page.",
      icon: "download",
      controls: [
        { label: "Download a file", method: "DownloadService.startDownloadByUrl", run: download },
        { label: "Download two files", method: "DownloadService.startBatchDownload", run: downloadBatch },
        {
          label: "Save a note",
          method: "DownloadService.downloadFileByBlob",
          request: { A: btoa("A note from Pelko.\n"), B: "text/plain", C: "note" },
          // Besides giving the sentence, this remembers the note's id for "Show in folder".
          says: ({ A: id }) => {
            lastId = id;
            return "Written. Choose where to save it.";
          },
        },
        {
          label: "Show in folder",
          method: "DownloadService.showInFileManager",
          run: async () => {
            const answer = await host.call("DownloadService.showInFileManager", { A: lastId });
            return answer["A?"] === "A" ? "Its folder is open." : "Save a file first.";
          },
        },
      ],
    },
    {
      title: "Export",
      detail: `Draw “${sample.title}” on this computer.`,
      icon: "image",
      controls: [
        { label: "Export as PNG", method: localExport, run: () => exportDesign(host, sample, "PNG") },
        { label: "Export as JPG", method: localExport, run: () => exportDesign(host, sample, "JPG") },
        {
          label: "Export three pages",
          method: localExport,
          // The other two exports leave the list out and get a single page made from the design's
          // own title and palette.
          run: () => exportDesign(host, sample, "PNG", THREE_PAGES),
        },
        {
          label: "List formats",
          method: "LocalExportService.getSupportedMediaTypes",
          says: (answer) =>
            `It can export ${Object.values(nested(answer, "supportedMediaTypes")).join(" and ")}.`,
        },
      ],
    },
  ];
};
