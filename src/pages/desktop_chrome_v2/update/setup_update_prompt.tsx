/*
 * Asks the host once a minute about updates and turns the answer into a title bar button or a
 * modal. The button lives in the skeleton store; a click on it opens a dialog that either installs
 * or skips. One flag in the closure ties skipping to the polls that follow.
 */
import { startInterval } from "#base/async/timers.ts";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { AppUpdateService, UpdateInfo } from "#schemas/host_services/app/app_update.ts";
import type { Client } from "#services/host_rpc/client.ts";
import type { AppSkeletonStore } from "../skeleton/app_skeleton_store.ts";
import type { ModalProps, ShowModal } from "../skeleton/show_modal.tsx";
import { OptionalUpdateDialog, RequiredUpdateDialog, UpdateAppButton } from "./update_views.tsx";

const POLL_INTERVAL_MS = 60_000;

/** An optional update puts a button into the title bar. A required one interrupts, and is back at the next poll. */
export function setupUpdatePrompt({
  appUpdateClient,
  showModal,
  skeleton,
}: {
  appUpdateClient: Client<typeof AppUpdateService>;
  showModal: ShowModal;
  skeleton: AppSkeletonStore;
}): void {
  let optionalUpdateOffered = true;
  const install = () => void appUpdateClient.installAndRelaunch({});
  // Made once per setup, so that repeated polls store the same component. A new function each time
  // would make React remount the button.
  const UpdateButton = () => (
    <UpdateAppButton
      onClick={() =>
        void showModal((modal) => (
          <OptionalUpdateDialog {...modal} onInstall={install} onSkip={skipOptionalUpdate} />
        ))
      }
    />
  );

  const RequiredUpdate = (modal: ModalProps) => <RequiredUpdateDialog {...modal} onInstall={install} />;

  /** Holds for the life of this window. */
  function skipOptionalUpdate(): void {
    // Removing the button is not enough: the next poll that says OPTIONAL would put it back.
    optionalUpdateOffered = false;
    skeleton.update({ updateButton: undefined });
  }

  function handleUpdateInfo(info: UpdateInfo): void {
    switch (info.updateInfo) {
      case "OPTIONAL":
        if (optionalUpdateOffered) skeleton.update({ updateButton: UpdateButton });
        break;
      case "REQUIRED":
        void showModal(RequiredUpdate);
        break;
      // A button that is already shown stays in these cases.
      case "NOT_FOUND":
      case "DOWNLOADING":
      case "SILENT":
        break;
      default:
        throw new UnhandledCaseError(info);
    }
  }

  /** The first poll waits a full interval too. */
  function startUpdatePolling(): void {
    const poll = async () => handleUpdateInfo(await appUpdateClient.getUpdateInfo());
    startInterval(() => void poll(), POLL_INTERVAL_MS);
  }
  startUpdatePolling();
}
