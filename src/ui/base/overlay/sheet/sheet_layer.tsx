import { useOpenCloseAnimation } from "#ui/base/hooks/use_open_close_animation.ts";
import type { BackButtonHandler } from "#ui/base/interaction/back_button/back_button_node.ts";
import { BackButtonScope } from "#ui/base/interaction/back_button/back_button_scope.tsx";
import { Layer, type LayerProps } from "../layer/layer.tsx";
import { SHEET_TRANSITION_MS } from "./drag/sheet_motion.ts";
import { Sheet, type SheetProps } from "./sheet.tsx";

export interface SheetLayerProps extends SheetProps, Pick<LayerProps, "open" | "level" | "inertBelow"> {
  onOpened?: () => void;
  /** The closing transition has ended. */
  onClosed?: () => void;
  /** Takes the platform's back button, which otherwise asks to close. */
  onBackButton?: BackButtonHandler;
}

/** Slides a sheet in and out above the page. It is modal unless told otherwise. */
export function SheetLayer({
  open,
  onOpened,
  onClosed,
  onBackButton,
  level,
  backdrop = true,
  inertBelow = backdrop,
  ...sheet
}: SheetLayerProps) {
  const transition = useOpenCloseAnimation({ open, durationMs: SHEET_TRANSITION_MS, onOpened, onClosed });

  const onBack: BackButtonHandler = (event) => {
    if (!open || !(onBackButton || sheet.onClose)) return;
    event.stopPropagation();
    if (onBackButton) onBackButton(event);
    else sheet.onClose?.({ sheet: { action: "backButton" } });
  };

  return (
    <Layer open={transition.mounted} level={level} inertBelow={inertBelow}>
      <BackButtonScope onBack={onBack}>
        <Sheet {...sheet} backdrop={backdrop} hidden={!transition.opening && !transition.open} />
      </BackButtonScope>
    </Layer>
  );
}
