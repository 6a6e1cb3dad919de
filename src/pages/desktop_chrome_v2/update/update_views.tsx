/*
 * The title bar button and the two dialogs that offer an update. They hold no state: what the user
 * chooses goes out through callbacks, and closing is left to `AlertDialog` by way of `onClose`.
 */
import * as stylex from "@stylexjs/stylex";
import { Button } from "#ui/base/button/button.tsx";
import { AlertDialog } from "#ui/base/overlay/dialog/alert_dialog.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import type { ModalProps } from "../skeleton/show_modal.tsx";
import { titleBar } from "../skeleton/title_bar.stylex.ts";
import { UpdateMessages } from "./messages.ts";

/**
 * Without `no-drag` a press on the button would move the window, as on the rest of the title bar.
 */
const styles = stylex.create({
  box: { display: "flex", minWidth: 102, marginInline: space.u1, WebkitAppRegion: "no-drag" },
  // The edge sets it off from the blue end of the title bar's gradient.
  button: { boxShadow: `0 0 0 1px ${titleBar.separator}`, outlineColor: titleBar.focusRing },
});

export function UpdateAppButton({ onClick }: { onClick(): void }) {
  return (
    <div {...stylex.props(styles.box)}>
      <Button
        variant="primary"
        size="tiny"
        stretch
        ariaLabel={UpdateMessages.updateApp()}
        onClick={onClick}
        styles={styles.button}
      >
        <Text tagName="span" size="small" weight="bold" alignment="center" tone="inherit">
          {UpdateMessages.updateApp()}
        </Text>
      </Button>
    </div>
  );
}

/**
 * Skipping and closing are separate: `onSkip` runs for its button, so a dialog that is merely
 * closed has declined nothing.
 */
export function OptionalUpdateDialog({
  onClose,
  onInstall,
  onSkip,
}: ModalProps & { onInstall(): void; onSkip(): void }) {
  return (
    <AlertDialog
      title={UpdateMessages.title()}
      description={UpdateMessages.optionalDescription()}
      buttons={[
        { children: UpdateMessages.install(), onClick: onInstall },
        { children: UpdateMessages.skip(), onClick: onSkip },
      ]}
      onClose={onClose}
    />
  );
}

/**
 * Offers no way to skip, but it still takes `onClose`, so it can go away without an installation.
 */
export function RequiredUpdateDialog({ onClose, onInstall }: ModalProps & { onInstall(): void }) {
  return (
    <AlertDialog
      title={UpdateMessages.title()}
      description={UpdateMessages.requiredDescription()}
      buttons={[{ children: UpdateMessages.install(), onClick: onInstall }]}
      onClose={onClose}
    />
  );
}
