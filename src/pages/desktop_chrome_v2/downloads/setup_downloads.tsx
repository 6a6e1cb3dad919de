import type { ComponentType } from "react";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { GuestDownloadService } from "#schemas/host_services/files/download.ts";
import type { ModalProps, ShowModal } from "../skeleton/show_modal.tsx";
import { DownloadsStore } from "./downloads_store.ts";

/** The list outlives the panel. Nothing feeds it: the host has no call that would carry its downloads. */
export function setupDownloads({ showModal }: { showModal: ShowModal }): Server<typeof GuestDownloadService> {
  const store = new DownloadsStore();
  let Panel: ComponentType<ModalProps> | undefined;

  async function showPanel(): Promise<void> {
    const { DownloadsPanel } = await import("./downloads_panel.tsx");
    Panel ??= (modal) => <DownloadsPanel {...modal} store={store} />;
    await showModal(Panel, "dismissible");
  }
  return { showDownloads: () => void showPanel() };
}
