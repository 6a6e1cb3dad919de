import type { BaseWindow, MessageBoxOptions, Dialog as NativeDialog, SaveDialogOptions } from "electron";
import { checkArgument, checkExists } from "#base/preconditions.ts";
import { onClosing } from "./closing_windows.ts";

export interface DialogOptions<T> {
  title?: string;
  message: string;
  detail?: string;
  buttons: readonly { label: string; value: T }[];
  type?: MessageBoxOptions["type"];
  /** The button that Enter chooses. By default the first. */
  defaultSelectedButtonIndex?: number;
  /** The button that Escape chooses. By default the first; in the blocking forms, the platform decides. */
  cancelButtonIndex?: number;
}

/** The buttons of a question that Escape answers with no. */
export function yesOrNo(
  yesLabel: string,
  noLabel: string,
): Pick<DialogOptions<boolean>, "buttons" | "cancelButtonIndex"> {
  return {
    buttons: [
      { label: yesLabel, value: true },
      { label: noLabel, value: false },
    ],
    cancelButtonIndex: 1,
  };
}

/** The native dialogs, answering with the value of the chosen button instead of its index. */
export class Dialog {
  constructor(
    private readonly deps: {
      defaultDialogTitle: string;
      dialog: Pick<NativeDialog, "showMessageBox" | "showMessageBoxSync" | "showSaveDialog">;
    },
  ) {}

  showMessageBox<T>(options: DialogOptions<T>): Promise<T> {
    return this.showModalMessageBox(undefined, options);
  }

  async showModalMessageBox<T>(window: BaseWindow | undefined, options: DialogOptions<T>): Promise<T> {
    const { dialog } = this.deps;
    const box = { ...this.toNativeOptions(options), cancelId: options.cancelButtonIndex ?? 0 };
    const { response } = await (window ? dialog.showMessageBox(window, box) : dialog.showMessageBox(box));
    return valueAt(response, options);
  }

  /** Blocks the main process until the user answers. */
  showMessageBoxSync<T>(options: DialogOptions<T>): T {
    return this.showModalMessageBoxSync(undefined, options);
  }

  /** Blocks the main process until the user answers. */
  showModalMessageBoxSync<T>(window: BaseWindow | undefined, options: DialogOptions<T>): T {
    const { dialog } = this.deps;
    const box = this.toNativeOptions(options);
    return valueAt(window ? dialog.showMessageBoxSync(window, box) : dialog.showMessageBoxSync(box), options);
  }

  /** Gives the chosen path, or nothing when the user cancels or the window closes. */
  async showSaveDialog(
    window: BaseWindow | undefined,
    options: SaveDialogOptions,
  ): Promise<string | undefined> {
    const { dialog } = this.deps;
    let isClosing = false;
    const stopListening =
      window &&
      onClosing(window, () => {
        isClosing = true;
      });
    const { canceled, filePath } = await (window
      ? dialog.showSaveDialog(window, options)
      : dialog.showSaveDialog(options)
    ).finally(stopListening);
    return canceled || isClosing || !filePath ? undefined : filePath;
  }

  private toNativeOptions(options: DialogOptions<unknown>): MessageBoxOptions {
    checkArgument(
      options.buttons.length > 0,
      "Expected a non-dismissible modal dialog to have at least 1 primary button, but none is provided.",
    );
    return {
      title: options.title ?? this.deps.defaultDialogTitle,
      message: options.message,
      detail: options.detail,
      buttons: options.buttons.map(({ label }) => label),
      type: options.type ?? "none",
      defaultId: options.defaultSelectedButtonIndex ?? 0,
      cancelId: options.cancelButtonIndex,
    };
  }
}

function valueAt<T>(index: number, { buttons }: DialogOptions<T>): T {
  return checkExists(buttons[index], "Expected a button to exists at index {}, but it does not.", index)
    .value;
}
