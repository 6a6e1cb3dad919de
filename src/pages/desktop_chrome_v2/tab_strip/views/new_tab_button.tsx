/*
 * Draws the button behind the last tab, and the popover that holds the menu for creating one.
 * Whether the menu is open is kept in the store: a click asks the presenter to open it, and the
 * popover and the menu both close it through the presenter too. The caller supplies the menu
 * component. While offline, the button is dimmed and disabled.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import type { ComponentType } from "react";
import { BasicButton } from "#ui/base/button/button.tsx";
import { PlusIcon } from "#ui/base/icons/icons.ts";
import { Popover } from "#ui/base/overlay/popover/popover.tsx";
import type { TabStrip } from "../assemble_tab_strip.ts";
import { SLOT_WIDTH } from "../strip_layout.ts";
import { TabStripMessages } from "./messages.ts";
import { TabContainer, tabButtonStyles } from "./tab_container.tsx";

const styles = stylex.create({
  disabled: { opacity: 0.45 },
});

export interface CreateTabMenuProps {
  /** Whose menu it is, where the host says so. */
  user: { brandId: string; userId: string } | undefined;
  /**
   * The menu calls this to close itself, as it has no hold on the store's flag.
   */
  onClose(): void;
}

export const NewTabButton = observer(function NewTabButton({
  strip: { drag, presenter, store },
  menu: Menu,
}: {
  strip: TabStrip;
  menu: ComponentType<CreateTabMenuProps>;
}) {
  // The button sits at the index one past the last strip tab: with three tabs, at 0 to 2, it asks
  // for the offset of 3. The home tab is not in that count.
  const { isCreateTabMenuOpen, isOnline, layout } = store;
  const close = () => presenter.closeCreateTabMenu();
  return (
    <TabContainer
      isFixed
      isActive={isCreateTabMenuOpen}
      isHoverable={isOnline}
      hidesSeparator={layout.isCrowded || drag.isAfterDropTarget()}
      left={layout.leftEdgeOf(layout.offsetOf(store.stripTabs.length), SLOT_WIDTH)}
    >
      <Popover
        open={isCreateTabMenuOpen}
        placement="bottom-start"
        role="dialog"
        ariaLabel={TabStripMessages.newTab()}
        onRequestClose={close}
        trigger={(trigger) => (
          <BasicButton
            rawChildren
            {...trigger}
            role="tab"
            ariaLabel={TabStripMessages.newTab()}
            disabled={!isOnline}
            onClick={(event) => presenter.newTabClicked(event)}
            onMouseEnter={() => presenter.hidePreview()}
            styles={[tabButtonStyles.button, tabButtonStyles.iconOnly, !isOnline && styles.disabled]}
          >
            <PlusIcon />
          </BasicButton>
        )}
      >
        <Menu user={store.createTabMenuUser} onClose={close} />
      </Popover>
    </TabContainer>
  );
});
