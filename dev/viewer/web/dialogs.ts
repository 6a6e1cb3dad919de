/*
 * Rebuilds the application's message boxes and file dialogs as modal HTML dialogs. Each scene
 * brings the list of dialogs, of which the open ones are shown, and a button, the form or the
 * Escape key sends the answer back under the dialog's id.
 */
import { type Child, h } from "../../service/web/dom.ts";
import type { DialogAnswer } from "../../shell/control/launch_settings.ts";
import type { DialogState } from "../../shell/control/state.ts";
import type { Act, Scene } from "../protocol.ts";
import { KeyedList } from "./keyed_list.ts";

type Answer = (answer: DialogAnswer) => void;

function messageBox(state: DialogState, answer: Answer) {
  const { title, message, detail, buttons, defaultId, cancelId, checkboxLabel } = state;
  const checkbox = h("input", { type: "checkbox" });
  // The answer names the button by its label, not its index, and reads the checkbox at the moment
  // of the click.
  const choices = buttons.map((button, index) =>
    h(
      index === defaultId ? "button.button.primary" : "button.button",
      { autofocus: index === defaultId, onclick: () => answer({ button, isChecked: checkbox.checked }) },
      button,
    ),
  );
  // Escape clicks the button at `cancelId`, so it gives the same answer as that button, checkbox
  // included.
  return dialog(
    message || title,
    () => choices[cancelId]?.click(),
    h("p", {}, detail),
    checkboxLabel !== "" && h("label", {}, checkbox, checkboxLabel),
    h("footer", {}, ...choices),
  );
}

function fileDialog({ kind, title, defaultPath = "" }: DialogState, folder: string, answer: Answer) {
  // `/tmp/a.txt` and `C:\a.txt` stay as they are, while `a.txt` is put into the downloads folder.
  // Without a default, the field holds the folder and a slash.
  const isAbsolute = /^(\/|\w:)/.test(defaultPath);
  const path = h("input.path", {
    value: isAbsolute ? defaultPath : `${folder}/${defaultPath}`,
    ariaLabel: "Path",
    required: true,
  });
  const label = kind === "save" ? "Save" : "Open";
  // A null path stands for cancelling.
  const cancel = () => answer({ path: null });
  const onsubmit = (event: SubmitEvent) => {
    // Otherwise the browser would submit the form and load the page anew.
    event.preventDefault();
    answer({ path: path.value });
  };
  // A button in a form submits unless its type says otherwise. Cancel must opt out, and the second
  // button relies on it.
  const footer = h(
    "footer",
    {},
    h("button.button", { type: "button", onclick: cancel }, "Cancel"),
    h("button.button.primary", {}, label),
  );
  return dialog(title || `${label} a file`, cancel, h("form", { onsubmit }, path, footer));
}

function dialog(heading: string, oncancel: () => void, ...content: Child[]): HTMLDialogElement {
  return h("dialog", { ariaLabel: heading, oncancel }, h("h2", {}, heading), ...content);
}

/** The application's open dialogs, the newest on top. */
export class Dialogs {
  private readonly list: KeyedList<DialogState, { element: HTMLDialogElement }>;
  private downloadsFolder = "";

  constructor(act: Act) {
    this.list = new KeyedList((state) => {
      const answer: Answer = (chosen) => act("answerDialog", state.id, chosen);
      const element =
        state.kind === "message"
          ? messageBox(state, answer)
          : fileDialog(state, this.downloadsFolder, answer);
      document.body.append(element);
      // Throws unless the element is already in the document, hence the order.
      element.showModal();
      return { element };
    });
  }

  update({ shell, downloadsFolder }: Scene): void {
    // Must precede the update, during which a new file dialog may read the folder.
    this.downloadsFolder = downloadsFolder;
    this.list.update(shell?.dialogs.filter(({ open }) => open) ?? []);
  }
}
