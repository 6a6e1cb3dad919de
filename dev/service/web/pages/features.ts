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

async function outcomeOf(host: Host, control: Control): Promise<string> {
  try {
    if ("run" in control) return await control.run();
    const answer = await host.call(control.method, control.request);
    return typeof control.says === "string" ? control.says : control.says(answer);
  } catch (error) {
    return `Failed: ${messageOf(error).replace(/^[A-Z_]+: /, "")}`;
  }
}

function groupCard(host: Host, { title, detail, icon: iconName, controls }: ControlGroup): HTMLElement {
  const output = h("output");
  let latest: Control | undefined;

  async function run(control: Control): Promise<void> {
    latest = control;
    output.value = "Waiting…";
    const outcome = await outcomeOf(host, control);
    if (latest === control) output.value = outcome;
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
