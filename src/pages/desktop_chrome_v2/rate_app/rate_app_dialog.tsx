/*
 * Shows the question whether the user will rate the application, with one button to accept and one
 * to decline. It decides nothing itself: each button calls the callback it was given, and closing
 * is left to the modal's own onClose.
 */
import * as stylex from "@stylexjs/stylex";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { ExternalLinkIcon } from "#ui/base/icons/icons.ts";
import { AlertDialog } from "#ui/base/overlay/dialog/alert_dialog.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import type { ModalProps } from "../skeleton/show_modal.tsx";

const RateAppMessages = defineMessages({
  title: "How do you rate Pelko’s app experience?",
  description: "Take a moment to let others know what you think.",
  linkImage: "a hyperlink logo",
  rate: "Rate this app",
  decline: "No thanks",
});

const styles = stylex.create({
  row: { display: "flex", alignItems: "center", gap: space.u1 },
});

export function RateAppDialog({
  onClose,
  onDecline,
  onRate,
}: ModalProps & { onDecline(): void; onRate(): void }) {
  // The icon sits in a labelled image role, so a screen reader announces the link image before the
  // button's text instead of passing over it.
  const rateLabel = (
    <span {...stylex.props(styles.row)}>
      <span role="img" aria-label={RateAppMessages.linkImage()} {...stylex.props(styles.row)}>
        <ExternalLinkIcon size="small" />
      </span>
      {RateAppMessages.rate()}
    </span>
  );
  return (
    <AlertDialog
      title={RateAppMessages.title()}
      description={RateAppMessages.description()}
      buttons={[
        { children: rateLabel, onClick: onRate },
        { children: RateAppMessages.decline(), onClick: onDecline },
      ]}
      onClose={onClose}
    />
  );
}
