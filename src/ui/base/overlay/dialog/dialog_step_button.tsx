import * as stylex from "@stylexjs/stylex";
import { Button } from "#ui/base/button/button.tsx";
import { ChevronLeftIcon, ChevronRightIcon } from "#ui/base/icons/icons.ts";
import { DarkTheme } from "#ui/base/theme/nested_theme.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import { DialogMessages } from "./messages.ts";

const styles = stylex.create({
  // A rail beside the dialog, on which the button stays level with the middle of the window.
  rail: {
    display: { default: "none", "@media (min-width: 600px)": "flex" },
    position: "absolute",
    insetBlock: 0,
    alignItems: "center",
    width: `calc(${unit.u} * 5)`,
  },
  previous: { insetInlineStart: 0 },
  next: { insetInlineEnd: 0 },
  holder: {
    display: "flex",
    position: "sticky",
    insetBlock: `calc(50vh - ${unit.u} * 5)`,
    pointerEvents: "auto",
  },
  button: { width: `calc(${unit.u} * 5)`, height: `calc(${unit.u} * 5)`, color: color.content },
});

const ICONS = { previous: ChevronLeftIcon, next: ChevronRightIcon };

interface DialogStepButtonProps {
  step: keyof typeof ICONS;
  label?: string;
  onClick: () => void;
}

/** Leads to the previous or next of a series of things that a dialog shows one by one. */
export function DialogStepButton({ step, label = DialogMessages[step](), onClick }: DialogStepButtonProps) {
  return (
    <DarkTheme>
      {(theme) => (
        <div {...stylex.props(theme.styles, styles.rail, styles[step])}>
          <div {...stylex.props(styles.holder)}>
            <Button
              variant="subtleLinkButton"
              iconSize="large"
              styles={styles.button}
              icon={ICONS[step]}
              ariaLabel={label}
              onClick={() => onClick()}
            />
          </div>
        </div>
      )}
    </DarkTheme>
  );
}
