import { exportDesign } from "../actions.ts";
import { nested, nestedList, type Wire } from "../bridge/connection.ts";
import type { ExportPage } from "../design.ts";
import type { Controls } from "./control.ts";

const STATUS_NAMES: Record<string, string> = {
  B: "Saved",
  C: "In progress",
  D: "Failed",
  E: "Not found",
  F: "Cancelled",
};

const THREE_PAGES: ExportPage[] = [
  { title: "Cover", palette: "apricot" },
  { title: "Cover", palette: "midnight" },
  { title: "", palette: "meadow" },
];

const statusName = (status: Wire) => STATUS_NAMES[String(status["A?"])];
const isFinal = (status: Wire) => statusName(status) !== "In progress";
const fileUrl = (name: string) => `${location.origin.replace("www.", "export-download.")}/files/${name}`;

export const fileControls: Controls = ({ host, sample }) => {
  let lastId: unknown = "none";

  async function download() {
    lastId = nested(
      await host.call("DownloadService.startDownloadByUrl", { A: fileUrl("brief.txt") }),
      "A",
    ).A;
    const response = await host.poll("DownloadService.getDownloadByUrlStatus", { A: lastId }, (answer) =>
      isFinal(nested(answer, "A")),
    );
    return statusName(nested(response, "A"));
  }

  async function downloadBatch() {
    const batch = await host.call("DownloadService.startBatchDownload", {
      A: ["one.txt", "two.txt"].map(fileUrl),
    });
    const response = await host.poll("DownloadService.getBatchDownloadStatus", { A: batch.A }, (answer) =>
      nestedList(answer, "B").every(isFinal),
    );
    return nestedList(response, "B").map(statusName).join(", ");
  }

  async function saveNote() {
    const response = await host.call("DownloadService.downloadFileByBlob", {
      A: btoa("A note from Pelko.\n"),
      B: "text/plain",
      C: "note",
    });
    lastId = response.A;
    return response;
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
        { label: "Save a note", method: "DownloadService.downloadFileByBlob", run: saveNote },
        {
          label: "Show in folder",
          method: "DownloadService.showInFileManager",
          run: () => host.call("DownloadService.showInFileManager", { A: lastId }),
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
          run: () => exportDesign(host, sample, "PNG", THREE_PAGES),
        },
        { label: "List formats", method: "LocalExportService.getSupportedMediaTypes" },
      ],
    },
  ];
};
