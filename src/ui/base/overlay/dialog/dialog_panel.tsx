/*
 * Puts a dialog element on a backdrop and joins up the ways to leave it or move on from it: keys,
 * back button, background press, close button and step buttons. Closing only calls `onClose`; what
 * is shown follows from `open`, `animated` and `closing`, which the owner sets. Once the dialog
 * element is known, an effect moves focus to it. A context tells the close button when to enter
 * with the panel.
 */
import * as stylex from "@stylexjs/stylex";
import { type Ref, useEffect, useId, useState } from "react";
import { LiveRegion } from "#ui/base/a11y/live_region.tsx";
import { mergeRefs } from "#ui/base/hooks/merge_refs.ts";
import { BackButtonScope } from "#ui/base/interaction/back_button/back_button_scope.tsx";
import { FocusLock } from "#ui/base/interaction/focus/focus_lock.tsx";
import { containsFocus } from "#ui/base/interaction/focus/focusable_elements.ts";
import { WebBox, type WebBoxProps } from "#ui/base/layout/box/box.tsx";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { focusRing } from "#ui/base/styles/focus_ring.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { space, unit } from "#ui/base/tokens/shape.stylex.ts";
import { DialogBackdrop, type DialogBackdropProps } from "./dialog_backdrop.tsx";
import { DialogCloseButton, DialogEntranceContext } from "./dialog_close_button.tsx";
import { DialogStepButton } from "./dialog_step_button.tsx";
import { DialogMessages } from "./messages.ts";
import { type DialogKeyProps, useDialogKeys } from "./use_dialog_keys.ts";

const SMALL_UP = "@media (min-width: 600px)";

/**
 * The panel ignores the pointer so that a press beside the dialog lands on the scroller itself,
 * the one target `DialogBackdrop` counts as background. A control added to the panel needs
 * `pointerEvents: "auto"` to be pressed, as `dialog` and `closeButton` have. In a narrow window
 * `column-reverse` puts the close button, last in the markup, above the dialog.
 */
const styles = stylex.create({
  panel: {
    display: "flex",
    position: "relative",
    flexDirection: { default: "column-reverse", [SMALL_UP]: "row" },
    justifyContent: "center",
    gap: space.u1,
    minWidth: 0,
    minHeight: { default: "100%", [SMALL_UP]: 0 },
    // Unlike centring by the backdrop, this lets a tall panel scroll to its top.
    margin: "auto",
    paddingInline: { default: 0, [SMALL_UP]: `calc(${unit.u} * 6)` },
    opacity: 0,
    transform: { default: "translateY(24px) scale(0.94)", "@media (prefers-reduced-motion: reduce)": "none" },
    // The room beside the dialog is part of the background.
    pointerEvents: "none",
  },
  animated: {
    transitionProperty: "opacity, transform",
    transitionDuration: duration.slow,
    transitionTimingFunction: "cubic-bezier(0, 0, 0.13, 1)",
  },
  open: { opacity: 1, transform: "none" },
  fillHeight: { height: "100%", minHeight: 0 },
  dialog: { minWidth: 0, pointerEvents: "auto" },
  closeButton: {
    position: { default: "static", [SMALL_UP]: "absolute" },
    top: 0,
    insetInlineEnd: 0,
    alignSelf: "flex-end",
    pointerEvents: "auto",
  },
});

export interface DialogPanelProps
  extends DialogBackdropProps,
    DialogKeyProps,
    Pick<
      WebBoxProps,
      "id" | "role" | "testId" | "ariaLabel" | "ariaLabelledBy" | "ariaDescribedBy" | "borderRadius"
    > {
  /** Which of the close button and a press on the background ask to close. */
  closeOn?: "button" | "background" | "buttonOrBackground";
  /** On its way out, and so no longer answering the back button. */
  closing?: boolean;
  autoFocus?: boolean;
  /**
   * Turns off the lock only; the effect that focuses the dialog still runs.
   */
  disableFocusLock?: boolean;
  previousLabel?: string;
  nextLabel?: string;
  fillHeight?: boolean;
  /**
   * Goes to the focus lock around the dialog and its buttons, not to the dialog element.
   */
  panelClassName?: string;
  panelStyles?: StyleList;
  dialogRef?: Ref<HTMLElement>;
}

