import { nested } from "../bridge/connection.ts";
import type { Host } from "../bridge/host.ts";
import type { Design } from "../design.ts";
import { h } from "../dom.ts";
import { artboard, messageOf } from "../views/parts.ts";

const PIXELS = "D";

async function drawPages(host: Host): Promise<void> {
  const job = await host.call("LocalRendererService.getRender");
  const saved: Design = JSON.parse(String(job.N));
  const design = { ...saved, width: Number(job.J ?? saved.width), height: Number(job.K ?? saved.height) };
  const pageNumbers = Object.values(nested(nested(job, "A"), "pages"));

  document.body.append(
    h("div.sheet", { style: `width: ${design.width}px; height: ${design.height}px` }, artboard(design)),
  );
  for (const pageNumber of pageNumbers.length > 0 ? pageNumbers : [1]) {
    const dimensions = { A: design.width, B: design.height, C: PIXELS };
    await host.call("LocalRendererService.notifyComplete", {
      "A?": "A",
      A: pageNumber,
      B: `Page ${pageNumber}`,
      C: dimensions,
    });
  }
}

/** The hidden page that draws a design for the application to capture. A document that it can't read fails the export. */
export async function rendererPage(host: Host): Promise<undefined> {
  try {
    await drawPages(host);
    await host.call("AppHostService.exit");
  } catch (error) {
    await host.call("LocalRendererService.notifyComplete", { "A?": "B", A: messageOf(error) });
  }
  return undefined;
}
