/*
 * Renders a bottom sheet: a root over the window, an optional backdrop, and a body with a handle
 * and a scroll area. One controls object holds the elements, the current snap point and the drag,
 * and is shared with the handle, the scroll area and the keyboard handling. Resting heights come
 * from CSS that reads the snap point's share, while closing is a slide by `translate`. The sheet
 * does not hide itself: it calls `onClose` and waits for `hidden`.
 */
import * as stylex from "@stylexjs/stylex";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { PressableButton } from "#ui/base/interaction/pressable/pressable_elements.tsx";
import { HeaderBarDefaults, HeaderCloseButton } from "#ui/base/layout/header_bar.tsx";
import { Spacer } from "#ui/base/layout/spacer.tsx";
import { useAnimationsEnabled } from "#ui/base/provider/kit_settings.ts";
import { kitTestId } from "#ui/base/provider/test_ids.ts";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, shadow } from "#ui/base/tokens/shape.stylex.ts";
import { SHEET_TRANSITION_MS } from "./drag/sheet_motion.ts";
import { SheetHandle } from "./sheet_handle.tsx";
import { SheetScrollArea, type SheetScrollAreaProps } from "./sheet_scroll_area.tsx";
import { useKeyboardAvoidance } from "./use_keyboard_avoidance.ts";
import { type SheetControlsOptions, useSheetControls } from "./use_sheet_controls.ts";

const Messages = defineMessages({
  close: ["5y006Q", "Close"],
});

/**
 * Keeps at least 16px of the page in view above the sheet, or more where the safe area asks for
 * it.
 */
const TOP_GAP = "max(var(--safe-area-inset-top, 0px), 16px)";
const BOTTOM_INSET = "var(--safe-area-inset-bottom, 0px)";
/**
 * With 500px usable in a taller window and a gap of 16px, the sheet may grow to 484px.
 */
const MAX_HEIGHT = `calc(min(100%, var(--sheetUsableHeight, 100%)) - ${TOP_GAP})`;
/**
 * The bottom inset is left out of the share and added whole. For 800px, a gap of 16px, an inset of
 * 34px and a share of 0.5 this gives 750 / 2 + 34 = 409px.
 */
const SNAP_HEIGHT = `calc((100% - ${TOP_GAP} - ${BOTTOM_INSET}) * var(--sheetShare) + ${BOTTOM_INSET})`;

/**
 * The root spans the window and so lets presses through, while the backdrop and the body take them
 * back. An "auto" body is held to its snap height except during a drag, when it must be free to
 * stretch and reveal more content.
 */
const styles = stylex.create({
  root: {
    position: "fixed",
    top: 0,
    insetInline: 0,
    height: "100lvh",
    translate: "0 calc(var(--sheetViewportTop, 0px) - var(--sheetKeyboardInset, 0px))",
    pointerEvents: "none",
  },
  // Set on the root and inherited by the body: a height of 50 arrives as 0.5.
  share: (share: number) => ({ "--sheetShare": share }),
  backdrop: {
    position: "absolute",
    inset: 0,
    backgroundColor: color.backdrop,
    pointerEvents: "auto",
    touchAction: "none",
  },
  backdropButton: { position: "absolute", inset: 0, cursor: "default" },
  body: {
    position: "absolute",
    bottom: 0,
    insetInline: 0,
    display: "flex",
    flexDirection: "column",
    borderStartStartRadius: radius.containerSoft,
    borderStartEndRadius: radius.containerSoft,
    backgroundColor: color.surfaceFloating,
    boxShadow: shadow.surfaceFloating,
    pointerEvents: "auto",
    // Fills whatever shows below, such as the strip under a browser's floating toolbar.
    "::after": {
      content: '""',
      position: "absolute",
      top: "100%",
      insetInline: 0,
      height: "100lvh",
      backgroundColor: "inherit",
    },
  },
  fixed: { height: SNAP_HEIGHT, maxHeight: MAX_HEIGHT },
  auto: { maxHeight: { default: `min(${SNAP_HEIGHT}, ${MAX_HEIGHT})`, ":is([data-dragging])": MAX_HEIGHT } },
  // Covers `translate` but not `transform`, which a drag writes. The sheet thus follows the finger
  // without lag, and the two movements can add up when it closes mid-drag.
  transition: (duration: string) => ({
    transitionProperty: "opacity, translate",
    transitionDuration: duration,
    transitionTimingFunction: "ease-in-out",
  }),
  faded: { opacity: 0 },
  lowered: { translate: "0 100%" },
});

export interface SheetProps extends SheetControlsOptions, Omit<SheetScrollAreaProps, "controls"> {
  /** Dims the page, a press on which then asks to close. */
  backdrop?: boolean;
  /** "auto" shows the handle if there is another height to drag to. */
  handle?: "auto" | "none";
  /**
   * Handed to the hook that adapts the sheet's elements to an on-screen keyboard.
   */
  ignoreKeyboard?: boolean;
}

/** A panel at the bottom of the window, which rests at one of several heights. `hidden` slides it out of sight. */
export function Sheet({
  backdrop,
  handle = "auto",
  hidden,
  header,
  ...props
}: SheetProps & { hidden?: boolean }) {
  // Without it there is neither a button on the backdrop nor one in the header.
  const { onClose } = props;
  const controls = useSheetControls(props);
  const { elements, spec } = controls;
  useKeyboardAvoidance(elements, props.ignoreKeyboard);
  // False when animations are off, which StyleX skips, so changes then apply at once. The root
  // takes it just for heights below 100.
  const transition = useAnimationsEnabled() && styles.transition(`${SHEET_TRANSITION_MS}ms`);

  return (
    <div
      ref={elements.root}
      {...stylex.props(styles.root, styles.share(spec.height / 100), spec.height < 100 && transition)}
    >
      {backdrop && (
        <div {...stylex.props(styles.backdrop, transition, hidden && styles.faded)}>
          {onClose && <BackdropButton onClick={() => onClose({ sheet: { action: "backdrop" } })} />}
        </div>
      )}
      <div
        ref={elements.body}
        data-testid={kitTestId("sheet")}
        {...stylex.props(
          styles.body,
          forcedColors.edge,
          styles[spec.type],
          transition,
          hidden && styles.lowered,
        )}
      >
        {handle === "auto" && controls.canResize ? (
          <SheetHandle drag={controls.drag} compact={controls.compact} />
        ) : (
          <Spacer size="1u" />
        )}
        <SheetScrollArea
          {...props}
          controls={controls}
          header={
            header && (
              <HeaderBarDefaults
                alignment="center"
                end={onClose && <HeaderCloseButton onClick={() => onClose()} />}
              >
                {header}
              </HeaderBarDefaults>
            )
          }
        />
      </div>
    </div>
  );
}

/**
 * Lies over the whole backdrop. The `tabIndex` of -1 keeps it out of the Tab order, though it
 * still has a label.
 */
function BackdropButton({ onClick }: { onClick: () => void }) {
  return (
    <PressableButton
      ariaLabel={Messages.close()}
      tabIndex={-1}
      onClick={onClick}
      styles={styles.backdropButton}
    />
  );
}
