/*
 * Collects the menu components in their main arrangements: one menu repeated in three variants, a
 * horizontal navigation bar, a keyboard menu with mixed rows, a flow list, and placeholders. In
 * the first group, clicks on the enabled button items go to one event log printed below the
 * panels; the other groups are there to be looked at and moved through. In the keyboard menu, rows
 * that are not actions are wrapped by kind: titles and separators sit in `DividerItem`, while a
 * row holding buttons of its own sits in `FocusTrapItem`. New rows should follow the same split.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { ChevronRightIcon, CopyIcon, LinkIcon, PlusIcon } from "#ui/base/icons/icons.ts";
import { TrashIcon } from "#ui/base/icons/recording_icons.ts";
import { withCommand } from "#ui/base/interaction/key_combinations/key_combination.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import { ClickableItem, LinkItem } from "#ui/base/menu/item_list/action_items.tsx";
import { FocusTrapItem } from "#ui/base/menu/item_list/focus_trap_item.tsx";
import { KeyboardMenu } from "#ui/base/menu/item_list/keyboard_menu.tsx";
import { ListPlaceholder } from "#ui/base/menu/item_list/list_placeholder.tsx";
import { MenuItemList } from "#ui/base/menu/item_list/menu_item_list.tsx";
import { MenuItemRow } from "#ui/base/menu/item_list/row_content.tsx";
import { DividerItem, MenuSection, MenuSeparator, MenuTitle } from "#ui/base/menu/item_list/static_items.tsx";
import { Menu } from "#ui/base/menu/menu.tsx";
import { MenuDivider } from "#ui/base/menu/menu_divider.tsx";
import { MenuItem } from "#ui/base/menu/menu_item.tsx";
import { MenuItemPlaceholder } from "#ui/base/menu/menu_item_placeholder.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * `alignSelf` keeps a panel at its own height when a flex row would stretch it to match its
 * neighbours. `overflow: "clip"` cuts row backgrounds off at the rounded corners without turning
 * the panel into a scroll container. `label` takes the spare width, which pushes the two zoom
 * buttons to the far end of their row.
 */
const styles = stylex.create({
  panel: { alignSelf: "flex-start", width: 240, overflow: "clip" },
  label: { flexGrow: 1 },
});

/**
 * Stands in for the floating surface that a menu would normally open in. The menus here are
 * rendered in place, so the panel supplies the background, shadow, corners and fixed width around
 * them.
 */
function Panel({ children }: { children: ReactNode }) {
  return (
    <Box
      background="surfaceFloating"
      shadow="surfaceRaised"
      borderRadius="containerStandard"
      styles={styles.panel}
    >
      {children}
    </Box>
  );
}

/**
 * The three variants come from one mapped list, so a change to the sample items shows up in all of
 * them. Its `as const` keeps the names as literals; without it `variant` would widen to a string
 * and no longer fit a prop limited to certain names. The placeholder menu is marked `ariaHidden`,
 * as its rows carry no content to read out, and its two rows take different indexes, 0 and 1.
 */
export default function Menus() {
  // One log serves the three variant menus, so an entry such as "poster" names the item pressed
  // but not the variant it was pressed in.
  const { log, output } = useEventLog();
  return (
    <>
      <Example title="Menus">
        {(["regular", "regularRounded", "compactRounded"] as const).map((variant) => (
          <Panel key={variant}>
            <Menu role="menu" ariaLabel={variant} variant={variant} padded>
              <MenuItem
                start={<PlusIcon />}
                label="Poster"
                description="42 × 59.4 cm"
                onClick={() => log("poster")}
              />
              <MenuItem start={<CopyIcon />} lineClamp={1} onClick={() => log("copy")}>
                Make a copy of this design in another folder
              </MenuItem>
              <MenuDivider>More</MenuDivider>
              <MenuItem start={<LinkIcon />} end={<ChevronRightIcon size="small" />} href="#share">
                Share
              </MenuItem>
              <MenuItem start={<TrashIcon />} disabled>
                Delete
              </MenuItem>
            </Menu>
          </Panel>
        ))}
        {output}
      </Example>
      <Example title="Navigation">
        <Menu role="navigation" direction="horizontal" variant="compactRounded">
          <MenuItem href="#home" selected ariaCurrent="page">
            Home
          </MenuItem>
          <MenuItem href="#projects">Projects</MenuItem>
          <MenuDivider />
          <MenuItem href="#help">Help</MenuItem>
        </Menu>
      </Example>
      <Example title="Item lists">
        <Panel>
          <KeyboardMenu ariaLabel="Edit">
            <DividerItem>
              <MenuTitle title="Edit" subtitle="2 pages selected" />
            </DividerItem>
            <ClickableItem icon={CopyIcon} shortcut={withCommand("c")} shortcutSize="small" compactShortcut>
              Copy
            </ClickableItem>
            <ClickableItem icon={TrashIcon} disabled>
              Delete
            </ClickableItem>
            <DividerItem>
              <MenuSeparator />
            </DividerItem>
            <ClickableItem checked>Show rulers</ClickableItem>
            <FocusTrapItem>
              <Box flexDirection="row" alignItems="center" gap="1u" paddingX="2u" paddingY="0.5u">
                <Text styles={styles.label}>Zoom</Text>
                <Button size="xsmall">Fit</Button>
                <Button size="xsmall">Fill</Button>
              </Box>
            </FocusTrapItem>
            <LinkItem href="#help" hasSubmenu>
              Help
            </LinkItem>
          </KeyboardMenu>
        </Panel>
        <Panel>
          <MenuItemList layout="flow" role="group" ariaLabel="Sharing">
            <MenuSection text="Shared with">
              <MenuItemRow icon={LinkIcon}>Anyone with the link</MenuItemRow>
            </MenuSection>
          </MenuItemList>
        </Panel>
      </Example>
      <Example title="Placeholders">
        <Panel>
          <ListPlaceholder />
        </Panel>
        <Panel>
          <Menu variant="regularRounded" padded ariaHidden>
            <MenuItemPlaceholder index={0} withIcon description />
            <MenuItemPlaceholder index={1} withIcon />
          </Menu>
        </Panel>
      </Example>
    </>
  );
}
