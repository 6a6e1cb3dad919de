/*
 * Gives each download a DownloadItem and runs it with the promise of a staged file, which is
 * either a path or a failure. What the application asks for is fetched through the shell's
 * transport and written to the staging directory by this process. What a page starts is written by
 * the browser under the download's guid, and progress events tell when it ends. Loading this
 * module is what subscribes to the browser's downloads.
 */
import { randomUUID } from "node:crypto";
import { createWriteStream, mkdirSync } from "node:fs";
import { basename, join } from "node:path";
import { pipeline } from "node:stream/promises";
import { browser } from "../chromium/browser.ts";
import type { Protocol } from "../chromium/connection.ts";
import { exchange } from "../net/transport.ts";
import { DownloadItem, type StagedFile } from "../session/download_item.ts";
import { DOWNLOAD_STAGING } from "../session/session.ts";
import { allPages, type Page } from "./page.ts";

function filenameOf(url: string, disposition = ""): string {
  const encoded = /filename\*=[^']*'[^']*'([^;]+)/i.exec(disposition)?.[1];
  const plain = /filename=(?:"([^"]*)"|([^;]+))/i.exec(disposition);
  const name =
    plain && !encoded ? (plain[1] ?? plain[2] ?? "") : decodeURIComponent(encoded ?? new URL(url).pathname);
  return basename(name) || "download";
}

/** A download that the application starts. One that fails is reported too. */
export async function downloadUrl(page: Page, url: string): Promise<void> {
  const { session, contents } = page;
  const aborter = new AbortController();
  const request = { session, url, method: "GET", headers: {}, withCookies: true, signal: aborter.signal };
  const { response, urlChain } = await exchange(request).catch(() => ({
    response: undefined,
    urlChain: [url],
  }));
  const item = new DownloadItem({
    urlChain,
    filename: filenameOf(urlChain.at(-1) ?? url, response?.headers["content-disposition"]),
    mimeType: response?.headers["content-type"]?.split(";")[0] ?? "",
    initiatorOrigin: "",
    abort: () => aborter.abort(),
  });
  const window = page.firstWindow;
  if (response?.statusCode !== 200) {
    // No response at all counts as 500. So 404 is "refused", while 503 and a lost connection are
    // "broken off".
    const failure = (response?.statusCode ?? 500) < 500 ? "refused" : "broken off";
    return item.run(session, contents, window, Promise.resolve({ failure }));
  }

  mkdirSync(DOWNLOAD_STAGING, { recursive: true });
  const path = join(DOWNLOAD_STAGING, randomUUID());
  const total = Number(response.headers["content-length"] ?? 0);
  item.reportProgress(0, total);
  // Both outcomes become values, so a failed transfer reaches the item as a failure and never as a
  // rejection.
  const stagedFile = pipeline(response, createWriteStream(path)).then(
    (): StagedFile => ({ path }),
    (): StagedFile => ({ failure: "broken off" }),
  );
  response.on("data", (chunk: Buffer) => item.reportProgress(item.getReceivedBytes() + chunk.length, total));
  return item.run(session, contents, window, stagedFile);
}

/** A download that a page starts, by a link or by navigating to an attachment. */
async function followBrowserDownload({
  frameId,
  guid,
  url,
  suggestedFilename,
}: Protocol.Browser.downloadWillBeginPayload): Promise<void> {
  const page = [...allPages.values()].find(({ targetId }) => targetId === frameId);
  if (!page) return;
  const browserContextId = page.session.contextId;
  const item = new DownloadItem({
    urlChain: [url],
    filename: suggestedFilename,
    mimeType: "",
    initiatorOrigin: page.contents.mainFrame.origin,
    abort: async () =>
      browser.session.post("Browser.cancelDownload", { guid, browserContextId: await browserContextId }),
  });
  const stagedFile = Promise.withResolvers<StagedFile>();
  // The browser session reports on all downloads at once, so the guid picks out this one. The
  // listener stays until the first state other than "inProgress", then removes itself.
  const onProgress = (progress: Protocol.Browser.downloadProgressPayload) => {
    if (progress.guid !== guid) return;
    item.reportProgress(progress.receivedBytes, progress.totalBytes);
    if (progress.state === "inProgress") return;
    browser.session.off("Browser.downloadProgress", onProgress);
    stagedFile.resolve(
      progress.state === "completed" ? { path: join(DOWNLOAD_STAGING, guid) } : { failure: "broken off" },
    );
  };
  // Nothing is awaited before this point, so no progress event can slip by unheard.
  browser.session.on("Browser.downloadProgress", onProgress);
  await item.run(page.session, page.contents, page.firstWindow, stagedFile.promise);
}

browser.session.on("Browser.downloadWillBegin", followBrowserDownload);
