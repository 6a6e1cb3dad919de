/*
 * Keeps room in the title bar for the window controls, at the start on macOS and at the end on
 * Windows. It puts the spacer into the skeleton store or takes it out, once at creation and again
 * whenever `setVisible` is called.
 */
import * as stylex from "@stylexjs/stylex";
import { TitleBarVariant } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import type { AppSkeletonStore, WindowControlsSpacer } from "./app_skeleton_store.ts";

const POSITIONS = { [TitleBarVariant.MAC_OS]: "start", [TitleBarVariant.WINDOWS]: "end" } as const;

const styles = stylex.create({
  spacer: (width: number) => ({ flexShrink: 0, width, pointerEvents: "none" }),
});

export function createWindowControlsSpacer({
  initialShowWindowControls = false,
  skeleton,
  titleBarVariant,
  windowControlsWidth = 0,
}: {
  initialShowWindowControls: boolean | undefined;
  skeleton: AppSkeletonStore;
  titleBarVariant: TitleBarVariant;
  windowControlsWidth: number | undefined;
}) {
  // Made once, so that showing it again gives the store the same component and not a new type for
  // React to mount.
  const spacer: WindowControlsSpacer = {
    component: () => <div {...stylex.props(styles.spacer(windowControlsWidth))} />,
    position: POSITIONS[titleBarVariant],
  };
  const setVisible = (isVisible: boolean) =>
    skeleton.update({ windowControlsSpacer: isVisible ? spacer : undefined });
  setVisible(initialShowWindowControls);
  return { setVisible };
}
