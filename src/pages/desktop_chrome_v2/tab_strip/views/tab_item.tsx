/*
 * Draws one tab of the strip: a container that holds the tab's button and, where there is room or
 * the tab is focused, a close button. The outer component turns the tab's focus and selection into
 * container props; the inner one hands clicks, keys and drags to the strip's presenters and
 * decides nothing about tabs itself. The two buttons are siblings, since a button may not contain
 * another, and share their context menu and middle-click handlers. Width arrives as one flag for
 * the whole strip, while the label's finer steps are left to container queries.
 */
import * as stylex from "@stylexjs/stylex";
import { type MouseEvent, memo } from "react";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import { pointerInputState } from "#ui/base/a11y/pointer_input_state.ts";
import { BasicButton } from "#ui/base/button/button.tsx";
import { CloseIcon } from "#ui/base/icons/icons.ts";
import { htmlElements } from "#ui/base/styles/html_elements.ts";
import { fontWeight } from "#ui/base/tokens/font.stylex.ts";
import { duration } from "#ui/base/tokens/motion.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import { titleBar } from "../../skeleton/title_bar.stylex.ts";
import type { TabStrip } from "../assemble_tab_strip.ts";
import { TabStripMessages } from "./messages.ts";
import { TabContainer, type TabContainerProps, tabButtonStyles } from "./tab_container.tsx";
import { DiscardedTabIcon, TabFavicon } from "./tab_favicon.tsx";

/**
 * As in `MouseEvent.button`; the bit mask `buttons` would have 4 for it.
 */
const MIDDLE_BUTTON = 1;
/** An ellipsis would take most of such a label's room, so it fades out instead. */
const CRAMPED = "@container (max-width: 44px)";
/** Of the label, no more than a sliver of its first letter would show. */
const TOO_NARROW = "@container (max-width: 18px)";

/**
 * The 28px at the end of `labelled` keep the text clear of the close button, which is positioned
 * absolutely and takes no room. `labelRoom` exists because a container query measures an ancestor,
 * never the element it styles. In a room of 40px the label grows to the full width, so that the
 * fade ends at the room's edge: opaque up to 30px, clear at 40px. Gradients know no logical
 * directions, hence `--labelEnd`, which follows the direction that `dir="auto"` finds in the text.
 */
const styles = stylex.create({
  labelled: {
    justifyContent: "flex-start",
    gap: space.u0_75,
    paddingInlineStart: space.u1_25,
    paddingInlineEnd: 28,
  },
  besideCloseButton: { justifyContent: "flex-start", paddingInlineStart: space.u1 },
  icon: { display: "flex", flexShrink: 0 },
  shrinking: { scale: "var(--tabIconScale)" },
  labelRoom: { display: "flex", flexGrow: 1, containerType: "inline-size" },
  label: {
    display: { default: null, [TOO_NARROW]: "none" },
    "--labelEnd": { default: "right", ":dir(rtl)": "left" },
    flexGrow: { default: 0, [CRAMPED]: 1 },
    overflow: "hidden",
    maskImage: {
      default: null,
      [CRAMPED]: "linear-gradient(to var(--labelEnd), #000 calc(100% - 10px), #0000)",
    },
    fontWeight: fontWeight.medium,
    textAlign: "start",
    textOverflow: { default: "ellipsis", [CRAMPED]: "clip" },
    whiteSpace: "nowrap",
  },
  close: {
    position: "absolute",
    top: "calc(50% - 15px)",
    insetInlineEnd: space.u0_75,
    display: "flex",
    alignItems: "center",
    justifyContent: "center",
    // It takes clicks a little beyond its circle.
    width: 24,
    height: 24,
    padding: space.u0_25,
    backgroundClip: "content-box",
    borderRadius: radius.elementRound,
    backgroundColor: { default: "transparent", ":hover": titleBar.pressed },
    color: "inherit",
    outlineColor: "currentColor",
    outlineOffset: -2,
    cursor: "default",
    transitionProperty: "background-color",
    transitionDuration: duration.fast,
  },
  closeCompact: { insetInlineEnd: space.u0_25 },
});

