import * as stylex from "@stylexjs/stylex";
import type { AriaRole, ReactNode, Ref } from "react";
import type { StyleList } from "#ui/base/styles/style_list.ts";
import { DarkTheme } from "#ui/base/theme/nested_theme.tsx";
import { radius, space, unit } from "#ui/base/tokens/shape.stylex.ts";

const FILL = "light-dark(#1D1F26, #3E424C)";
const EDGE = "light-dark(#1D1F26, #4F535D)";

const styles = stylex.create({
  surface: {
    display: "flex",
    alignItems: "center",
    maxWidth: `calc(${unit.u} * 32)`,
    minHeight: `calc(${unit.u} * 3)`,
    paddingBlock: space.u0_5,
    paddingInline: space.u1,
    borderRadius: radius.elementSharp,
    backgroundColor: FILL,
    boxShadow: `inset 0 0 0 1px ${EDGE}, 0 2px 8px #00000029`,
    // Shows only in forced colours, which drop the fill and the shadow.
    outlineColor: "transparent",
    outlineStyle: "solid",
    outlineWidth: 1,
  },
  content: { flexGrow: 1, minWidth: 0 },
  arrow: { position: "absolute", width: 16, height: 16, pointerEvents: "none" },
  // One pixel into the surface, to cover its edge.
  drawing: { display: "block", translate: "0 1px" },
  inset: { translate: "0 -6px" },
  tip: { fill: FILL },
  edge: { fill: "none", stroke: EDGE },
});

export interface TooltipSurfaceProps {
  role?: AriaRole;
  styles?: StyleList;
  children: ReactNode;
}

/** The bubble of a tooltip. What it holds is in the dark theme, whatever the page's. */
export function TooltipSurface({ role, children, ...props }: TooltipSurfaceProps) {
  return (
    <div role={role} {...stylex.props(styles.surface, props.styles)}>
      <DarkTheme>
        {(theme) => <div {...stylex.props(theme.styles, styles.content)}>{children}</div>}
      </DarkTheme>
    </div>
  );
}

/** Its tip stands at the lower edge of its box, or with `inset` six pixels higher. */
export function TooltipArrow({ ref, inset = true }: { ref?: Ref<HTMLDivElement>; inset?: boolean }) {
  return (
    <div ref={ref} {...stylex.props(styles.arrow)}>
      <svg aria-hidden="true" viewBox="0 0 16 16" {...stylex.props(styles.drawing, inset && styles.inset)}>
        <path d="M3 16v-.5l4.3-4.3a1 1 0 0 1 1.4 0l4.3 4.3v.5z" {...stylex.props(styles.tip)} />
        <path d="m3 15.5 4.3-4.3a1 1 0 0 1 1.4 0l4.3 4.3" {...stylex.props(styles.edge)} />
      </svg>
    </div>
  );
}
