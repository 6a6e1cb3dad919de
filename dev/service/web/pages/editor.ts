import { exportDesign, openWindow } from "../actions.ts";
import { post } from "../api.ts";
import type { Host, Method } from "../bridge/host.ts";
import { type Design, PALETTES, type Palette, SCENES } from "../design.ts";
import { h } from "../dom.ts";
import type { Visitor } from "../page_data.ts";
import { artboard, avatar, button, icon, paletteStyle, scene, toast } from "../views/parts.ts";

const RECORDING_KEY_PREFIX = "upload_pelko_recording_";
const WILL_NAVIGATE_SAME_CONTENT = "B";

const isPalette = (name: string): name is Palette => name in PALETTES;

/** A design that was created from a screen recording shows it. */
async function recordedVideo(): Promise<HTMLElement | undefined> {
  const key = new URLSearchParams(location.search).get("videoKey");
  if (!key?.startsWith(RECORDING_KEY_PREFIX)) return undefined;
  const response = await fetch(`pelko-recording://app/recording/${key.slice(RECORDING_KEY_PREFIX.length)}`);
  if (!response.ok) throw new Error(`The recording could not be fetched (status ${response.status}).`);
  return h("video", {
    controls: true,
    ariaLabel: "Recording",
    src: URL.createObjectURL(await response.blob()),
  });
}

/** Any change counts as unsaved until "Save", and the page objects to being unloaded meanwhile. */
export async function editorPage(host: Host, { user }: Visitor, saved: Design): Promise<HTMLElement> {
  let design = saved;
  let hasUnsavedChanges = false;
  const stage = h("div.stage", {}, artboard(design));
  const status = h("small", { role: "status" }, "All changes saved");

  function setUnsaved(value: boolean): void {
    hasUnsavedChanges = value;
    status.textContent = value ? "Unsaved changes" : "All changes saved";
  }

  function change(changes: Partial<Design>): void {
    design = { ...design, ...changes };
    document.title = design.title;
    stage.replaceChildren(artboard(design));
    panel.style.cssText = paletteStyle(design.palette);
    setUnsaved(true);
  }

  async function save(): Promise<void> {
    await post(`/designs/${design.id}`, design);
    setUnsaved(false);
  }

  function field(key: "title" | "headline" | "tagline", label: string) {
    const input = h("input", {
      value: design[key],
      ariaLabel: label,
      oninput: () => change({ [key]: input.value }),
    });
    return input;
  }

  function choice(group: "scene" | "palette", name: string, picture: HTMLElement, onchange: () => void) {
    const input = h("input", {
      type: "radio",
      name: group,
      ariaLabel: name,
      checked: design[group] === name,
      onchange,
    });
    return h("label", { title: name }, input, picture);
  }

  const panel = h(
    "aside",
    { style: paletteStyle(design.palette) },
    h("h2", {}, "Text"),
    field("headline", "Headline"),
    field("tagline", "Tagline"),
    h("h2", {}, "Picture"),
    h(
      "div.choices",
      {},
      ...SCENES.map((name) => choice("scene", name, scene(name), () => change({ scene: name }))),
    ),
    h("h2", {}, "Colours"),
    h(
      "div.choices",
      {},
      ...Object.keys(PALETTES)
        .filter(isPalette)
        .map((palette) =>
          choice("palette", palette, h("span.swatch", { style: paletteStyle(palette) }), () =>
            change({ palette }),
          ),
        ),
    ),
  );

  const ifOffered = (method: Method, element: HTMLElement) => host.offers(method) && element;
  const exportButton = button(
    "Export",
    async () => toast(await exportDesign(host, design, "PNG")),
    icon("download"),
  );
  exportButton.classList.add("primary");
  const toolbar = h(
    "header",
    {},
    field("title", "Title"),
    status,
    avatar(user),
    button("Save", save, icon("cloud-check")),
    ifOffered(
      "RecordingService.openRecordingStudio",
      button("Record", () => host.call("RecordingService.openRecordingStudio"), icon("circle-dot")),
    ),
    ifOffered(
      "WindowManagementService.requestOpenWindow",
      button("Present", () => openWindow(host, "/present"), icon("presentation")),
    ),
    ifOffered("LocalExportService.localExport2", exportButton),
  );

  window.addEventListener("beforeunload", (event) => hasUnsavedChanges && event.preventDefault());
  if (host.offers("AppHostService.connectEvents")) {
    // A link to this very design must not cost the unsaved changes.
    await host.openChannel("AppHostService.connectEvents", {}, (event, channel) =>
      channel.send({ A: event.A, B: hasUnsavedChanges && event["A?"] === WILL_NAVIGATE_SAME_CONTENT }),
    );
  }
  await host.callIfOffered("ContentNotificationService.notifyEditingSessionHasOpened", {
    A: crypto.randomUUID(),
    B: design.id,
  });
  recordedVideo().then((video) => video && stage.replaceChildren(video), reportError);

  const caption = h("small", {}, `${design.kind} · ${design.width} × ${design.height} px`);
  return h("div.editor", {}, toolbar, panel, h("main", {}, stage, caption));
}
