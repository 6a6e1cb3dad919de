// A chunk of its own, loaded only after a failed start.
import { defineMessages } from "#services/i18n/define_messages.ts";
import { AlertDialog } from "#ui/base/overlay/dialog/alert_dialog.tsx";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import { MissingCapabilityError, MissingCapabilityMethodError } from "../host/capabilities.ts";

const Messages = defineMessages({
  problemsTitle: ["guY7ag", "We’re having some problems"],
  reopen: ["eUGHYg", "We can’t open Pelko right now. Close Pelko and try again."],
  refresh: ["idpShQ", "We can’t open Pelko right now. Refresh this page to try again."],
  updateTitle: ["Wnyw2Q", "It’s time for an update"],
  update: ["VxF86A", "To keep using Pelko, get the latest version of the app."],
});

/**
 * The host's own errors decide the text: a missing capability, or a missing method on one, means
 * the installed app is older than the page needs, so reopening would not help. Anything else that
 * was thrown, even a value that is no `Error`, fails both checks and gets the reopen text.
 */
export function PageInitializationErrorDialog({ error }: { error: unknown }) {
  const isHostTooOld =
    error instanceof MissingCapabilityError || error instanceof MissingCapabilityMethodError;
  return isHostTooOld ? (
    <StartErrorDialog title={Messages.updateTitle()} description={Messages.update()} />
  ) : (
    <StartErrorDialog title={Messages.problemsTitle()} description={Messages.reopen()} />
  );
}

/**
 * Takes no error, as its text is the same for any cause. `loadStartErrorDialog` picks it in a
 * browser, where a refresh is a way to try again.
 */
export function PageInitializationRefreshDialog() {
  return <StartErrorDialog title={Messages.problemsTitle()} description={Messages.refresh()} />;
}

/** It stands in place of the page, so there is nothing to dismiss it to. */
function StartErrorDialog({ title, description }: { title: string; description: string }) {
  // `open` is constant and `buttons` is empty, so nothing in here closes the dialog; the
  // description has to tell the user the way on.
  return (
    <ThemeRoot appearance="classicAdaptive">
      <AlertDialog open title={title} description={description} buttons={[]} />
    </ThemeRoot>
  );
}
