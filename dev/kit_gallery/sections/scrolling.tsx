/*
 * Shows one vertical and one horizontal scroll view in frames of the same width, filled with the
 * same page buttons. The vertical one reports to the event log as it scrolls: its offset when the
 * content overflows, "fits" when it doesn't.
 */
import * as stylex from "@stylexjs/stylex";
import { Button } from "#ui/base/button/button.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { ShadowScrollView } from "#ui/base/scroll/scroll_view/shadow_scroll_view.tsx";
import { Example, useEventLog } from "../example.tsx";

const styles = stylex.create({
  frame: { width: 240, overflow: "clip" },
  tall: { height: 150 },
});

/**
 * Spreading `keys()` yields 0 to `count - 1`, whereas mapping over the empty array itself would
 * skip its holes. `flex="none"` stops the buttons shrinking to fit, so eight of them overflow.
 */
const pages = (count: number) =>
  [...Array(count).keys()].map((index) => (
    <Box key={index} flex="none">
      <Button>{`Page ${index + 1}`}</Button>
    </Box>
  ));

export default function Scrolling() {
  const { log, output } = useEventLog();
  const frame = { background: "surfaceRaised", border: "ui", borderRadius: "containerStandard" } as const;
  return (
    <Example title="Scroll views">
      <Box {...frame} styles={[styles.frame, styles.tall]}>
        <ShadowScrollView onScroll={(report) => log(report.hasOverflow ? `at ${report.top}` : "fits")}>
          <Box padding="1u" gap="1u">
            {pages(8)}
          </Box>
        </ShadowScrollView>
      </Box>
      <Box {...frame} styles={styles.frame}>
        <ShadowScrollView orientation="horizontal" shadowType="shadow">
          <Box flexDirection="row" padding="1u" gap="1u">
            {pages(8)}
          </Box>
        </ShadowScrollView>
      </Box>
      {output}
    </Example>
  );
}
