import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { Box } from "#ui/base/layout/box/box.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { shadow, space, unit } from "#ui/base/tokens/shape.stylex.ts";
import { Text } from "#ui/base/typography/text.tsx";

const styles = stylex.create({
  edge: { position: "sticky", zIndex: 1, flexShrink: 0 },
  header: { top: 0 },
  footer: { bottom: 0 },
  plain: { paddingBlock: space.u1, paddingInline: space.u2, backgroundColor: color.surfaceFloating },
  divided: { boxShadow: `0 1px ${color.borderUi}` },
  lifted: { boxShadow: shadow.surfaceRaised },
});

const frames = stylex.create({
  // Within a popover, never taller than the room that it has below its title.
  fixed: {
    display: "flex",
    flexDirection: "column",
    maxHeight: `min(calc(${unit.u} * 48), var(--availableHeight, 100vh) - var(--titleHeight, 0px))`,
  },
  fill: {},
});

const stickyAreas = stylex.create({
  fixed: { paddingBlock: space.u0_5, paddingInline: space.u1, backgroundColor: color.surfaceFloating },
  fill: { paddingTop: space.u1_5, paddingInline: space.u1 },
});

/** In the "fixed" layout a list scrolls by itself. In "fill" it takes its full height, and its container scrolls. */
export type ListLayout = keyof typeof frames;

export interface ListScrollProps {
  layout: ListLayout;
  scrolled: boolean;
}

export interface MenuHeaderFooterProps extends Partial<ListScrollProps> {
  header?: ReactNode | ((list: ListScrollProps) => ReactNode);
  footer?: ReactNode;
  children?: ReactNode;
}

const asBodyText = (content: ReactNode) => (typeof content === "string" ? <Text>{content}</Text> : content);

/** Keeps a header and a footer in view while the list between them scrolls. */
export function MenuHeaderFooter({
  layout = "fixed",
  scrolled = false,
  header,
  footer,
  children,
}: MenuHeaderFooterProps) {
  const isCustom = typeof header === "function";
  return (
    <div {...stylex.props(frames[layout])}>
      {header && (
        <header {...stylex.props(styles.edge, styles.header, !isCustom && styles.plain)}>
          {isCustom ? header({ layout, scrolled }) : asBodyText(header)}
        </header>
      )}
      {children}
      {footer && (
        <footer {...stylex.props(styles.edge, styles.footer, styles.plain)}>{asBodyText(footer)}</footer>
      )}
    </div>
  );
}

/** Frames a control in a list's header, and sets it off from the rows that scroll beneath. */
export function MenuStickyArea({ layout, scrolled, children }: ListScrollProps & { children?: ReactNode }) {
  return (
    <div {...stylex.props(stickyAreas[layout], layout === "fixed" && scrolled && styles.divided)}>
      <Box borderRadius="elementStandard" styles={layout === "fill" && scrolled && styles.lifted}>
        {children}
      </Box>
    </div>
  );
}
