/*
 * Works out the attributes, styles and content of a text link, and leaves drawing the element to
 * `renderAnchor`. Colours travel through custom properties: `linkVariantStyles` sets them, taking
 * an override from context into account, and the styles here read them. `target` is no field of
 * the object handed over; it serves for `rel` and the new-tab hint, so whoever draws the anchor
 * has to set it separately.
 */
import * as stylex from "@stylexjs/stylex";
import { type ReactNode, use } from "react";
import { type AriaProps, type ControlAttributes, getAriaAttributes } from "../a11y/aria_attributes.ts";
import { useCanHover } from "../a11y/pointer_input_state.ts";
import { ExternalLinkIcon } from "../icons/icons.ts";
import { focusRing } from "../styles/focus_ring.ts";
import type { StyleList } from "../styles/style_list.ts";
import { space } from "../tokens/shape.stylex.ts";
import { LinkColorOverride } from "./link_color_override.tsx";
import { type LinkVariant, linkVariantStyles } from "./link_styles.ts";
import { NewTabHint, relFor, WORD_JOINER } from "./new_tab_hint.tsx";

/**
 * The fallbacks matter because `linkVariantStyles` first resets its properties to `initial`, which
 * makes `var()` use its second argument. "subtle" sets a colour but no hover colour, so hovering
 * resolves to `--linkColor` again; "inheritColor" sets neither, so the text keeps the colour
 * around it.
 */
const styles = stylex.create({
  link: {
    borderRadius: space.u0_25,
    color: "var(--linkColor, inherit)",
    fontWeight: "var(--linkWeight, inherit)",
    textDecoration: "var(--linkDecoration, underline)",
    textUnderlineOffset: "0.15em",
    cursor: "pointer",
  },
  hover: {
    color: {
      default: "var(--linkColor, inherit)",
      ":hover": "var(--linkHoverColor, var(--linkColor, inherit))",
    },
  },
  disabled: { cursor: "not-allowed" },
  noWrap: { whiteSpace: "nowrap" },
  icon: { marginInlineStart: space.u0_5 },
});

/** What `TextLink` hands to whoever draws its `a` element. */
export interface TextLinkAnchor {
  href?: string;
  rel?: string;
  download?: string | boolean;
  id?: string;
  testId?: string;
  /**
   * Changes the look only: `href` is handed over all the same, so the renderer decides whether the
   * link can be followed.
   */
  disabled?: boolean;
  /**
   * The caller's own styles come last in this list, so they win over the variant, hover and
   * disabled styles.
   */
  styles: StyleList;
  ariaAttributes: ControlAttributes;
  children: ReactNode;
}

export interface TextLinkProps extends AriaProps, Omit<Partial<TextLinkAnchor>, "ariaAttributes"> {
  target?: string;
  variant?: LinkVariant;
  withExternalIcon?: boolean;
  /**
   * True unless given. It joins both the icon and the new-tab hint to what precedes them, so that
   * neither wraps onto a line alone.
   */
  noBreakBeforeIcon?: boolean;
  renderAnchor: (anchor: TextLinkAnchor) => ReactNode;
}

/** The look and content of a link in text. Pages use `Pressable` and `Link`, which draw through it. */
export function TextLink({ variant = "regular", noBreakBeforeIcon = true, ...props }: TextLinkProps) {
  const { href, target, download, id, testId, disabled } = props;
  const canHover = useCanHover();
  return props.renderAnchor({
    href,
    download,
    id,
    testId,
    disabled,
    rel: relFor(target, props.rel),
    ariaAttributes: getAriaAttributes({ ...props, tagName: "a" }),
    styles: [
      styles.link,
      focusRing.outside,
      linkVariantStyles(variant, use(LinkColorOverride), disabled),
      disabled ? styles.disabled : canHover && styles.hover,
      props.styles,
    ],
    children: (
      <>
        {props.children}
        {props.withExternalIcon && (
          <span {...stylex.props(styles.noWrap)}>
            {noBreakBeforeIcon && WORD_JOINER}
            <ExternalLinkIcon size="small" styles={styles.icon} />
          </span>
        )}
        <NewTabHint target={target} noBreak={noBreakBeforeIcon} />
      </>
    ),
  });
}
