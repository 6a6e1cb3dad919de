/*
 * Keeps one dialog mounted for each notification and opens the one whose kind is in the store. A
 * click goes to the presenter as an answer, and the presenter is told again once a dialog has
 * closed.
 */
import { observer } from "mobx-react-lite";
import { AlertDialog } from "#ui/base/overlay/dialog/alert_dialog.tsx";
import type { NotificationLayerPresenter, NotificationLayerStore } from "./notification_layer_presenter.ts";
import type { OverlayNotification } from "./notifications.ts";

interface NotificationLayerProps {
  notifications: readonly OverlayNotification[];
  presenter: NotificationLayerPresenter;
  store: NotificationLayerStore;
}

/** Each kind has a dialog of its own, which keeps its words while it fades. None closes without an answer. */
export const NotificationLayer = observer(function NotificationLayer({
  notifications,
  presenter,
  store,
}: NotificationLayerProps) {
  // The kind serves as key, so it has to be unique in the list. If the store's kind matches none,
  // all dialogs are closed.
  return notifications.map(({ kind, title, description, buttons }) => (
    <AlertDialog
      key={kind}
      role="dialog"
      open={store.kind === kind}
      inOwnWindow={store.inCorner}
      title={title}
      description={description}
      buttons={buttons.map(({ label, action, variant }) => ({
        children: label,
        variant,
        onClick: () => presenter.answer(action),
      }))}
      onClosed={() => void presenter.afterClose()}
    />
  ));
});
