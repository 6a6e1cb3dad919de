/*
 * Shows a title, an optional description and checkbox, and a row of buttons inside a
 * `SurfaceDialog`. Button presses and dismissal both go through `close`, which runs the handler
 * for that way out, then `onClose`, then marks the dialog as answered. The checkbox state is kept
 * here and handed to a pressed action button's `onClick`. The dialog may be left to itself, or its
 * owner may hold `open`.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useId, useState } from "react";
import { Button, type ButtonProps } from "#ui/base/button/button.tsx";
import { LinkButton, type LinkButtonProps } from "#ui/base/button/link_button.tsx";
import { Checkbox } from "#ui/base/form/checkbox/checkbox.tsx";
import { Box, WebBox } from "#ui/base/layout/box/box.tsx";
import { Rows } from "#ui/base/layout/rows.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import type { ModalDialogProps } from "./modal_dialog.tsx";
import { SurfaceDialog } from "./surface_dialog.tsx";

const SMALL_UP = "@media (min-width: 600px)";

const styles = stylex.create({
  body: { minWidth: { default: 0, [SMALL_UP]: 400 }, maxWidth: { default: "none", [SMALL_UP]: 544 } },
  button: { maxWidth: "100%" },
});

/**
 * `href` is typed as undefined so that a test of `href` tells this kind from the link kind in the
 * union.
 */
type ActionButton = Omit<ButtonProps, "onClick"> & {
  href?: undefined;
  onClick?: (result: { checkboxChecked: boolean }) => void;
};

export type AlertDialogButton = ActionButton | (LinkButtonProps & { href: string });

export interface AlertDialogProps
  extends Pick<ModalDialogProps, "onClosed" | "role" | "container" | "testId" | "inOwnWindow"> {
  title: ReactNode;
  description?: ReactNode;
  /** The first is the primary one, and stands at the end of the row. Each of them closes the dialog. */
  buttons: readonly AlertDialogButton[];
  /**
   * Without it no checkbox is shown, and the action buttons report `checkboxChecked` as `false`.
   */
  checkboxLabel?: ReactNode;
  onCheckboxChange?: (checked: boolean) => void;
  /** Without it the dialog starts open, and closes by itself for good. */
  open?: boolean;
  /** Lets Escape, the background, a close button and the back button close it. */
  dismissible?: boolean;
  /** Called before `onClose` when it is closed in one of those ways. */
  onDismiss?: () => void;
  /**
   * Called for buttons and dismissal alike. An owner that passes `open` has to lower it in
   * response, since the inner state is then ignored.
   */
  onClose?: () => void;
}

/** A dialog that asks a question or makes an announcement. */
export function AlertDialog({ title, description, buttons, checkboxLabel, ...props }: AlertDialogProps) {
  const titleId = useId();
  const descriptionId = useId();
  const [isAnswered, setIsAnswered] = useState(false);
  const [isChecked, setIsChecked] = useState(false);
  const { open = !isAnswered } = props;

  // `answer` runs first, so a handler that throws keeps both `onClose` and the state change from
  // happening.
  function close(answer?: () => void): void {
    // The buttons can still be pressed while the dialog fades, as by a double click.
    if (!open) return;
    answer?.();
    props.onClose?.();
    setIsAnswered(true);
  }

  function renderButton(button: AlertDialogButton, isFirst: boolean) {
    // Spread after the button's own props in both branches, so these values win. Of three buttons
    // with no variant, the first gets `primary` and the other two `secondary`.
    const look = { stretch: true, variant: button.variant ?? (isFirst ? "primary" : "secondary") };
    if (button.href !== undefined) return <LinkButton {...button} {...look} onClick={() => close()} />;
    // Tests the label too, so a tick made before the label was taken away is not reported.
    const result = { checkboxChecked: Boolean(checkboxLabel) && isChecked };
    return <Button {...button} {...look} onClick={() => close(() => button.onClick?.(result))} />;
  }

  return (
    <SurfaceDialog
      open={open}
      onClose={props.dismissible ? () => close(props.onDismiss) : undefined}
      onClosed={props.onClosed}
      role={props.role}
      container={props.container}
      inOwnWindow={props.inOwnWindow}
      testId={props.testId}
      ariaLabelledBy={titleId}
      ariaDescribedBy={description ? descriptionId : undefined}
    >
      <Box padding={{ default: "3u", smallUp: "4u" }} gap="3u" styles={styles.body}>
        <Rows align="start" spacing="2u">
          <Title id={titleId} tagName="h1">
            {title}
          </Title>
          <Description id={descriptionId}>{description}</Description>
          {checkboxLabel && (
            <Checkbox
              label={checkboxLabel}
              checked={isChecked}
              onChange={(_, checked) => {
                setIsChecked(checked);
                props.onCheckboxChange?.(checked);
              }}
            />
          )}
        </Rows>
        {buttons.length > 0 && (
          <Box flexDirection={{ default: "column", smallUp: "row-reverse" }} flexWrap="wrap" gap="2u">
            {buttons.map((button, index) => (
              <Box key={index} styles={styles.button}>
                {renderButton(button, index === 0)}
              </Box>
            ))}
          </Box>
        )}
      </Box>
    </SurfaceDialog>
  );
}

/**
 * Both forms carry `id`, because the dialog's `ariaDescribedBy` points to it. Plain strings get
 * text styling, while other content is only given a box.
 */
function Description({ id, children }: { id: string; children: ReactNode }) {
  if (typeof children === "string")
    return (
      <Text id={id} tone="subtle" textWrap="pretty">
        {children}
      </Text>
    );
  return (
    children && (
      <WebBox id={id} width="full">
        {children}
      </WebBox>
    )
  );
}