/** The backdrop of a modal dialog and the panel on it, with their keys and presses. */
export function DialogPanel({
  closeOn = "buttonOrBackground",
  autoFocus = true,
  ...props
}: DialogPanelProps) {
  const { open, animated, onClose, onPrevious, onNext } = props;
  const { ref: backdropRef, element: backdrop } = useDialogKeys(props);
  // State and not a ref, since the effect has to run again once the element exists.
  const [dialog, setDialog] = useState<HTMLElement | null>(null);

  // The elements are known one render after the first, by when this dialog's focus lock has taken over.
  useEffect(() => {
    // Content that has already taken focus, such as a field that focuses itself, keeps it.
    if (!autoFocus || !dialog || containsFocus(dialog)) return;
    // `preventScroll` and the scroll to the top that follows keep a tall dialog showing its
    // beginning.
    dialog.focus({ preventScroll: true });
    backdrop?.scrollTo(0, 0);
  }, [autoFocus, dialog, backdrop]);

  function onBack(event: { stopPropagation(): void }): void {
    // While closing, or with no `onClose`, the event is not stopped and can go on to an outer
    // listener. `closeOn` has no say here: the back button works in all three settings.
    if (props.closing || !onClose) return;
    event.stopPropagation();
    onClose();
  }

  return (
    <BackButtonScope onBack={onBack}>
      <DialogEntranceContext value={animated && open}>
        <DialogBackdrop {...props} ref={backdropRef} onPress={closeOn === "button" ? undefined : onClose}>
          <FocusLock
            autoFocus={false}
            preventScroll="always"
            disabled={props.disableFocusLock}
            className={props.panelClassName}
            styles={[
              styles.panel,
              animated && styles.animated,
              open && styles.open,
              props.fillHeight && styles.fillHeight,
              props.panelStyles,
            ]}
          >
            {onPrevious && (
              <DialogStepButton step="previous" label={props.previousLabel} onClick={onPrevious} />
            )}
            <DialogElement {...props} dialogRef={mergeRefs<HTMLElement>(setDialog, props.dialogRef)} />
            {onNext && <DialogStepButton step="next" label={props.nextLabel} onClick={onNext} />}
            {onClose && closeOn !== "background" && (
              <DialogCloseButton onClick={onClose} styles={styles.closeButton} />
            )}
          </FocusLock>
        </DialogBackdrop>
      </DialogEntranceContext>
    </BackButtonScope>
  );
}

/** Its name begins by telling a screen reader's user that a dialog starts here. */
function DialogElement({ role = "dialog", ariaLabel, ariaLabelledBy, ...props }: DialogPanelProps) {
  // With `ariaLabel` the two texts are joined, as "Start of dialog Settings" for "Settings".
  // Otherwise the name is made of ids, the start text's first, and `trim` drops the space left
  // when there is no `ariaLabelledBy`. The ids are left out beside a label, since
  // `aria-labelledby` would win over `aria-label`.
  const startId = useId();
  // A `tabIndex` of -1 lets the effect focus the dialog by script without making it a Tab stop.
  return (
    <WebBox
      ref={props.dialogRef}
      id={props.id}
      role={role}
      testId={props.testId ?? kitTestId("dialog")}
      tabIndex={-1}
      ariaModal
      ariaLabel={ariaLabel && `${DialogMessages.start()} ${ariaLabel}`}
      ariaLabelledBy={ariaLabel ? undefined : `${startId} ${ariaLabelledBy ?? ""}`.trim()}
      ariaDescribedBy={props.ariaDescribedBy}
      borderRadius={props.borderRadius}
      styles={[styles.dialog, focusRing.keyboardModeOnly, props.fillHeight && styles.fillHeight]}
    >
      <LiveRegion id={startId}>{DialogMessages.start()}</LiveRegion>
      {props.children}
    </WebBox>
  );
}
