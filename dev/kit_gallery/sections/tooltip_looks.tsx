/*
 * Shows four tooltips that a constant open prop holds open, so that their looks can be compared
 * without hovering. The buttons are named after the sides; the one called Bottom passes no
 * placement and so depends on the popup's default.
 */
import * as stylex from "@stylexjs/stylex";
import { Button } from "#ui/base/button/button.tsx";
import { withCommand, withShift } from "#ui/base/interaction/key_combinations/key_combination.ts";
import { TooltipPopup } from "#ui/base/overlay/tooltip/tooltip_popup.tsx";
import { Example } from "../example.tsx";

/**
 * The height, gap and side padding leave room around the buttons for popups on all four sides.
 */
const styles = stylex.create({
  stage: { display: "flex", alignItems: "center", gap: 64, height: 220, paddingInline: 80 },
});

/**
 * The label with a line break is written in braces, because a plain JSX attribute string would
 * keep the backslash and the n as two characters.
 */
export default function TooltipLooks() {
  return (
    <Example title="Open tooltips">
      <div {...stylex.props(styles.stage)}>
        <TooltipPopup open label="Back" placement="left">
          <Button>Left</Button>
        </TooltipPopup>
        <TooltipPopup open label="New tab" shortcut={withCommand("t")} placement="top">
          <Button>Top</Button>
        </TooltipPopup>
        <TooltipPopup
          open
          label="Redo"
          description="Brings back the last change"
          shortcut={[withCommand("y"), withCommand(withShift("z"))]}
        >
          <Button>Bottom</Button>
        </TooltipPopup>
        <TooltipPopup open label={"Edited today\nby Mira"} placement="right" align="start">
          <Button>Right</Button>
        </TooltipPopup>
      </div>
    </Example>
  );
}
