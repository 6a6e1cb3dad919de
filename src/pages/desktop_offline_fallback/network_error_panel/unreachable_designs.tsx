/*
 * Draws a picture of three overlapping cards with a round badge at the bottom, into which the
 * caller's icon goes. The cards are one inline SVG, hidden from screen readers, whose shapes take
 * their colours from the design tokens through the styles below. It keeps no state and has a fixed
 * size.
 */
import * as stylex from "@stylexjs/stylex";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { forcedColors } from "#ui/base/styles/forced_colors.ts";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { radius, shadow } from "#ui/base/tokens/shape.stylex.ts";

/**
 * The badge sets no left or right, so its place across comes from `justifyContent` on the flex
 * parent; without that it would sit at the start. It lies inside `picture` and disappears with it
 * in a small window.
 */
const styles = stylex.create({
  picture: {
    position: "relative",
    // At a large interface scale it would push the words out of sight.
    display: { default: "flex", "@media (max-width: 340px), (max-height: 400px)": "none" },
    justifyContent: "center",
  },
  badge: {
    position: "absolute",
    bottom: 0,
    display: "grid",
    placeItems: "center",
    width: 56,
    height: 56,
    borderRadius: radius.elementRound,
    backgroundColor: color.surfaceFloating,
    boxShadow: shadow.surfaceFloating,
  },
  paper: { fill: color.surfaceRaised, stroke: color.borderUiStrong },
  wash: { fill: color.neutralSubtle },
  ink: { fill: color.neutral },
  sky: { fill: color.feedbackHintSubtle },
  hills: { fill: color.feedbackHint },
  sun: { fill: color.feedbackWarn },
  leaf: { fill: color.feedbackPositive },
});

/** A fan of designs, behind a badge whose icon says what keeps the user from them. */
export function UnreachableDesigns({ icon: Cause }: { icon: Icon }) {
  // SVG paints in document order, so the middle card comes last to cover the other two. The tilted
  // cards mirror each other about x = 140: pivots at 62 and 218, edges at 104 and 176. The half
  // pixels of the middle card put its 1px outline on whole pixels, 76 to 77. No clipping is used:
  // the hills end exactly on the sky's edges, at 86, 194 and 100, with its corner radius of 6.
  // `Cause` is capitalized because JSX takes a lower-case name for an HTML tag.
  return (
    <div {...stylex.props(styles.picture)}>
      <svg width="280" height="168" viewBox="0 0 280 168" aria-hidden="true">
        <g transform="rotate(-10 62 84)">
          <rect x="24" y="34" width="80" height="100" rx="10" {...stylex.props(styles.paper)} />
          <rect x="32" y="42" width="64" height="52" rx="5" {...stylex.props(styles.wash)} />
          <circle cx="54" cy="68" r="13" opacity="0.5" {...stylex.props(styles.leaf)} />
          <rect x="32" y="104" width="44" height="6" rx="3" {...stylex.props(styles.ink)} />
          <rect x="32" y="116" width="28" height="6" rx="3" {...stylex.props(styles.ink)} />
        </g>
        <g transform="rotate(10 218 84)">
          <rect x="176" y="34" width="80" height="100" rx="10" {...stylex.props(styles.paper)} />
          <rect x="204" y="46" width="44" height="6" rx="3" {...stylex.props(styles.ink)} />
          <rect x="208" y="98" width="10" height="26" rx="3" {...stylex.props(styles.ink)} />
          <rect x="222" y="84" width="10" height="40" rx="3" opacity="0.35" {...stylex.props(styles.hills)} />
          <rect x="236" y="68" width="10" height="56" rx="3" opacity="0.7" {...stylex.props(styles.hills)} />
        </g>
        <rect x="76.5" y="8.5" width="127" height="131" rx="12" {...stylex.props(styles.paper)} />
        <rect x="86" y="18" width="108" height="82" rx="6" {...stylex.props(styles.sky)} />
        <circle cx="168" cy="42" r="10" {...stylex.props(styles.sun)} />
        <path
          d="M126 100l34-34a6 6 0 0 1 8 0l26 24v4a6 6 0 0 1-6 6z"
          opacity="0.45"
          {...stylex.props(styles.hills)}
        />
        <path d="M86 82l28-29a6 6 0 0 1 8 0l48 47H92a6 6 0 0 1-6-6z" {...stylex.props(styles.hills)} />
      </svg>
      <div {...stylex.props(styles.badge, forcedColors.edge)}>
        <Cause tone="content" />
      </div>
    </div>
  );
}
