import { useOpenCloseAnimation } from "#ui/base/hooks/use_open_close_animation.ts";
import { useKitFlags } from "#ui/base/provider/kit_flags.tsx";
import { useKitSettings } from "#ui/base/provider/kit_settings.ts";
import { isTouchDevice } from "#ui/base/responsive/device_capabilities/device.ts";
import { DialogPanel, type DialogPanelProps } from "./dialog_panel.tsx";
import { ModalLayer, type ModalLayerProps } from "./modal_layer.tsx";

const TRANSITION_MS = 280;

/** Where a blur would cost too much, a dim stands in for it. */
const BACKDROPS = {
  blurred: {
    regular: { blurLevel: "moderate", dimLevel: "none" },
    intense: { blurLevel: "intense", dimLevel: "moderate" },
  },
  plain: {
    regular: { blurLevel: "none", dimLevel: "moderate" },
    intense: { blurLevel: "none", dimLevel: "intense" },
  },
} as const;
const NO_BACKDROP = { blurLevel: "none", dimLevel: "none" } as const;

export interface ModalDialogProps
  extends Omit<DialogPanelProps, "animated" | "closing" | "dimLevel" | "blurLevel" | "disableFocusLock">,
    Pick<ModalLayerProps, "container"> {
  /** The closing transition has ended. */
  onClosed?: () => void;
  intenseBackdrop?: boolean;
  /** Alone in a small see-through window, whose edge would cut off a backdrop and a wide shadow. */
  inOwnWindow?: boolean;
}

/** A modal without a surface of its own. It only asks to be closed: `open` is up to its owner. */
export function ModalDialog({
  open,
  onClosed,
  intenseBackdrop,
  inOwnWindow,
  container,
  ...props
}: ModalDialogProps) {
  const { reduceBackdropEffects, disableFocusTraps } = useKitSettings();
  const { disableBackdropBlur, disableDialogTransition } = useKitFlags();
  const transition = useOpenCloseAnimation({
    open,
    durationMs: TRANSITION_MS,
    disableAnimation: disableDialogTransition,
    onClosed,
  });
  if (!transition.mounted) return null;

  const backdrops =
    disableBackdropBlur || reduceBackdropEffects || isTouchDevice() ? BACKDROPS.plain : BACKDROPS.blurred;
  const backdrop = intenseBackdrop ? backdrops.intense : backdrops.regular;
  return (
    <ModalLayer open={open} container={container} positioning={props.positioning}>
      <DialogPanel
        {...props}
        {...(inOwnWindow ? NO_BACKDROP : backdrop)}
        open={transition.opening || transition.open}
        animated={transition.animated}
        closing={transition.closing}
        disableFocusLock={disableFocusTraps}
      />
    </ModalLayer>
  );
}
