/*
 * Shows buttons, link buttons, icon buttons and bare pressables across their variants, sizes and
 * states. One helper draws the same row of states for whichever variant it is given, and the page
 * maps it over ten variants. The examples that react to clicks keep their own state and event log,
 * so using one does not disturb another.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import type { ButtonVariant } from "#ui/base/button/button_layout.ts";
import { IconButton } from "#ui/base/button/icon_button.tsx";
import { LinkButton } from "#ui/base/button/link_button.tsx";
import { CalendarIcon, ChevronDownIcon, CopyIcon, MoreIcon, PlusIcon } from "#ui/base/icons/icons.ts";
import { Pressable } from "#ui/base/interaction/pressable/pressable.tsx";
import { PressableAnchor, PressableButton } from "#ui/base/interaction/pressable/pressable_elements.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * The narrow width forces a long label to run out of room, and the dark fill gives the three
 * neutral variants a backdrop unlike the page.
 */
const styles = stylex.create({
  narrow: { width: 140 },
  picture: { backgroundColor: "#22305F" },
});

/**
 * Draws eight buttons that differ in state while the variant stays fixed, so rows for two variants
 * can be compared position by position. The last button has no text, so its ariaLabel is what
 * names it.
 */
function States({ variant }: { variant: ButtonVariant }) {
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="1.5u">
      <Button variant={variant}>Share</Button>
      <Button variant={variant} icon={PlusIcon}>
        Create
      </Button>
      <Button variant={variant} selected>
        Selected
      </Button>
      <Button variant={variant} expandable active icon={ChevronDownIcon} iconPosition="end" iconSize="small">
        Open
      </Button>
      <Button variant={variant} loading>
        Saving
      </Button>
      <Button variant={variant} loading loadingIndicator="spinner">
        Saving
      </Button>
      <Button variant={variant} disabled>
        Disabled
      </Button>
      <Button variant={variant} icon={MoreIcon} ariaLabel="More" />
    </Box>
  );
}

/**
 * One flag drives both the Upload button and the Report link, so they enter and leave the loading
 * state together. No real work runs here: the flag stays true until Finish is clicked. The Help
 * link does not receive the flag.
 */
function Loading() {
  const { log, output } = useEventLog();
  const [loading, setLoading] = useState(false);
  // Each call logs before setting the flag, so a click that still reached this handler during
  // loading would show as a second "upload" entry.
  function upload() {
    log("upload");
    setLoading(true);
  }
  return (
    <Example title="Loading">
      <Button variant="primary" loading={loading} onClick={upload}>
        Upload
      </Button>
      <Button onClick={() => setLoading(false)}>Finish</Button>
      <LinkButton href="#report" loading={loading}>
        Report
      </LinkButton>
      <LinkButton href="https://www.pelko.example" target="_blank" variant="linkButton">
        Help
      </LinkButton>
      {output}
    </Example>
  );
}

/**
 * Each click swaps an 8-character label for a 32-character one and back inside a box 140 pixels
 * wide, so the same mounted button is seen both fitting its text and running short of room.
 */
function Truncation() {
  const [isLong, setIsLong] = useState(false);
  return (
    <Example title="Truncation">
      <Box styles={styles.narrow}>
        <Button onClick={() => setIsLong(!isLong)}>
          {isLong ? "Download every page as a picture" : "Download"}
        </Button>
      </Box>
    </Example>
  );
}

/**
 * The disabled button still carries a click handler, so a "disabled" entry in the log would reveal
 * a click getting through. Two buttons share the same fill, one with a tone beneath it and one
 * without, to show how the two props combine. The last pressable is given its role and tabIndex by
 * hand, the latter placing it in the tab order.
 */
function Pressables() {
  const { log, output } = useEventLog();
  // Without "as const" these values would widen to string and no longer fit props typed as unions
  // of literals. The object is spread first in each use, so a prop written after it would win.
  const card = { padding: "1.5u", borderRadius: "elementStandard" } as const;
  return (
    <Example title="Pressables">
      <PressableButton {...card} tone="tertiary" border="ui" disabled onClick={() => log("disabled")}>
        Disabled
      </PressableButton>
      <PressableButton {...card} tone="secondary" border="control" selected>
        Selected
      </PressableButton>
      <PressableButton {...card} tone="primary" backgroundColor="#136b3c" color="#ffffff">
        Own colour over a tone
      </PressableButton>
      <PressableButton {...card} backgroundColor="#136b3c" color="#ffffff" elevation="raised">
        Own colour alone
      </PressableButton>
      <PressableAnchor {...card} href="#card" tone="secondary" elevation="raised">
        Anchor
      </PressableAnchor>
      <Pressable role="button" tabIndex={0} onClick={() => log("link")}>
        Link as button
      </Pressable>
      {output}
    </Example>
  );
}

/**
 * The order here is the order on the page. The names also matter to the icon sizing below, which
 * tests whether a size ends in "large".
 */
const SIZES = ["tiny", "xsmall", "small", "medium", "large", "xlarge"] as const;

/**
 * The neutral variants are mapped separately because they need the dark box around them. In the
 * sizes row, "large" and "xlarge" both pass the endsWith test and leave iconSize undefined, so the
 * button's own default applies, while "medium" and the smaller ones ask for a small icon. In the
 * circles row only "tiny" asks for one.
 */
export default function Buttons() {
  return (
    <>
      <Example title="Variants" stacked>
        {(
          [
            "primary",
            "secondary",
            "tertiary",
            "contrast",
            "critical",
            "linkButton",
            "subtleLinkButton",
          ] as const
        ).map((variant) => (
          <States key={variant} variant={variant} />
        ))}
        <Box gap="1.5u" padding="2u" borderRadius="containerStandard" styles={styles.picture}>
          {(["primaryNeutral", "secondaryNeutral", "tertiaryNeutral"] as const).map((variant) => (
            <States key={variant} variant={variant} />
          ))}
        </Box>
      </Example>
      <Example title="Sizes">
        {SIZES.map((size) => (
          <Button
            key={size}
            size={size}
            icon={PlusIcon}
            iconSize={size.endsWith("large") ? undefined : "small"}
          >
            {size}
          </Button>
        ))}
        <Button icon={CopyIcon} iconSize="small" ariaLabel="Small icon" />
        <Button icon={CopyIcon} iconSize="large" ariaLabel="Large icon" />
        <Button icon={CalendarIcon} iconPosition="top" variant="tertiary">
          Plan
        </Button>
        <Button raised>Raised</Button>
      </Example>
      <Example title="Circles">
        {SIZES.map((size) => (
          <IconButton
            key={size}
            size={size}
            stretch
            variant="primary"
            icon={PlusIcon}
            iconSize={size === "tiny" ? "small" : undefined}
            ariaLabel={size}
          />
        ))}
        <IconButton icon={CalendarIcon}>Schedule</IconButton>
        <IconButton icon={CopyIcon}>Copy the link to this design</IconButton>
      </Example>
      <Loading />
      <Truncation />
      <Pressables />
    </>
  );
}
