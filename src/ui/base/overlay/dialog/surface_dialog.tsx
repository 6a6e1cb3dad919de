/*
 * Draws dialog content on a raised surface that clips to its rounded corners, with an optional
 * close button beside it. The surface works alone, or inside `ModalDialog`, which then receives
 * the remaining dialog props.
 */
import * as stylex from "@stylexjs/stylex";
import { WebBox, type WebBoxProps } from "#ui/base/layout/box/box.tsx";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { DialogCloseButton } from "./dialog_close_button.tsx";
import { ModalDialog, type ModalDialogProps } from "./modal_dialog.tsx";

/**
 * The button stands past the inline end of the surface, so it changes sides in right-to-left text.
 * It has to stay outside the clipped box, which would cut it off.
 */
const styles = stylex.create({
  content: { overflow: "clip" },
  closeButton: { position: "absolute", top: 0, insetInlineStart: `calc(100% + ${space.u1})` },
});

const DEFAULT_RADIUS = { default: "containerSoft", smallUp: "containerSofter" } as const;

export interface DialogSurfaceProps
  extends Pick<WebBoxProps, "borderRadius" | "shadow" | "children" | "ref"> {
  /** Shows a close button beside the surface. */
  onClose?: () => void;
  fillHeight?: boolean;
  contentClassName?: string;
  contentStyles?: StyleList;
}

export function DialogSurface({
  borderRadius = DEFAULT_RADIUS,
  shadow = "surfaceFloating",
  onClose,
  ...props
}: DialogSurfaceProps) {
  // Both boxes take this height, so the surface fills its wrapper as the wrapper grows.
  const height = props.fillHeight ? "full" : undefined;
  return (
    <WebBox ref={props.ref} position="relative" height={height}>
      <WebBox
        background="surfaceRaised"
        shadow={shadow}
        borderRadius={borderRadius}
        height={height}
        className={props.contentClassName}
        styles={[styles.content, forcedColors.edge, props.contentStyles]}
      >
        {props.children}
      </WebBox>
      {onClose && <DialogCloseButton onClick={onClose} styles={styles.closeButton} />}
    </WebBox>
  );
}

/** The standard dialog: a modal with its children on a raised surface. */
export function SurfaceDialog({ borderRadius = DEFAULT_RADIUS, children, ...props }: ModalDialogProps) {
  // `onClose` goes only to `ModalDialog`, so the surface draws no button of its own here. Both get
  // the same radius.
  return (
    <ModalDialog {...props} borderRadius={borderRadius}>
      <DialogSurface
        borderRadius={borderRadius}
        shadow={props.inOwnWindow ? "surfaceRaised" : "surfaceFloating"}
        fillHeight={props.fillHeight}
      >
        {children}
      </DialogSurface>
    </ModalDialog>
  );
}
