import type { Host } from "../bridge/host.ts";
import { applicationControls } from "../controls/application.ts";
import type { Control, ControlGroup } from "../controls/control.ts";
import { fileControls } from "../controls/files.ts";
import { flowControls } from "../controls/flows.ts";
import { navigationControls } from "../controls/navigation.ts";
import type { Design } from "../design.ts";
import { h } from "../dom.ts";
import type { Visitor } from "../page_data.ts";
import { droppedFiles } from "../views/dropped_files.ts";
import { frame } from "../views/frame.ts";
import { button, icon, messageOf, twoLines } from "../views/parts.ts";

function groupCard(host: Host, { title, detail, icon: iconName, controls }: ControlGroup): HTMLElement {
  const output = h("output");

  async function run({ method, request, run }: Control): Promise<void> {
    output.value = "Waiting…";
    try {
      const result = await (run ? run() : host.call(method, request));
      const text = typeof result === "object" ? JSON.stringify(result) : String(result ?? "{}");
      output.value = text === "{}" ? "Done" : text;
    } catch (error) {
      output.value = `Failed: ${messageOf(error)}`;
    }
  }

  const buttons = controls.map((control) =>
    Object.assign(
      button(control.label, () => run(control)),
      { title: control.method, disabled: !host.offers(control.method) },
    ),
  );
  return h(
    "section.card",
    { ariaLabel: title },
    h("header", {}, h("span.badge", {}, icon(iconName)), twoLines(title, detail)),
    h("div.buttons", {}, ...buttons),
    output,
  );
}

/** A control for each thing that the application does for a page. */
export function featuresPage(host: Host, visitor: Visitor, sample: Design): HTMLElement {
  const groups = [fileControls, applicationControls, flowControls, navigationControls].flatMap((controlsOf) =>
    controlsOf({ host, visitor, sample }),
  );
  return frame(
    host,
    visitor,
    "Desktop features",
    h(
      "header",
      {},
      h("h1", {}, "Desktop features"),
      h("p", {}, "Try what the application does for these pages. What it doesn’t offer here is greyed out."),
    ),
    droppedFiles(host),
    h("div.features", {}, ...groups.map((group) => groupCard(host, group))),
  );
}
