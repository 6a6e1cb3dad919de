/*
 * Toggles a QR code of the current page by keyboard shortcut. The shortcut listener lives as long
 * as the component, even while nothing is shown. The address is built during rendering and only
 * while the panel is open, so opening it picks up the location of that moment. A press on the code
 * or outside it closes the panel.
 */
import * as stylex from "@stylexjs/stylex";
import { useEffect, useState } from "react";
import {
  toKeyEventPattern,
  withAlt,
  withCommand,
  withShift,
} from "#ui/base/interaction/key_combinations/key_combination.ts";
import { KeyComboListener } from "#ui/base/interaction/key_combinations/key_listener.ts";
import { QrCodeImage } from "#ui/base/media/qr_code_image.tsx";
import { Layer } from "#ui/base/overlay/layer/layer.tsx";
import { LAYER_LEVELS } from "#ui/base/overlay/layer/layer_registry.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";

const TOGGLE = withCommand(withAlt(withShift("m")));

/** They can hold tokens, which whoever sees the screen must not be able to scan. */
const PRIVATE_PARAMETERS = ["baseBootstrap", "pageBootstrap"];

/**
 * The white ground and padding do not follow the theme, since scanners need a light margin around
 * a code.
 */
const styles = stylex.create({
  panel: {
    position: "fixed",
    bottom: 0,
    left: 0,
    padding: space.u2,
    borderWidth: 0,
    backgroundColor: "white",
  },
});

/**
 * Only the host name and the private parameters change; protocol, port, path and hash stay. A
 * query of `?x=1&pageBootstrap=2` becomes `?x=1`.
 */
function shareablePageUrl(hostname: string): string {
  const url = new URL(location.href);
  url.hostname = hostname;
  for (const name of PRIVATE_PARAMETERS) url.searchParams.delete(name);
  return url.href;
}

/** For developers: a shortcut shows the page's address, under `hostname`, for another device to scan. */
export function PageUrlQrCodePanel({ hostname }: { hostname: string }) {
  const [open, setOpen] = useState(false);

  useEffect(() => {
    const listener = new KeyComboListener(document.body);
    // The listener is registered once, so it flips the previous state; reading `open` here would
    // keep seeing the first render's `false`.
    listener.addListener("keydown", toKeyEventPattern(TOGGLE, undefined), () =>
      setOpen((wasOpen) => !wasOpen),
    );
    // Without this, the shortcut would stay bound to the body after unmounting.
    return () => listener.reset();
  }, []);

  if (!open) return null;
  const close = () => setOpen(false);
  return (
    <Layer open level={LAYER_LEVELS.modal} onOutsidePress={close}>
      <button type="button" onClick={close} {...stylex.props(styles.panel)}>
        <QrCodeImage data={shareablePageUrl(hostname)} />
      </button>
    </Layer>
  );
}
