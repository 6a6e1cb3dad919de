import type { ComponentType } from "react";
import type { AppSkeletonStore } from "./app_skeleton_store.ts";
import type { ChromeOverlay } from "./chrome_overlay.ts";

export interface ModalProps {
  onClose(): void;
}

/** Shows a dialog over the whole window, in place of any other. Resolves once it is shown. */
export type ShowModal = (dialog: ComponentType<ModalProps>) => Promise<void>;

export function createShowModal(skeleton: AppSkeletonStore, overlay: ChromeOverlay): ShowModal {
  async function close(modal: ComponentType): Promise<void> {
    await overlay.release(modal);
    if (skeleton.modal === modal) skeleton.update({ modal: undefined });
  }

  return async (Dialog) => {
    const Modal = () => <Dialog onClose={() => void close(Modal)} />;
    try {
      await overlay.hold(Modal);
    } catch (error) {
      await overlay.release(Modal);
      throw error;
    }
    const replaced = skeleton.modal;
    skeleton.update({ modal: Modal });
    await overlay.release(replaced);
  };
}
