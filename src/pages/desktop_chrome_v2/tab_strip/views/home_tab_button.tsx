/*
 * Draws the home tab as an icon in a slot of fixed width at the leading edge of the strip. Its
 * position comes from the store's layout, its highlight from the tab's focus. Clicks go to the
 * presenter, which focuses the tab, or does nothing if the modifiers ask for a selection, since
 * the home tab cannot join one. Entering it hides any preview.
 */
import house from "lucide-static/icons/house.svg";
import { observer } from "mobx-react-lite";
import type { TabInfo } from "#schemas/host_services/tabs/tab_info.ts";
import { BasicButton } from "#ui/base/button/button.tsx";
import { createIcon } from "#ui/base/icons/create_icon.tsx";
import type { TabStrip } from "../assemble_tab_strip.ts";
import { SLOT_WIDTH } from "../strip_layout.ts";
import { TabStripMessages } from "./messages.ts";
import { TabContainer, tabButtonStyles } from "./tab_container.tsx";

const HouseIcon = createIcon({ medium: house });

export const HomeTabButton = observer(function HomeTabButton({
  strip: { presenter, store },
  tab,
}: {
  strip: TabStrip;
  tab: TabInfo;
}) {
  return (
    <TabContainer isFixed isHoverable isActive={tab.isFocused} left={store.layout.leftEdgeOf(0, SLOT_WIDTH)}>
      <BasicButton
        rawChildren
        role="tab"
        ariaLabel={TabStripMessages.homeTab()}
        ariaCurrent={tab.isFocused || undefined}
        ariaSelected={tab.isFocused}
        onClick={(event) => presenter.tabClicked(tab, event)}
        onMouseEnter={() => presenter.hidePreview()}
        styles={[tabButtonStyles.button, tabButtonStyles.iconOnly]}
      >
        <HouseIcon />
      </BasicButton>
    </TabContainer>
  );
});
