/*
 * Lays out the inside of a tooltip: image, label, description and shortcuts, from top to bottom.
 * The text for screen readers is built separately by getTooltipText, from label and description
 * alone, so images and shortcuts are not part of it.
 */
import * as stylex from "@stylexjs/stylex";
import { Fragment } from "react";
import type { KeyCombination, KeyPress } from "#ui/base/interaction/key_combinations/key_combination.ts";
import { Shortcut } from "#ui/base/interaction/key_combinations/shortcut.tsx";
import { Rows } from "#ui/base/layout/rows.tsx";
import { type ImageSource, ResponsiveImage } from "#ui/base/media/image/responsive_image.tsx";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";

const styles = stylex.create({
  text: { maxWidth: "100%", overflowWrap: "anywhere" },
  image: { display: "block", maxWidth: "100%", marginBlock: space.u0_5, borderRadius: 4 },
  shortcuts: {
    display: "flex",
    flexWrap: "wrap",
    alignItems: "center",
    gap: space.u0_5,
    marginBlock: space.u0_5,
  },
});

/** A list names alternatives, so a range has to stand inside one. */
export type TooltipShortcut = KeyPress | KeyCombination[];

export interface TooltipContentProps {
  /**
   * Line breaks split it into separate lines, unless lineClamp is set.
   */
  label: string;
  description?: string;
  shortcut?: TooltipShortcut;
  image?: string | ImageSource[];
  /** Cuts the label off after so many lines. */
  lineClamp?: number;
  align?: "start" | "center" | "end";
}

/** What a screen reader says for a tooltip. */
export function getTooltipText({
  label,
  description,
}: Pick<TooltipContentProps, "label" | "description">): string {
  // "Save" with "Keeps a copy" gives "Save: Keeps a copy". An empty description counts as none, so
  // no colon is left dangling.
  return description ? `${label}: ${description}` : label;
}

export function TooltipContent({
  label,
  description,
  shortcut,
  image,
  lineClamp,
  align = "center",
}: TooltipContentProps) {
  const text = { size: "small", tagName: "div", alignment: align, styles: styles.text } as const;
  // Trimming first keeps a trailing line break from counting as a second line: "Save\n" is one
  // line and is shown bold, while "Save\nNow" becomes two lines in normal weight. With lineClamp
  // the label stays in one bold block, because separate blocks could not share one limit.
  const lines = label.trim().split("\n");
  return (
    <Rows spacing="0" align={align}>
      {typeof image === "string" ? (
        <img alt="" src={image} {...stylex.props(styles.image)} />
      ) : (
        image && <ResponsiveImage alt="" sources={image} {...stylex.props(styles.image)} />
      )}
      {lineClamp !== undefined || lines.length === 1 ? (
        <Text {...text} weight="bold" lineClamp={lineClamp}>
          {label}
        </Text>
      ) : (
        lines.map((line, at) => (
          <Text key={at} {...text}>
            {line}
          </Text>
        ))
      )}
      <Text {...text} tone="subtle">
        {description}
      </Text>
      {shortcut !== undefined && <Alternatives shortcuts={Array.isArray(shortcut) ? shortcut : [shortcut]} />}
    </Rows>
  );
}

/**
 * Puts a slash before each combination but the first, so three get two slashes. Keys come from the
 * combination's content, so a list must not name the same one twice. Shortcuts turn compact as
 * soon as there are two.
 */
function Alternatives({ shortcuts }: { shortcuts: KeyCombination[] }) {
  // Without this an empty list would still render a box with its block margins.
  if (shortcuts.length === 0) return null;
  return (
    <div {...stylex.props(styles.shortcuts)}>
      {shortcuts.map((combination, at) => (
        <Fragment key={JSON.stringify(combination)}>
          {at > 0 && (
            <Text size="small" tone="subtle" tagName="span">
              /
            </Text>
          )}
          <Shortcut combination={combination} size="small" compact={shortcuts.length > 1} />
        </Fragment>
      ))}
    </div>
  );
}
