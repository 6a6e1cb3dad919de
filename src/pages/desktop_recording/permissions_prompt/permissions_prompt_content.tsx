/*
 * Draws the permissions prompt: a band to drag the window by, an explanation, and one row each for
 * the camera, the microphone and the screen. The bootstrap says what is already allowed, and a
 * press on a button goes to the presenter. No state is kept here, so a permission granted later
 * shows only when the content is rendered with a new bootstrap.
 */
import * as stylex from "@stylexjs/stylex";
import { useId } from "react";
import type { PermissionsPromptBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button } from "#ui/base/button/button.tsx";
import { CheckIcon } from "#ui/base/icons/icons.ts";
import { Divider } from "#ui/base/layout/divider.tsx";
import { Rows } from "#ui/base/layout/rows.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import type { PermissionsPromptPresenter } from "./permissions_prompt_presenter.ts";

const PromptMessages = defineMessages({
  title: "Allow Access",
  explanation:
    "Pelko Recordings requires desktop camera, microphone, and screen recording permissions to reach its fullest potential.",
  camera: "Camera access",
  microphone: "Microphone access",
  screen: "Screen recording",
  allow: "Allow",
  allowed: "Allowed",
});

/**
 * Matches while the system imposes its own colors on the page, as with a contrast theme.
 */
const FORCED_COLORS = "@media (forced-colors: active)";

/**
 * `list` sets up the two columns, `row` spans both, and `permission` takes them over through
 * `subgrid`. Were each row a grid with columns of its own, it would size its button by its own
 * text, and the buttons would no longer line up.
 */
const styles = stylex.create({
  page: { display: "flex", flexDirection: "column", height: "100%", backgroundColor: color.surface },
  // The window has no frame, so it is moved by this band.
  titleBar: (height: number) => ({ flexShrink: 0, height, WebkitAppRegion: "drag" }),
  // The system draws the window's buttons over it in white, whatever the contrast theme.
  underWindowButtons: {
    forcedColorAdjust: "none",
    backgroundColor: { default: null, [FORCED_COLORS]: "black" },
  },
  content: { overflowY: "auto", padding: space.u3, paddingTop: { default: 0, [FORCED_COLORS]: space.u2 } },
  // The buttons share a column, and so a width, however long their texts are.
  list: { display: "grid", gridTemplateColumns: "1fr auto", rowGap: space.u1_5, columnGap: space.u2 },
  row: { display: "grid", gridColumn: "1 / -1" },
  permission: { gridTemplateColumns: "subgrid", alignItems: "center", minHeight: 56 },
  button: { minWidth: 120 },
});

export function PermissionsPromptContent({
  bootstrap,
  presenter,
}: {
  /**
   * Its `titleBarHeight` is known only at run time, which is why the `titleBar` style is a
   * function.
   */
  bootstrap: PermissionsPromptBootstrap;
  presenter: PermissionsPromptPresenter;
}) {
  // The presenter's callbacks are passed on without a wrapper. That works because they are arrow
  // functions held in fields; as plain methods they would lose their `this`.
  return (
    <div {...stylex.props(styles.page)}>
      <div {...stylex.props(styles.titleBar(bootstrap.titleBarHeight), styles.underWindowButtons)} />
      <div {...stylex.props(styles.content)}>
        <Rows spacing="3u">
          <Title size="large" tagName="h1">
            {PromptMessages.title()}
          </Title>
          <Text tone="subtlest">{PromptMessages.explanation()}</Text>
          <div {...stylex.props(styles.list)}>
            <PermissionRow
              label={PromptMessages.camera()}
              isAllowed={bootstrap.isCameraAllowed}
              onRequest={presenter.requestCamera}
            />
            <RowDivider />
            <PermissionRow
              label={PromptMessages.microphone()}
              isAllowed={bootstrap.isMicrophoneAllowed}
              onRequest={presenter.requestMicrophone}
            />
            <RowDivider />
            <PermissionRow
              label={PromptMessages.screen()}
              isAllowed={bootstrap.isScreenRecordingAllowed}
              onRequest={presenter.requestScreen}
            />
          </div>
        </Rows>
      </div>
    </div>
  );
}

/**
 * Needs `row` to span both columns, or the line would end where the buttons begin.
 */
function RowDivider() {
  return (
    <div {...stylex.props(styles.row)}>
      <Divider />
    </div>
  );
}

function PermissionRow({
  isAllowed,
  label,
  onRequest,
}: {
  isAllowed: boolean;
  label: string;
  onRequest(): void;
}) {
  // The two ids together name the button, as in `Allow Camera access`. The rows can all show the
  // same button text, so the label is needed to tell them apart.
  const buttonId = useId();
  const labelId = useId();
  // A row that is allowed gets no `onClick` besides being disabled, so it cannot send the user to
  // the settings again.
  const action = isAllowed
    ? { children: PromptMessages.allowed(), disabled: true, icon: CheckIcon, pressed: true }
    : { children: PromptMessages.allow(), onClick: onRequest };
  return (
    <div {...stylex.props(styles.row, styles.permission)}>
      <Text id={labelId} weight="bold">
        {label}
      </Text>
      {/* Its own text stays part of its name, so that it can be pressed by saying what it shows. */}
      <Button
        {...action}
        id={buttonId}
        ariaLabelledBy={`${buttonId} ${labelId}`}
        iconSize="small"
        variant="secondary"
        stretch
        styles={styles.button}
      />
    </div>
  );
}
