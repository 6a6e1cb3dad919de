import type { Server } from "#schemas/host_services/declaration.ts";
import type { GuestDownloadService } from "#schemas/host_services/files/download.ts";
import type { ShowModal } from "../skeleton/show_modal.tsx";
import { DownloadsPresenter, DownloadsStore } from "./downloads_store.ts";

/** The list outlives the panel. Nothing feeds it: the host has no call that would carry its downloads. */
export function setupDownloads({ showModal }: { showModal: ShowModal }): Server<typeof GuestDownloadService> {
  const store = new DownloadsStore();
  const presenter = new DownloadsPresenter(store);

  async function showPanel(): Promise<void> {
    const { DownloadsPanel } = await import("./downloads_panel.tsx");
    await showModal((modal) => <DownloadsPanel {...modal} store={store} presenter={presenter} />);
  }
  return { showDownloads: () => void showPanel() };
}
