import * as stylex from "@stylexjs/stylex";
import { createContext, type ReactNode, use, useMemo } from "react";
import { mergeStyleProps, type StyleProps } from "#ui/base/styles/style_list.ts";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import { DecorationSizeContext } from "./decoration_container.tsx";
import {
  type DecorationLocation,
  type DecorationTransition,
  decorationLocationStyles,
  decorationRevealStyles,
} from "./decoration_styles.ts";

const styles = stylex.create({
  decoration: { display: "inline-flex", lineHeight: `calc(${unit.u} * 2)` },
});

export type DecorationVisibility = "always" | "on-hover";

export interface DecorationProps extends StyleProps {
  /** Without one the decoration stays in the flow. */
  location?: DecorationLocation;
  visibility?: DecorationVisibility;
  transition?: DecorationTransition;
  /** Spans the container's width. */
  stretch?: boolean;
  children?: ReactNode;
}

/** How the enclosing decoration is revealed, for those within it that do not say. */
const DecorationContext = createContext<Pick<DecorationProps, "location" | "transition">>({});

/** Lets a menu keep the decorations around it visible while it is open. */
export const DecorationMenuContext = createContext<
  { menuOpen: boolean; setMenuOpen(open: boolean): void } | undefined
>(undefined);

/** A badge or a button in a corner, or at a side, of a `DecorationContainer`. */
export function Decoration(props: DecorationProps) {
  const size = use(DecorationSizeContext);
  const enclosing = use(DecorationContext);
  const { location = enclosing.location, transition = enclosing.transition } = props;
  const reveal = useMemo(() => ({ location, transition }), [location, transition]);
  const hidesAtRest = props.visibility === "on-hover" && !use(DecorationMenuContext)?.menuOpen;
  return (
    <span
      {...mergeStyleProps(
        props,
        styles.decoration,
        props.location && size && decorationLocationStyles(props.location, size, props.stretch),
        hidesAtRest && decorationRevealStyles(transition, location),
        props.styles,
      )}
    >
      <DecorationContext value={reveal}>{props.children}</DecorationContext>
    </span>
  );
}
