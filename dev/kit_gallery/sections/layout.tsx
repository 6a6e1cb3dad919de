/*
 * Lays out samples of the box, column, row, grid, spacer and divider components, with plain tiles
 * as filler so that the gaps and widths stand out. Nearly everything is static markup; the moving
 * parts are the breakpoint word, which follows the window, and a box that prints its own height.
 * Responsive props take an object keyed by breakpoint, and one sample leaves out `default` to show
 * a value that starts at a breakpoint.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useCallback, useState } from "react";
import type { LayoutHandle } from "#ui/base/hooks/handles.ts";
import { Box, WebBox } from "#ui/base/layout/box/box.tsx";
import { Column, Columns, LegacyColumn, LegacyColumns } from "#ui/base/layout/columns.tsx";
import { Divider } from "#ui/base/layout/divider.tsx";
import { Grid } from "#ui/base/layout/grid.tsx";
import { Inline, InlineBlock } from "#ui/base/layout/inline.tsx";
import { Rows, WebRows } from "#ui/base/layout/rows.tsx";
import { FlexSpacer, LegacySpacer } from "#ui/base/layout/spacer.tsx";
import { useResponsiveValue } from "#ui/base/responsive/use_responsive_value.ts";
import { Example } from "../example.tsx";

/**
 * `override` sets padding and colours on a box that also gets them through its `padding` and
 * `background` props, so the sample shows how passed styles combine with props. `grow` lets a tile
 * take up spare room where its parent is a flex container, and does nothing elsewhere.
 */
const styles = stylex.create({
  override: { padding: 20, backgroundColor: "rgb(255, 255, 0)", color: "black" },
  grow: { flexGrow: 1 },
});

/**
 * Filler for the layout samples. The tinted background makes the tile's edges visible, and with
 * them the spacing that the surrounding component applies.
 */
function Tile({ children }: { children: ReactNode }) {
  return (
    <Box background="feedbackHintSubtle" padding="1u" borderRadius="elementSharp" styles={styles.grow}>
      {children}
    </Box>
  );
}

function MeasuredBox() {
  // Undefined until the box has been measured, and the text then falls back to 0. Setting the
  // height causes a second render, which prints the real number.
  const [height, setHeight] = useState<number>();
  // React calls this ref with a handle when the box attaches and with null when it goes, which
  // sets the height back to undefined. The empty dependency list keeps the function the same
  // between renders. A new function each time would be detached and attached again, setting state
  // on every render and risking a loop. The height is read on attachment, not followed afterwards.
  const measure = useCallback(
    (handle: LayoutHandle | null) => setHeight(handle?.getBoundingClientRect().height),
    [],
  );
  return (
    <Box ref={measure} border="control" padding="1u" paddingStart="3u">
      Measured: {height ?? 0}
    </Box>
  );
}

export default function Layout() {
  // Yields one of two words according to the window's width, and the first group prints it, so the
  // current breakpoint can be read beside the responsive padding.
  const breakpoint = useResponsiveValue({ default: "narrow", mediumUp: "wide" });
  return (
    <>
      <Example title="Boxes">
        <Box background="neutral" padding={{ default: "1u", largeUp: "2u" }}>
          Responsive padding
        </Box>
        <Box background="feedbackInfo" padding="1u" styles={styles.override}>
          Restyled
        </Box>
        <MeasuredBox />
        <span>The window is {breakpoint}</span>
      </Example>
      <Example title="Columns" stacked>
        <Columns spacing="2u" collapseBelow="medium">
          <Column width="1/3">
            <Tile>A third</Tile>
          </Column>
          <Column width="fluid">
            <Tile>The rest</Tile>
          </Column>
          <Column width="content">
            <Tile>Content</Tile>
          </Column>
        </Columns>
        <LegacyColumns spacing="2u" reversed>
          <LegacyColumn>
            <Tile>Written first</Tile>
          </LegacyColumn>
          <LegacyColumn>
            <Tile>Written second</Tile>
          </LegacyColumn>
        </LegacyColumns>
      </Example>
      <Example title="Inline" stacked>
        <Inline tagName="ul" spacing="1u" collapseBelow="small">
          <Tile>Wrapped</Tile>
          <li>
            <Tile>An item already</Tile>
          </li>
          {["Listed", "Too"].map((label) => (
            <Tile key={label}>{label}</Tile>
          ))}
        </Inline>
        <InlineBlock spacing="1u" align="end">
          <Tile>At</Tile>
          <Tile>the end</Tile>
        </InlineBlock>
      </Example>
      <Example title="Rows and grids" stacked>
        <Grid columns={{ default: 1, smallUp: 3 }} spacing="2u" autoRows="equal">
          <Rows spacing="1u">
            <Tile>One</Tile>
            <Tile>Two</Tile>
          </Rows>
          <WebRows spacing="1u" align="center">
            <Tile>One</Tile>
            <Tile>Two</Tile>
          </WebRows>
          <Box>
            <Tile>Above</Tile>
            <FlexSpacer size="1u" direction="vertical" />
            <Tile>
              <span>
                Far
                <LegacySpacer size="4u" direction="horizontal" />
                apart
              </span>
            </Tile>
          </Box>
        </Grid>
      </Example>
      <Example title="Dividers" stacked>
        <Divider />
        <Divider borderWidth="200" inset="4u" spacing="1u" />
        <WebBox display="flex" alignItems="center" style={{ height: 40 }}>
          Before
          <Divider direction="vertical" inset="1u" spacing="2u" testId="vertical-divider" />
          After
        </WebBox>
      </Example>
      <Example title="Values from a breakpoint on">
        <Box border="control" padding="1u" paddingStart={{ mediumUp: "4u" }}>
          Indented in a wide window
        </Box>
      </Example>
    </>
  );
}
