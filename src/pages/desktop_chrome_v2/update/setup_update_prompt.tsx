import { type AppUpdateService, InstallAndRelaunchRequest } from "#schemas/host_services/app/app_update.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { AppSkeletonStore } from "../skeleton/app_skeleton_store.ts";
import type { ShowModal } from "../skeleton/show_modal.tsx";
import { UpdateStatusHandler } from "./update_status_handler.ts";
import { OptionalUpdateDialog, RequiredUpdateDialog, UpdateAppButton } from "./update_views.tsx";

/** An optional update puts a button into the title bar. A required one interrupts, again at every poll. */
export function setupUpdatePrompt({
  appUpdateClient,
  showModal,
  skeleton,
}: {
  appUpdateClient: Client<typeof AppUpdateService>;
  showModal: ShowModal;
  skeleton: AppSkeletonStore;
}): void {
  const install = () => void appUpdateClient.installAndRelaunch(InstallAndRelaunchRequest.create());
  const openOptionalDialog = () =>
    void showModal((modal) => (
      <OptionalUpdateDialog {...modal} onInstall={install} onSkip={() => handler.skipOptionalUpdate()} />
    ));
  const UpdateButton = () => <UpdateAppButton onClick={openOptionalDialog} />;

  const handler: UpdateStatusHandler = new UpdateStatusHandler({
    appUpdateClient,
    openRequiredDialog: () =>
      void showModal((modal) => <RequiredUpdateDialog {...modal} onInstall={install} />),
    setUpdateButtonShown: (isShown) => skeleton.update({ updateButton: isShown ? UpdateButton : undefined }),
  });
  handler.startUpdatePolling();
}
