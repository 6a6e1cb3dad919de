import type { Protocol } from "../chromium/connection.ts";
import { allPages, type Page } from "../contents/page.ts";
import { tellLauncher } from "./channel.ts";

/** How to stop each running screencast, by the id of its page. */
const running = new Map<number, () => void>();

function start(page: Page): () => void {
  const onFrame = async ({ data, sessionId }: Protocol.Page.screencastFramePayload) => {
    await tellLauncher({ type: "frame", contentsId: page.id, png: Buffer.from(data, "base64") });
    page.post("Page.screencastFrameAck", { sessionId });
  };
  void page.opened.then((line) => line.on("Page.screencastFrame", onFrame));
  page.post("Page.startScreencast", { format: "png" });
  return () => {
    void page.opened.then((line) => line.off("Page.screencastFrame", onFrame));
    page.post("Page.stopScreencast");
  };
}

/** From now on exactly these pages send their picture whenever it changes. */
export function setScreencast(contentsIds: readonly number[]): void {
  for (const [id, stop] of running) {
    if (contentsIds.includes(id)) continue;
    stop();
    running.delete(id);
  }
  for (const id of contentsIds) {
    const page = allPages.get(id);
    if (page && !running.has(id)) running.set(id, start(page));
  }
}
