/*
 * Shows overlay layers stacked on one another. An `Opener` pairs a button with a layer and keeps
 * the open state itself, so a press on the button shows the panel and a press outside hides it.
 * The outer opener takes a second one as children, so the nested button appears inside the modal
 * panel once that is open. `CoveredPage` stands apart from both, with its own inert provider and
 * theme root.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Box } from "#ui/base/layout/box/box.tsx";
import { InertLayerProvider } from "#ui/base/overlay/layer/inert_layer_provider.tsx";
import { Layer, type LayerProps } from "#ui/base/overlay/layer/layer.tsx";
import { LAYER_LEVELS } from "#ui/base/overlay/layer/layer_registry.ts";
import { DarkTheme } from "#ui/base/theme/nested_theme.tsx";
import { ThemeRoot } from "#ui/base/theme/theme_root.tsx";
import { Example } from "../example.tsx";

const styles = stylex.create({
  // The panels are fixed, so the caller has to keep them apart: with tops of 160 and 280, the
  // nested one starts 120 pixels lower and leaves the start of the modal one in view.
  panel: (top: number) => ({ position: "fixed", top, insetInlineStart: 320 }),
});

interface OpenerProps extends Pick<LayerProps, "level" | "inertBelow"> {
  name: string;
  top: number;
  children?: ReactNode;
}

/**
 * `level` and `inertBelow` collect in `stacking` and go to `Layer` as they come. The nested opener
 * gives neither, so the layer's own defaults decide there.
 */
function Opener({ name, top, children, ...stacking }: OpenerProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button onClick={() => setOpen(true)}>{`Open ${name}`}</Button>
      <Layer {...stacking} open={open} onOutsidePress={() => setOpen(false)}>
        <Box
          role="region"
          ariaLabel={name}
          background="surfaceFloating"
          shadow="surfaceFloating"
          borderRadius="containerStandard"
          padding="2u"
          gap="1u"
          styles={styles.panel(top)}
        >
          The {name} layer
          {children}
        </Box>
      </Layer>
    </>
  );
}

/** A page of its own, as an error page is, whose modal layer is open from the first render. */
function CoveredPage() {
  // Starts false because the layer inside is open as soon as it mounts. Toggling back removes the
  // provider, the theme root and the layer together.
  const [isMounted, setIsMounted] = useState(false);
  return (
    <>
      <Button onClick={() => setIsMounted(!isMounted)}>Toggle a covered page</Button>
      {isMounted && (
        <InertLayerProvider>
          <ThemeRoot applyTheme={false}>
            <span>The covered page</span>
            <Layer open inertBelow />
          </ThemeRoot>
        </InertLayerProvider>
      )}
    </>
  );
}

export default function Layers() {
  return (
    <Example title="Layers">
      <Opener name="modal" top={160} level={LAYER_LEVELS.modal} inertBelow>
        <DarkTheme>{() => <Opener name="nested" top={280} />}</DarkTheme>
      </Opener>
      <CoveredPage />
    </Example>
  );
}
