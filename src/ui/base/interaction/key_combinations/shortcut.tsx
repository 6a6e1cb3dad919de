/*
 * Draws a key combination as `kbd` chips. The label functions turn the combination into texts for
 * the platform and reading direction, and each text becomes a chip. A single chip is returned bare
 * and takes the caller's look itself; several are wrapped in a group that takes it instead.
 */
import * as stylex from "@stylexjs/stylex";
import { useKitSettings } from "#ui/base/provider/kit_settings.ts";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { fontSize, fontWeight } from "#ui/base/tokens/font.stylex.ts";
import { radius, space } from "#ui/base/tokens/shape.stylex.ts";
import type { KeyCombination, KeyPlatform } from "./key_combination.ts";
import { getShortcutLabels, joinShortcutLabels } from "./shortcut_labels.ts";

const styles = stylex.create({
  // Key caps read from left to right in every language.
  group: { display: "inline-flex", gap: space.u0_25, direction: "ltr", fontFamily: "inherit" },
  chip: {
    display: "inline-flex",
    alignItems: "center",
    justifyContent: "center",
    direction: "ltr",
    backgroundColor: color.neutral,
    color: color.content,
    fontFamily: "inherit",
    fontWeight: fontWeight.medium,
    lineHeight: 1,
    whiteSpace: "nowrap",
  },
  small: { height: 18, minWidth: 18, paddingInline: space.u0_5, borderRadius: 4, fontSize: fontSize.xsmall },
  medium: {
    height: 24,
    minWidth: 24,
    paddingInline: space.u1,
    borderRadius: radius.elementSharpest,
    fontSize: fontSize.small,
  },
  singleCharacter: { paddingInline: 0 },
});

export interface ShortcutProps extends StyleProps {
  combination: KeyCombination;
  /**
   * When left out, the label functions detect it from the browser.
   */
  platform?: KeyPlatform;
  /** All keys on one chip. */
  compact?: boolean;
  size?: "small" | "medium";
}

/** A key combination, drawn as key caps. */
export function Shortcut({ combination, platform, compact, size = "medium", ...look }: ShortcutProps) {
  const { direction } = useKitSettings();
  // Compact joins the keys into one label, such as "Ctrl+Shift+K". A range yields one label either
  // way, so it is drawn as a single chip even without `compact`.
  const labels = compact
    ? [joinShortcutLabels(combination, direction, platform)]
    : getShortcutLabels(combination, direction, platform);

  // A label of one character loses its side padding, so the minimum width, equal to the height,
  // makes a narrow character's chip square.
  const chip = (label: string, own: StyleProps = {}) => (
    <kbd
      key={label}
      {...mergeStyleProps(
        own,
        styles.chip,
        styles[size],
        label.length === 1 && styles.singleCharacter,
        own.styles,
      )}
    >
      {label}
    </kbd>
  );
  if (labels.length === 1) return labels.map((label) => chip(label, look));
  return (
    <kbd {...mergeStyleProps(look, styles.group, look.styles)}>{labels.map((label) => chip(label))}</kbd>
  );
}
