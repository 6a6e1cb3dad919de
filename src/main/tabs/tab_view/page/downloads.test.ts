import { expect, it } from "vitest";
import { createRenderedTab } from "../testing/tab_harness.ts";

const FILE_URL = "https://files.pelko.example/a%20poster.png";
const itemOf = (...urlChain: string[]) => ({ getURLChain: () => urlChain });

it("answers downloads of one address in turn, whatever it redirects to and however it is spelt", async () => {
  const { errorService, page, session, tab } = await createRenderedTab();
  const downloads = [tab.downloadUrl(FILE_URL), tab.downloadUrl("https://files.pelko.example/a poster.png")];
  const items = [itemOf(FILE_URL, "https://cdn.example/1"), itemOf(FILE_URL)];

  session.emit("will-download", {}, itemOf(FILE_URL), { anotherPage: true });
  for (const item of items) session.emit("will-download", {}, item, page());
  expect(await Promise.all(downloads)).toEqual(items);
  expect(errorService.reports).toEqual([]);

  session.emit("will-download", {}, itemOf(FILE_URL), page());
  expect(errorService.reports).toMatchObject([{ level: "warning", params: { sampleRate: 0.1 } }]);
});

it("fails a download whose page closes before it has begun", async () => {
  const { tab } = await createRenderedTab();
  const download = tab.downloadUrl(FILE_URL);
  tab.discard({ type: "urgent" });
  await expect(download).rejects.toThrow("closed");
});
