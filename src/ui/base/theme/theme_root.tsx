/*
 * Wraps a page's content in one full-height element and, unless told otherwise, renders
 * `ThemeProvider` beside it with the appearance and the theme chosen for each. The kit settings
 * steer two more things: whether text can be selected anywhere in the document, and the
 * `--pxInRem` variable from which the font tokens reckon their sizes.
 */
import "./base.css";
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, useLayoutEffect } from "react";
import { useLayerRegistration } from "../overlay/layer/inert_layer_provider.tsx";
import { useKitSettings } from "../provider/kit_settings.ts";
import { classNamesOf, mergeStyleProps } from "../styles/style_list.ts";
import { color } from "../tokens/color.stylex.ts";
import type { Appearance, ThemeMapProps } from "./appearance.ts";
import { ThemeProvider } from "./theme_provider.ts";

const styles = stylex.create({
  // Isolated, so that no z-index of the page can rise above a layer.
  root: { height: "100%", isolation: "isolate", color: color.content },
  // One pixel as a length in rem. With `remInPx` at 16 it is 0.0625rem, so a token of 14 units
  // comes to 14 pixels. Without that setting this element leaves the variable alone, and the
  // tokens' fallback is 0.1rem.
  scale: (pxInRem: string) => ({ "--pxInRem": pxInRem }),
  noUserSelection: { userSelect: "none" },
});

export interface ThemeRootProps extends ThemeMapProps {
  appearance?: Appearance;
  /** False leaves the document's theme to someone else. */
  applyTheme?: boolean;
  className?: string;
  children?: ReactNode;
}

/** The outermost element of a page's content. It fills the window and has no background. */
export function ThemeRoot({
  appearance = "classicLight",
  classicLightTheme = "light",
  classicDarkTheme = "dark",
  light = "light",
  dark = "dark",
  applyTheme = true,
  className,
  children,
}: ThemeRootProps) {
  const { enableUserSelection, remInPx } = useKitSettings();

  // The classes go on the document element, so they also reach content mounted outside this
  // component's div. The cleanup removes the same classes when the setting changes or the
  // component unmounts.
  useLayoutEffect(() => {
    if (enableUserSelection) return;
    const { classList } = document.documentElement;
    const classNames = classNamesOf(styles.noUserSelection);
    classList.add(...classNames);
    return () => classList.remove(...classNames);
  }, [enableUserSelection]);

  return (
    <>
      {applyTheme && <ThemeProvider {...{ appearance, classicLightTheme, classicDarkTheme, light, dark }} />}
      <div
        ref={useLayerRegistration()}
        {...mergeStyleProps(
          { className },
          styles.root,
          remInPx !== undefined && styles.scale(`${1 / remInPx}rem`),
        )}
      >
        {children}
      </div>
    </>
  );
}
