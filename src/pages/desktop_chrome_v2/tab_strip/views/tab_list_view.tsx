/*
 * Lays out the strip: the home tab, the other tabs in the store's order, the button for a new tab
 * and, during a drag, a mark at the drop point. The outer element measures itself for the
 * presenter and listens for what happens on the strip as a whole, while each tab deals with its
 * own clicks. The view observes the store, layout and drag state, and breaks them down into plain
 * props, so that the memoized tabs can skip a redraw.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type ComponentType, type MouseEvent, useCallback } from "react";
import { onResized } from "#ui/base/responsive/on_resized.ts";
import { fontSize } from "#ui/base/tokens/font.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import type { TabStripSize } from "../../skeleton/app_skeleton_store.ts";
import { titleBar } from "../../skeleton/title_bar.stylex.ts";
import type { TabStrip } from "../assemble_tab_strip.ts";
import { TabThumbnailPreview } from "../preview/tab_thumbnail_preview.tsx";
import { HomeTabButton } from "./home_tab_button.tsx";
import { type CreateTabMenuProps, NewTabButton } from "./new_tab_button.tsx";
import { TabItem } from "./tab_item.tsx";

const styles = stylex.create({
  strip: {
    display: "flex",
    flexGrow: 1,
    flexBasis: 0,
    minWidth: 0,
    paddingTop: space.u0_75,
    paddingInline: space.u1,
  },
  // What moves the window gets no events, so the empty part of the strip gives that up while tabs are dragged.
  dropTarget: { WebkitAppRegion: "no-drag" },
  list: { position: "relative", display: "flex", minWidth: 0, WebkitAppRegion: "no-drag" },
  // Inherited, so that one tab more or less redraws none of the others.
  iconScale: (scale: number) => ({ "--tabIconScale": scale }),
  indicator: {
    position: "absolute",
    zIndex: 3,
    top: "calc(50% - 15px)",
    insetInlineStart: -1,
    width: 2,
    height: 24,
    borderRadius: radius.elementRound,
    backgroundColor: { default: titleBar.content, "@media (forced-colors: active)": "CanvasText" },
    pointerEvents: "none",
  },
  // Physical, unlike `insetInlineStart`: a positive offset moves to the right in a right-to-left
  // strip too, so the offset must come with its sign.
  movedBy: (offset: number) => ({ transform: `translateX(${offset}px)` }),
});

/**
 * Looked up by the `size` prop, so the keys have to match `TabStripSize`.
 */
const sizes = stylex.create({
  smaller: { fontSize: fontSize.small },
  bigger: { fontSize: "1.3rem" },
});

interface TabListViewProps {
  strip: TabStrip;
  size: TabStripSize;
  showDiscardedIcon: boolean;
  createTabMenu: ComponentType<CreateTabMenuProps>;
}

/**
 * True for the listening element's own surface, not for the list or a tab in it. React sets
 * `currentTarget` only while the handler runs, so ask before anything asynchronous.
 */
const isOnEmptyPart = (event: MouseEvent) => event.target === event.currentTarget;

/**
 * Searches upwards, as the pointer may be on an icon inside the button.
 */
const isOnDisabledButton = ({ target }: MouseEvent) =>
  target instanceof Element && target.closest("[aria-disabled=true]") !== null;

/**
 * Goes by the DOM, where a portal's nodes lie elsewhere, and not by React's tree. A null target,
 * as when the pointer leaves the window, counts as outside.
 */
const isInStrip = ({ currentTarget }: MouseEvent, target: EventTarget | null) =>
  target instanceof Node && currentTarget.contains(target);

/** React counts the create-tab menu as a part of the strip, and bubbles its events to here. */
function ownEvents<Event extends MouseEvent>(handler: (event: Event) => void) {
  return (event: Event) => isInStrip(event, event.target) && handler(event);
}

export const TabListView = observer(function TabListView({
  strip,
  size,
  showDiscardedIcon,
  createTabMenu,
}: TabListViewProps) {
  const { drag, dragPresenter, presenter, store } = strip;
  const { homeTab, layout } = store;
  // Kept stable, because React detaches and reattaches a ref callback whose identity changes, and
  // measuring would start over with each redraw.
  const measure = useCallback(
    (element: HTMLDivElement) =>
      onResized(element, () => presenter.setBounds(element.getBoundingClientRect())),
    [presenter],
  );

  // Such a click has nothing to act on but could still take the focus from the tab. It has to
  // listen in the capture phase to hear of disabled buttons.
  function returnKeyboardAfterIdleClick(event: MouseEvent) {
    if (isOnEmptyPart(event) || isOnDisabledButton(event)) presenter.refocusFocusedTab();
  }

  // Without a tab it asks for the menu of the strip itself. A right-click on a tab stops at the
  // tab and does not get here.
  function openContextMenu(event: MouseEvent) {
    event.preventDefault();
    presenter.openContextMenu(event);
  }

  // `mouseout` also fires between two children, so the preview is hidden only if the pointer's
  // next element is outside the strip. `left` is worked out for the focused tab alone: the others
  // get undefined, and a shift in the layout does not redraw them on its account. Keys are tab
  // ids, so a moved tab keeps its element.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it is title bar, for the pointer only
    <div
      ref={measure}
      data-testid="tab-strip"
      // A disabled button lets no click bubble.
      onClickCapture={ownEvents(returnKeyboardAfterIdleClick)}
      onDoubleClick={(event) => isOnEmptyPart(event) && presenter.titleBarDoubleClicked()}
      onContextMenu={ownEvents(openContextMenu)}
      onMouseMove={() => presenter.pointerMoved()}
      onMouseOut={(event) => isInStrip(event, event.relatedTarget) || presenter.hidePreview()}
      onDragEnter={ownEvents((event) => dragPresenter.dragEnter(event))}
      onDragLeave={ownEvents((event) => dragPresenter.dragLeave(event))}
      onDragOver={ownEvents((event) => dragPresenter.dragOver(event))}
      onDrop={ownEvents((event) => dragPresenter.drop(event))}
      {...stylex.props(styles.strip, sizes[size], drag.state.type !== "idle" && styles.dropTarget)}
    >
      <TabThumbnailPreview {...strip} />
      <div
        role="tablist"
        aria-multiselectable={presenter.canSelectSeveral || undefined}
        {...stylex.props(styles.list, styles.iconScale(layout.iconScale))}
      >
        {homeTab && <HomeTabButton strip={strip} tab={homeTab} />}
        {store.stripTabs.map((tab, index) => (
          <TabItem
            key={tab.id}
            {...{ strip, tab, showDiscardedIcon }}
            {...drag.placementOf(tab.id)}
            left={tab.isFocused ? layout.leftEdgeOf(layout.offsetOf(index), layout.focusedWidth) : undefined}
            isCompact={layout.isCompact}
            isHoverable={store.isHoverStyleEnabled}
            hidesSeparator={layout.isCrowded || drag.isAfterDropTarget(tab.id)}
          />
        ))}
        {store.showNewTabButton && <NewTabButton strip={strip} menu={createTabMenu} />}
        {drag.dropPoint && <DropIndicator offset={layout.offsetOf(drag.dropPoint.tabIndex)} />}
      </div>
    </div>
  );
});

/**
 * Takes no room, being absolute, and lets the pointer through, so it does not disturb the drag
 * beneath it. With its 2px starting at -1 it is centred on the gap: an offset of 200 covers 199 to
 * 201.
 */
function DropIndicator({ offset }: { offset: number }) {
  return <div data-testid="drop-indicator" {...stylex.props(styles.indicator, styles.movedBy(offset))} />;
}
