export const STRIP_INSET = 8;
export const MAX_TAB_WIDTH = 195;
/** The width of the home tab and of the new-tab button, and the least that the focused tab shrinks to. */
export const SLOT_WIDTH = 48;
/** Tabs of this width or less show only their icon. */
const COMPACT_TAB_WIDTH = MAX_TAB_WIDTH / 3;
/** Below this, the icons need all the room and the lines between them go. */
const CROWDED_TAB_WIDTH = 28;
/** An icon with a little air on each side. In a narrower tab both shrink, so that no two icons ever touch. */
const ICON_SLOT_WIDTH = 22;

export interface StripBounds {
  readonly left: number;
  readonly width: number;
}

interface StripContents {
  bounds: StripBounds;
  isRtl: boolean;
  hasHomeTab: boolean;
  hasNewTabButton: boolean;
  /** These two leave the home tab out. The index is -1 when none of the others is focused. */
  tabCount: number;
  focusedIndex: number;
}

/**
 * Where the strip's flex layout puts each tab, worked out so that nothing has to be measured during a drag.
 * An offset is a distance from the leading edge of the tab list.
 */
export class StripLayout {
  readonly focusedWidth: number;
  readonly unfocusedWidth: number;
  private readonly homeSlotWidth: number;

  constructor(private readonly contents: StripContents) {
    const { bounds, hasHomeTab, hasNewTabButton, tabCount, focusedIndex } = contents;
    this.homeSlotWidth = hasHomeTab ? SLOT_WIDTH : 0;
    const available =
      bounds.width - 2 * STRIP_INSET - this.homeSlotWidth - (hasNewTabButton ? SLOT_WIDTH : 0);
    const share = shareOf(available, tabCount);
    const keepsFocusedWide = focusedIndex >= 0 && share < SLOT_WIDTH;
    this.focusedWidth = keepsFocusedWide ? SLOT_WIDTH : share;
    this.unfocusedWidth = keepsFocusedWide ? shareOf(available - SLOT_WIDTH, tabCount - 1) : share;
  }

  get isCompact(): boolean {
    return this.unfocusedWidth <= COMPACT_TAB_WIDTH;
  }

  get isCrowded(): boolean {
    return this.unfocusedWidth < CROWDED_TAB_WIDTH;
  }

  /** For the icons of the unfocused tabs. */
  get iconScale(): number {
    return Math.min(1, this.unfocusedWidth / ICON_SLOT_WIDTH);
  }

  widthOf(tab: { isFocused: boolean }): number {
    return tab.isFocused ? this.focusedWidth : this.unfocusedWidth;
  }

  /** Where the tab with that index begins. The new-tab button has the index after the last. */
  offsetOf(index: number): number {
    const { focusedIndex } = this.contents;
    const isAfterFocused = focusedIndex >= 0 && focusedIndex < index;
    return (
      this.homeSlotWidth +
      index * this.unfocusedWidth +
      (isAfterFocused ? this.focusedWidth - this.unfocusedWidth : 0)
    );
  }

  /** The window coordinate of the left edge of a box in the tab list. */
  leftEdgeOf(offset: number, width: number): number {
    const { bounds, isRtl } = this.contents;
    return isRtl
      ? bounds.left + bounds.width - STRIP_INSET - offset - width
      : bounds.left + STRIP_INSET + offset;
  }
}

function shareOf(width: number, count: number): number {
  return count > 0 ? Math.min(MAX_TAB_WIDTH, Math.max(0, width) / count) : 0;
}
