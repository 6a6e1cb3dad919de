import type { BaseWindow } from "electron";
import { NetworkDiagnosticsMessages as Messages } from "#main/i18n/messages/network_diagnostics.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type Dialog, yesOrNo } from "../../foundation/dialog.ts";
import type { TellOfFailedSave } from "../../foundation/failed_saves.ts";
import { replaceFile } from "../../foundation/replace_file.ts";
import type { Diagnostics } from "./network_diagnostics.ts";

/** Takes the user through a run of the network diagnostics, from the warning to the saved report. */
export class NetworkDiagnosticsFlow {
  constructor(
    private readonly deps: {
      dialog: Pick<Dialog, "showModalMessageBox" | "showModalMessageBoxSync" | "showSaveDialog">;
      errorService: Pick<ErrorService, "errorException">;
      getDiagnostics: () => Diagnostics;
      tellOfFailedSave: TellOfFailedSave;
      writeFile: (path: string, content: string) => Promise<void>;
    },
  ) {}

  /** Fails when the report cannot be written. */
  async run(window: BaseWindow | undefined): Promise<void> {
    const { dialog, errorService, getDiagnostics, tellOfFailedSave, writeFile } = this.deps;
    if (!this.confirm(window)) return;

    // The probes take minutes, so they get a head start while the user chooses the file.
    const diagnostics = getDiagnostics();
    const path = await dialog.showSaveDialog(window, { defaultPath: "pelko-network-logs.txt" });
    if (!path) return;

    let isDone = false;
    this.showProgress(window, diagnostics, () => isDone).catch((error) => errorService.errorException(error));
    try {
      const report = JSON.stringify(await diagnostics.result, null, 2);
      await replaceFile(path, (draft) => writeFile(draft, report));
    } catch (error) {
      tellOfFailedSave(path);
      throw error;
    } finally {
      isDone = true;
    }
  }

  private confirm(window: BaseWindow | undefined): boolean {
    return this.deps.dialog.showModalMessageBoxSync(window, {
      type: "warning",
      title: Messages.warningDialogTitle(),
      message: Messages.warningDialogQuestion(),
      detail: Messages.warningDialogDescription(),
      ...yesOrNo(Messages.warningDialogConfirmButtonLabel(), Messages.warningDialogCancelButtonLabel()),
    });
  }

  /** A native dialog cannot be updated, so "OK" brings a new one. Cancelling leaves the probes running. */
  private async showProgress(
    window: BaseWindow | undefined,
    diagnostics: Diagnostics,
    isDone: () => boolean,
  ): Promise<void> {
    let wantsUpdate: boolean;
    do {
      wantsUpdate = await this.deps.dialog.showModalMessageBox(window, {
        type: "info",
        title: Messages.progressDialogTitle(),
        message: Messages.progressDialogMsg(diagnostics.progress),
        detail: Messages.progressDescription(),
        ...yesOrNo(Messages.progressDialogConfirmButtonLabel(), Messages.progressDialogCancelButtonLabel()),
      });
    } while (wantsUpdate && !isDone());
  }
}
