/*
 * Pins a floating note to a button that sits in a 160 pixel high scroller with 600 pixels of
 * content, so the button can move while the note is open. The button's handle and the open flag
 * both live in this component's state and go down to the layer, which asks to be closed through a
 * callback that logs the target of each request.
 */
import * as stylex from "@stylexjs/stylex";
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import type { ElementHandle } from "#ui/base/hooks/handles.ts";
import { Box } from "#ui/base/layout/box/box.tsx";
import { FloatingLayer } from "#ui/base/overlay/pin/floating_layer.tsx";
import { Example, useEventLog } from "../example.tsx";

const styles = stylex.create({
  scroller: { width: 320, height: 160, overflowY: "auto" },
  long: { height: 600, paddingTop: 60 },
});

export default function Anchoring() {
  const { log, output } = useEventLog();
  // The setter doubles as the button's ref, so attaching the handle triggers a render and the
  // layer receives it. A ref object would change without one. The value is null until the button
  // mounts.
  const [button, setButton] = useState<ElementHandle | null>(null);
  const [open, setOpen] = useState(false);
  return (
    <Example title="At a handle, in a scrolling box">
      <Box testId="scroller" border="ui" borderRadius="containerStandard" styles={styles.scroller}>
        <Box flex="none" alignItems="center" styles={styles.long}>
          <Button ref={setButton} onClick={() => setOpen(true)}>
            Pin a note
          </Button>
        </Box>
      </Box>
      <FloatingLayer
        open={open}
        reference={button}
        offset={{ main: 4, cross: 0 }}
        onRequestClose={({ target }) => {
          log(target);
          // Requests with another target are logged but leave the note open.
          if (target === "other") setOpen(false);
        }}
      >
        <Box
          role="note"
          background="surfaceFloating"
          shadow="surfaceFloating"
          borderRadius="elementStandard"
          padding="1u"
        >
          It follows the button
        </Box>
      </FloatingLayer>
      {output}
    </Example>
  );
}