interface TabButtonProps {
  strip: TabStrip;
  tab: TabInfo;
  /** Too narrow for a label, and for a close button on any tab but the focused one. */
  isCompact: boolean;
  /**
   * Matters for a discarded tab only; the others show their favicon either way.
   */
  showDiscardedIcon: boolean;
}

/**
 * `isActive` is left out because it follows from the tab.
 */
type TabItemProps = TabButtonProps & Omit<TabContainerProps, "children" | "isActive">;

/** Takes plain values and observes nothing, so that a refresh or a drag redraws only the tabs that it changes. */
export const TabItem = memo(function TabItem({
  strip,
  tab,
  isCompact,
  showDiscardedIcon,
  ...container
}: TabItemProps) {
  // These props come after the spread, so they win over the same names in it.
  return (
    <TabContainer
      {...container}
      isActive={tab.isFocused}
      isSelected={tab.isSelected}
      onMouseEnter={() => strip.presenter.tabHovered(tab)}
    >
      <TabButton {...{ strip, tab, isCompact, showDiscardedIcon }} />
    </TabContainer>
  );
});

/**
 * Memoized on its own, so that a change to the container alone, such as its edge or its separator,
 * leaves the buttons as they are. This works as long as `strip` and `tab` keep their identity.
 */
const TabButton = memo(function TabButton({ strip, tab, isCompact, showDiscardedIcon }: TabButtonProps) {
  const { dragPresenter, presenter, store } = strip;
  // For the middle button and the Delete key. A click on the close button takes another way, as
  // the presenter wants its event.
  const close = () => presenter.closeTab(tab.id);
  const pointerHandlers = {
    onContextMenu(event: MouseEvent) {
      event.preventDefault();
      // Otherwise the strip's own handler would run next and ask for a menu without a tab.
      event.stopPropagation();
      presenter.openContextMenu(event, tab);
    },
    onMouseDown(event: MouseEvent) {
      // Closes on the press, because a middle button raises no `click`. A primary press goes on
      // untouched to `onClick`.
      if (event.button !== MIDDLE_BUTTON || !pointerInputState.isMouse) return;
      // Or it would take the keyboard's focus, and start scrolling on Windows.
      event.preventDefault();
      close();
    },
  };

  // A wide tab has icon, label and close button; a compact one has the icon, plus the close button
  // if it is focused. The name is set by `aria-label`, since the visible label may be absent or
  // hidden. `|| undefined` drops an attribute instead of writing "false". Where several tabs can
  // be selected, the focused one counts as selected too.
  return (
    <>
      <htmlElements.button
        role="tab"
        aria-label={tab.label || TabStripMessages.untitledTab()}
        aria-current={tab.isFocused || undefined}
        aria-selected={presenter.canSelectSeveral ? tab.isFocused || tab.isSelected === true : undefined}
        draggable={!store.isRtl}
        {...pointerHandlers}
        onClick={(event) => presenter.tabClicked(tab, event)}
        onMouseEnter={() => presenter.tabLabelHovered(tab)}
        onKeyUp={(event) => event.key === "Delete" && close()}
        onDragStart={(event) => dragPresenter.dragStart(event, tab.id)}
        onDrag={(event) => dragPresenter.drag(event)}
        onDragEnd={() => void dragPresenter.dragEnd()}
        style={[
          tabButtonStyles.button,
          isCompact ? tab.isFocused && styles.besideCloseButton : styles.labelled,
        ]}
      >
        <span {...stylex.props(styles.icon, !tab.isFocused && styles.shrinking)}>
          {showDiscardedIcon && tab.isDiscarded ? (
            <DiscardedTabIcon />
          ) : (
            <TabFavicon url={tab.faviconUrl} store={store} />
          )}
        </span>
        {!isCompact && (
          <span {...stylex.props(styles.labelRoom)}>
            <span dir="auto" {...stylex.props(styles.label)}>
              {tab.label}
            </span>
          </span>
        )}
      </htmlElements.button>
      {(tab.isFocused || !isCompact) && (
        <BasicButton
          rawChildren
          ariaLabel={TabStripMessages.closeTab()}
          {...pointerHandlers}
          onClick={(event) => presenter.closeButtonClicked(tab.id, event)}
          styles={[styles.close, isCompact && styles.closeCompact]}
        >
          <CloseIcon size="tiny" />
        </BasicButton>
      )}
    </>
  );
});
