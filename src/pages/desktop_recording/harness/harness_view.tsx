/*
 * Shows either a launcher or the studio's frames, depending on whether the state says that the
 * studio is open. The launcher calls the server to open the studio and set the time limit, and
 * lists uploaded recordings. The frames take their visibility and size from the state, which the
 * server changes in answer to calls. Components are wrapped in observer, so they render again when
 * the state they read changes.
 */
import * as stylex from "@stylexjs/stylex";
import { observer } from "mobx-react-lite";
import { type SyntheticEvent, useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { FormField } from "#ui/base/form/form_field/form_field.tsx";
import { NumberInput } from "#ui/base/form/number_input/number_input.tsx";
import { ExternalLinkIcon } from "#ui/base/icons/icons.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { createHarnessFrameUrls } from "./frame_urls.ts";
import { HarnessRecordingsList } from "./harness_recordings_list.tsx";
import type { HarnessRecordingControlsServiceServer } from "./harness_server.ts";
import type { HarnessState } from "./harness_state.ts";

const styles = stylex.create({
  desktop: { position: "relative", height: "100%", overflow: "auto", backgroundColor: color.feedbackHint },
  launcher: { maxWidth: 400 },
  // A frame is see-through only if its colour scheme is that of its page.
  frame: { position: "absolute", borderStyle: "none", colorScheme: "dark" },
  talkingHead: { left: space.u2, bottom: space.u2, width: 260, height: 190 },
  // A function, because the size is known only at run time. In a desktop 800 pixels high the
  // frame's top is at 486; in one under 314 it stays at 0 rather than leaving the top edge.
  missionControl: (height: number, width: number) => ({
    // Above the room that its menus open into.
    top: "max(0px, 100% - 314px)",
    insetInline: 0,
    marginInline: "auto",
    height,
    width,
  }),
  overlay: { inset: 0, width: "100%", height: "100%" },
});

interface HarnessViewProps {
  server: HarnessRecordingControlsServiceServer;
  state: HarnessState;
}

export const HarnessView = observer(function HarnessView({ server, state }: HarnessViewProps) {
  return (
    <main {...stylex.props(styles.desktop)}>
      {state.isStudioOpen ? <StudioFrames state={state} /> : <Launcher server={server} state={state} />}
    </main>
  );
});

const Launcher = observer(function Launcher({ server, state }: HarnessViewProps) {
  // Read once here, so that an empty list leaves out the whole recordings box, title included.
  const recordings = state.uploadedRecordings;
  return (
    <Box padding="2u" gap="2u" styles={styles.launcher}>
      <Button variant="contrast" icon={ExternalLinkIcon} onClick={() => server.openStudio()}>
        New Screen Recording...
      </Button>
      <Box background="surfaceRaised" borderRadius="containerStandard" padding="2u" shadow="surfaceRaised">
        <FormField
          label="Max recording time (seconds)"
          control={({ id }) => (
            <NumberInput
              id={id}
              name="maxRecordingTimeInSeconds"
              defaultValue={state.maxRecordingTimeInSeconds}
              min={1}
              step={1}
              maxLength={1500}
              showStepButtons
              decrementLabel="Decrement max recording time"
              incrementLabel="Increment max recording time"
              onChange={(seconds) => {
                // An undefined value or one below 1 leaves the last limit in force. Fractions are
                // rounded after that test, so 12.6 becomes 13 while 0.6 is ignored.
                if (seconds !== undefined && seconds >= 1) server.setMaxRecordingTime(Math.round(seconds));
              }}
            />
          )}
        />
      </Box>
      {recordings.length > 0 && <HarnessRecordingsList recordings={recordings} />}
    </Box>
  );
});

/**
 * Closing the studio unmounts this component, so the readiness flags start at false again the next
 * time it opens.
 */
const StudioFrames = observer(function StudioFrames({ state }: { state: HarnessState }) {
  // Computed anew at each render, but the same address and limit give the same strings, so showing
  // or resizing a frame does not reload it. The limit's input is in the launcher, which is not on
  // screen at the same time.
  const urls = createHarnessFrameUrls(new URL(location.href), state.maxRecordingTimeInSeconds);
  const { height, width } = state.missionControlSize;
  // Mission control comes last, since what it says before the other two listen is lost.
  const [isTalkingHeadReady, setIsTalkingHeadReady] = useState(false);
  const [isOverlayReady, setIsOverlayReady] = useState(false);
  // The talking head and the overlay are rendered even while hidden, because their load events are
  // what let mission control appear. Mounting them only when visible would leave it waiting for
  // frames that mission control itself asks to show.
  return (
    <>
      <iframe
        title="Talking Head"
        src={urls.talkingHeadUrl}
        onLoad={whenRendered(() => setIsTalkingHeadReady(true))}
        hidden={!state.isTalkingHeadVisible}
        {...stylex.props(styles.frame, styles.talkingHead)}
      />
      {isTalkingHeadReady && isOverlayReady && (
        <iframe
          title="Mission Control"
          src={urls.missionControlUrl}
          {...stylex.props(styles.frame, styles.missionControl(height, width))}
        />
      )}
      <iframe
        title="Overlay"
        src={urls.overlayUrl}
        onLoad={whenRendered(() => setIsOverlayReady(true))}
        hidden={!state.isOverlayVisible}
        {...stylex.props(styles.frame, styles.overlay)}
      />
    </>
  );
});

/** A page renders some time after its frame has loaded. */
function whenRendered(callback: () => void) {
  return ({ currentTarget }: SyntheticEvent<HTMLIFrameElement>) => {
    const root = currentTarget.contentDocument?.getElementById("root");
    // A root that already has content counts as rendered. So does a document that can't be reached
    // or has no root, since there is nothing to watch and waiting would hold mission control back
    // for good.
    if (!root || root.hasChildNodes()) return callback();
    // Disconnecting first makes the callback run once for each load, however often the root
    // changes afterwards.
    const changes = new MutationObserver(() => {
      changes.disconnect();
      callback();
    });
    // Direct children of the root are enough: the first one to be added shows that rendering has
    // begun.
    changes.observe(root, { childList: true });
  };
}
