import type { ComponentType } from "react";
import type { AppSkeletonStore } from "./app_skeleton_store.ts";
import type { ChromeOverlay, OverlayKind } from "./chrome_overlay.ts";

export interface ModalProps {
  onClose(): void;
}

/**
 * Shows a dialog over the whole window, in place of any other. Resolves once it is shown. If it is there already, it
 * stays as it is, with the keyboard where the user has put it.
 */
export type ShowModal = (dialog: ComponentType<ModalProps>, kind?: OverlayKind) => Promise<void>;

export function createShowModal(skeleton: AppSkeletonStore, overlay: ChromeOverlay): ShowModal {
  let openDialog: ComponentType<ModalProps> | undefined;

  async function close(modal: ComponentType): Promise<void> {
    openDialog = undefined;
    await overlay.release(modal);
    if (skeleton.modal === modal) skeleton.update({ modal: undefined });
  }

  return async (Dialog, kind = "blocking") => {
    if (Dialog === openDialog) return;
    const Modal = () => <Dialog onClose={() => void close(Modal)} />;
    try {
      await overlay.hold(Modal, kind);
    } catch (error) {
      await overlay.release(Modal);
      throw error;
    }
    const replaced = skeleton.modal;
    skeleton.update({ modal: Modal });
    openDialog = Dialog;
    await overlay.release(replaced);
  };
}
