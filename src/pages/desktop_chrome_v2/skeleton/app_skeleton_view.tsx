import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { NestedTheme } from "#ui/base/theme/nested_theme.tsx";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import type { AppSkeletonStore, TabStripSize } from "./app_skeleton_store.ts";
import type { ChromeOverlay } from "./chrome_overlay.ts";
import { titleBar } from "./title_bar.stylex.ts";
import { DEFAULT_TAB_GRADIENT, titleBarBackground } from "./title_bar_gradient.ts";

const FORCED_COLORS = "@media (forced-colors: active)";

const styles = stylex.create({
  main: { height: "100%", overflow: "clip" },
  row: {
    display: "flex",
    width: "100%",
    color: titleBar.content,
    userSelect: "none",
  },
  // What moves the window hears no press, so it must not while a press there is to close a menu or a dialog.
  movesWindow: { WebkitAppRegion: "drag" },
  height: (height: number) => ({ height }),
  // However many tabs there are, this much is left to move the window by.
  gap: { flexShrink: 0, width: 52, pointerEvents: "none" },
  updateSlot: {
    display: "flex",
    flexShrink: 0,
    alignItems: "center",
    transitionProperty: "opacity",
    transitionDuration: duration.standard,
  },
  dimmed: { opacity: 0.5 },
});

/** White on the gradient, which is shaded everywhere but on the focused tab. */
const classic = stylex.create({
  gradients: (bar: string, tab: string) => ({ backgroundImage: bar, [titleBar.tabGradient]: tab }),
  colors: {
    // Forced colours drop the gradient, and the window behind it has the application's theme, not the system's.
    backgroundColor: { default: null, [FORCED_COLORS]: "Canvas" },
    [titleBar.hover]: "#FFFFFF1F",
    [titleBar.pressed]: "#FFFFFF38",
    [titleBar.separator]: "#FFFFFF38",
    [titleBar.focusRing]: "#FFFFFF",
  },
  active: {
    [titleBar.content]: "#FFFFFF",
    [titleBar.contentSubtle]: "#FFFFFFEB",
  },
  inactive: {
    [titleBar.content]: "#FFFFFFF2",
    [titleBar.contentSubtle]: "#FFFFFFCC",
  },
});

/** Plain surfaces, for high contrast. */
const modern = stylex.create({
  colors: {
    [titleBar.hover]: color.actionTertiaryHover,
    [titleBar.pressed]: color.actionTertiaryPressed,
    [titleBar.separator]: color.borderUiStrong,
    [titleBar.focusRing]: color.focusRing,
    [titleBar.tabColor]: `light-dark(${color.surface}, #30333D)`,
  },
  active: {
    [titleBar.content]: color.content,
    [titleBar.contentSubtle]: color.contentSubtle,
    backgroundColor: color.surfaceFrame,
  },
  inactive: {
    [titleBar.content]: color.contentSubtle,
    [titleBar.contentSubtle]: color.contentPlaceholder,
    backgroundColor: {
      default: `color-mix(in srgb, ${color.surfaceFrame} 70%, transparent)`,
      [FORCED_COLORS]: "Canvas",
    },
  },
});

interface AppSkeletonViewProps {
  skeleton: AppSkeletonStore;
  overlay: Pick<ChromeOverlay, "isDismissible">;
  tabStripSize: TabStripSize;
  titleBarHeight: number;
  onTitleBarDoubleClick(): void;
}

export const AppSkeletonView = observer(function AppSkeletonView(props: AppSkeletonViewProps) {
  const { isActive, isHighColorContrast, modal: Modal } = props.skeleton;
  // The gradient is dark in either colour scheme, and so is the document's theme. Only what floats above the
  // title bar (dialogs, the menu, the preview) takes the nested theme, which follows the colour scheme.
  return (
    <ThemeRoot appearance={isHighColorContrast ? "adaptive" : "classicAdaptive"} classicLightTheme="dark">
      <NestedTheme classicLightTheme="light">
        {({ mode }) => (
          <>
            <main data-state={isActive ? "active" : "inactive"} {...stylex.props(styles.main)}>
              <TitleBar {...props} isModern={mode === "modern"} />
            </main>
            {Modal && <Modal />}
          </>
        )}
      </NestedTheme>
    </ThemeRoot>
  );
});

const TitleBar = observer(function TitleBar({
  skeleton,
  overlay,
  isModern,
  ...props
}: AppSkeletonViewProps & { isModern: boolean }) {
  const {
    isActive,
    titleBarGradient: gradient,
    windowControlsSpacer: spacer,
    appMenuButton: AppMenuButton,
    tabStrip: TabStrip,
    updateButton: UpdateButton,
  } = skeleton;
  const look = isModern ? modern : classic;
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: a title bar's double click has no keyboard form
    <div
      data-testid="title-bar"
      onDoubleClick={(event) => event.target === event.currentTarget && props.onTitleBarDoubleClick()}
      {...stylex.props(
        styles.row,
        styles.height(props.titleBarHeight),
        !overlay.isDismissible && styles.movesWindow,
        !isModern &&
          classic.gradients(titleBarBackground(isActive, gradient), gradient ?? DEFAULT_TAB_GRADIENT),
        look.colors,
        isActive ? look.active : look.inactive,
      )}
    >
      {spacer?.position === "start" && <spacer.component />}
      {AppMenuButton && <AppMenuButton />}
      {TabStrip && <TabStrip size={props.tabStripSize} />}
      <div {...stylex.props(styles.gap)} />
      <div {...stylex.props(styles.updateSlot, !isActive && styles.dimmed)}>
        {UpdateButton && <UpdateButton />}
      </div>
      {spacer?.position === "end" && <spacer.component />}
    </div>
  );
});
