/*
 * Shows a sheet with two heights, a dialog that adapts to the screen, a more button with a menu,
 * and header bars. The sheet and the dialog follow the same cycle: a button sets the open state to
 * true, and the overlay's onClose callback sets it back to false. The sheet is also driven through
 * a ref, by which its footer button snaps it to full height, and it writes height changes and
 * closings to an event log.
 */
import * as stylex from "@stylexjs/stylex";
import { useRef, useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { StatefulMoreButton } from "#ui/base/card/decoration/more_button.tsx";
import { ChevronLeftIcon } from "#ui/base/icons/icons.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import { HeaderBar, HeaderCloseButton } from "#ui/base/layout/header_bar.tsx";
import { ThumbnailImage } from "#ui/base/media/thumbnail/thumbnail_image.tsx";
import { Menu } from "#ui/base/menu/menu.tsx";
import { MenuItem } from "#ui/base/menu/menu_item.tsx";
import { claimEvent } from "#ui/base/overlay/sheet/drag/claimed_events.ts";
import { ResponsiveDialog } from "#ui/base/overlay/sheet/responsive_dialog.tsx";
import { SheetContainer } from "#ui/base/overlay/sheet/sheet_container.tsx";
import type { SheetRefHandle } from "#ui/base/overlay/sheet/sheet_scroll_area.tsx";
import { ScrollArea } from "#ui/base/scroll/scroll_area/scroll_area.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { artwork } from "../artwork.ts";
import { Example, useEventLog } from "../example.tsx";

/**
 * The strip lays nine thumbnails of 96 in a row with gaps of 8, which asks for 9 × 96 + 8 × 8 =
 * 928, so it overflows and scrolls sideways wherever the sheet is narrower than that.
 */
const styles = stylex.create({
  bar: { width: 400 },
  strip: { display: "flex", gap: 8 },
});

/**
 * Gives 0, 40, 80 and so on up to 320. The values are distinct, so they also serve as React keys.
 * The large thumbnails add 200 and therefore ask for artwork from 200 to 520.
 */
const HUES = Array.from({ length: 9 }, (_, index) => index * 40);

/**
 * The thumbnail strip claims wheel events in the capture phase, which comes before any bubbling
 * wheel handler inside or around it. It passes on the native event, not React's wrapper.
 */
function Templates() {
  const { log, output } = useEventLog();
  const [open, setOpen] = useState(false);
  // Null while no sheet handle is attached, so the footer button calls snapTo with optional
  // chaining.
  const sheet = useRef<SheetRefHandle>(null);
  return (
    <Example title="Two heights">
      <SheetContainer
        ref={sheet}
        open={open}
        role="dialog"
        ariaLabel="Templates"
        height={["half", "full"]}
        animateSnapping
        onHeightChange={(height) => log(String(height))}
        onClose={(reason) => {
          // A close without a reason is logged as "close button", and so is a reason without an
          // action. The optional chaining guards the reason alone: one that is given must have a
          // sheet.
          log(`close ${reason?.sheet.action ?? "button"}`);
          // The sheet's open prop comes from this state, so without this line it would still be
          // told to be open after asking to close.
          setOpen(false);
        }}
        trigger={(trigger) => (
          <Button {...trigger} onClick={() => setOpen(true)}>
            Browse templates
          </Button>
        )}
        header={<HeaderBar title="Templates" description="For presentations" />}
        headerDivider="when-scrolled"
        footerDivider="has-overflow"
        footer={
          <Box padding="2u">
            <Button variant="primary" stretch onClick={() => sheet.current?.snapTo("full")}>
              See all
            </Button>
          </Box>
        }
      >
        <Box paddingX="2u" gap="1.5u">
          <ScrollArea direction="horizontal" scrollbar="hidden" ariaLabel="Recent">
            <div
              {...stylex.props(styles.strip)}
              onWheelCapture={({ nativeEvent }) => claimEvent(nativeEvent)}
            >
              {HUES.map((hue) => (
                <ThumbnailImage key={hue} src={artwork(hue)} width={96} height={64} />
              ))}
            </div>
          </ScrollArea>
          {HUES.map((hue) => (
            <ThumbnailImage key={hue} src={artwork(hue + 200)} alt={`Template ${hue}`} aspectRatio={2.5} />
          ))}
        </Box>
      </SheetContainer>
      {output}
    </Example>
  );
}

/**
 * Both menu items do nothing but call togglePopover. They can be clicked only while the popover is
 * open, so choosing either one closes it.
 */
function Responsive() {
  const [open, setOpen] = useState(false);
  return (
    <Example title="Sheets on small screens">
      <Button onClick={() => setOpen(true)}>Downloads</Button>
      <ResponsiveDialog open={open} onClose={() => setOpen(false)} ariaLabel="Downloads">
        <Box padding="4u">
          <Text>Nothing has been downloaded yet.</Text>
        </Box>
      </ResponsiveDialog>
      <StatefulMoreButton
        popoverContent={({ togglePopover }) => (
          <Menu role="menu" ariaLabel="Actions">
            <MenuItem label="Rename" onClick={togglePopover} />
            <MenuItem label="Make a copy" onClick={togglePopover} />
          </Menu>
        )}
      />
    </Example>
  );
}

export default function Sheets() {
  // Has no click handler, as it is there to fill the start slot of the centred header bar.
  const back = <Button variant="tertiary" icon={ChevronLeftIcon} ariaLabel="Back" />;
  return (
    <>
      <Templates />
      <Responsive />
      <Example title="Header bars">
        <Box background="surfaceSunken" borderRadius="containerStandard" styles={styles.bar}>
          <HeaderBar title="Export" description="12 pages" end={<HeaderCloseButton />} />
        </Box>
        <Box background="surfaceSunken" borderRadius="containerStandard" styles={styles.bar}>
          <HeaderBar alignment="center" title="Brand colours" start={back} />
        </Box>
      </Example>
    </>
  );
}
