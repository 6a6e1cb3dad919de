/*
 * Shows tooltips on several kinds of target, tooltips driven from code, and keyboard shortcuts.
 * The targets need no state here. The controlled examples use two ways to open a tooltip: a
 * presenter object shared by a button and its tooltip, and pointer coordinates held in state. The
 * shortcut example draws key combinations and binds two of them to handlers that write to an event
 * log.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { CopyIcon, InfoIcon } from "#ui/base/icons/icons.ts";
import { withAlt, withCommand, withShift } from "#ui/base/interaction/key_combinations/key_combination.ts";
import { Shortcut } from "#ui/base/interaction/key_combinations/shortcut.tsx";
import { KeyboardShortcutScope } from "#ui/base/interaction/key_combinations/use_keyboard_shortcuts.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import {
  ControlledTooltip,
  PointTooltip,
  TooltipPresenter,
} from "#ui/base/overlay/tooltip/controlled_tooltip.tsx";
import { Toggletip, Tooltip } from "#ui/base/overlay/tooltip/tooltip.tsx";
import { Example, useEventLog } from "../example.tsx";

/**
 * Pins the button 4 pixels above the bottom of the viewport, where a tooltip has no room below it.
 */
const styles = stylex.create({
  atEdge: { position: "fixed", bottom: 4, insetInlineEnd: 120 },
});

/**
 * Shared by the drawn shortcuts and the key map, so what is shown and what is bound can't drift
 * apart.
 */
const SEARCH = withCommand(withShift("k"));

/**
 * The platform is fixed on each Shortcut, so both notations appear whatever machine the page runs
 * on. The scope wraps a button and a text field, so the bindings can be tried with focus in
 * either.
 */
function Shortcuts() {
  const { log, output } = useEventLog();
  return (
    <Example title="Shortcuts">
      <Shortcut combination={SEARCH} platform="other" />
      <Shortcut combination={SEARCH} platform="apple" />
      <Shortcut combination={withAlt("previous")} platform="other" compact />
      <Shortcut combination={[withCommand("1"), withCommand("9")]} platform="apple" size="small" />
      <KeyboardShortcutScope
        map={[
          [SEARCH, () => log("search")],
          ["Escape", () => log("escape")],
        ]}
      >
        <Box flexDirection="row" gap="1u">
          <Button size="small" tooltipLabel="Press Escape">
            In scope
          </Button>
          <input aria-label="Field in scope" />
        </Box>
      </KeyboardShortcutScope>
      {output}
    </Example>
  );
}

function Controlled() {
  // The initializer function makes React keep one presenter for the life of the component.
  // Creating it directly in the body would give each render a new one, and the click handler and
  // the tooltip have to share the same object.
  const [presenter] = useState(() => new TooltipPresenter());
  // Undefined means that the pointer is off the button, which closes the tooltip. The position
  // then falls back to 0, 0 and the label is meaningless. A pointer at 12, 30 gives "12 × 30". The
  // test is on the object, so a coordinate of 0 still counts as open.
  const [point, setPoint] = useState<{ x: number; y: number }>();
  return (
    <Example title="Controlled">
      <ControlledTooltip presenter={presenter} label="Link copied">
        <Button onClick={() => presenter.open()}>Copy link</Button>
      </ControlledTooltip>
      <Button
        onPointerMove={({ clientX: x, clientY: y }) => setPoint({ x, y })}
        onPointerLeave={() => setPoint(undefined)}
      >
        Follow the pointer
      </Button>
      <PointTooltip open={!!point} label={`${point?.x} × ${point?.y}`} x={point?.x ?? 0} y={point?.y ?? 0} />
    </Example>
  );
}

/**
 * Toggletip hands its trigger props to a function, and the button must spread them to become the
 * trigger. Tooltip, by contrast, wraps its content directly, here a bare string.
 */
export default function Tooltips() {
  return (
    <>
      <Example title="Targets">
        <Button icon={CopyIcon} tooltipLabel="Duplicate" tooltipDescription="Adds a copy" />
        <Tooltip label={"Edited today\nby Mira"}>Plain text</Tooltip>
        <Toggletip label="Only you can see this">
          {(trigger) => <Button {...trigger} variant="tertiary" icon={InfoIcon} ariaLabel="Privacy" />}
        </Toggletip>
        <Button tooltipLabel="Saves a PDF" tooltipPlacement="left">
          Export
        </Button>
        <Button styles={styles.atEdge} tooltipLabel="Flipped">
          At the edge
        </Button>
      </Example>
      <Controlled />
      <Shortcuts />
    </>
  );
}
