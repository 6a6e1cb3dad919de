import type { Host } from "../bridge/host.ts";
import type { ExportDocument } from "../design.ts";
import { h } from "../dom.ts";
import { artboard, messageOf } from "../views/parts.ts";

const PIXELS = "D";

async function drawPages(host: Host): Promise<void> {
  const job = await host.call("LocalRendererService.getRender");
  const { design, pages }: ExportDocument = JSON.parse(String(job.N));
  const width = Number(job.J ?? design.width);
  const height = Number(job.K ?? design.height);
  const sheet = h("div.sheet", { style: `width: ${width}px; height: ${height}px` });
  document.body.append(sheet);

  for (const [index, { palette, title }] of pages.entries()) {
    sheet.replaceChildren(artboard({ ...design, height, palette, width }));
    const dimensions = { A: width, B: height, C: PIXELS };
    await host.call("LocalRendererService.notifyComplete", {
      "A?": "A",
      A: index + 1,
      B: title,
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
