import * as stylex from "@stylexjs/stylex";
import { type DOMAttributes, type KeyboardEvent, type SyntheticEvent, use, useMemo } from "react";
import { LinkColorOverride } from "#ui/base/link/link_color_override.tsx";
import { type LinkVariant, linkVariantStyles } from "#ui/base/link/link_styles.ts";
import type { StyleProps } from "#ui/base/styles/style_list.ts";
import { StyledElement } from "#ui/base/styles/styled_element.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";

const lists = stylex.create({
  bullet: { "--listMarker": "disc" },
  numbered: { "--listMarker": "decimal" },
  default: { "--listSpacing": space.u0_5 },
  "2u": { "--listSpacing": space.u2 },
});

export interface HtmlTextProps extends StyleProps {
  /** Markup from the catalog. Every value placed in it must have been through `escapeHtml`. */
  message: string;
  tagName?: keyof HTMLElementTagNameMap;
  /** The look of the links within. */
  tone?: Exclude<LinkVariant, "inheritColor">;
  listStyle?: { type: "bullet" | "numbered"; spacing?: "default" | "2u" };
  testId?: string;
}

/** Prints a message that contains markup, in the font and colour of the text around it. */
export function HtmlText({
  message,
  tagName = "span",
  tone = "regular",
  listStyle,
  testId,
  styles,
  ...attributes
}: HtmlTextProps & Pick<DOMAttributes<HTMLElement>, "onClick" | "onKeyDown">) {
  // A new record would make React write the markup again, and a focused link would be lost.
  const innerHtml = useMemo(() => ({ __html: message }), [message]);
  if (!message) return null;
  return (
    <StyledElement
      {...attributes}
      tagName={tagName}
      data-testid={testId}
      data-html-text={listStyle ? "lists" : ""}
      styles={[
        linkVariantStyles(tone, use(LinkColorOverride)),
        listStyle && [lists[listStyle.type], lists[listStyle.spacing ?? "default"]],
        styles,
      ]}
      dangerouslySetInnerHTML={innerHtml}
    />
  );
}

export type AnchorClickHandler = (anchorId: string, event: SyntheticEvent) => void;

/** `HtmlText` that reports the use of its anchors that have a `data-anchor-id`. */
export function HtmlTextWithAnchors({
  onAnchorClick,
  ...props
}: HtmlTextProps & { onAnchorClick: AnchorClickHandler }) {
  function onClick(event: SyntheticEvent): void {
    const anchorId = anchorOf(event)?.dataset.anchorId;
    if (anchorId) onAnchorClick(anchorId, event);
  }

  function onKeyDown(event: KeyboardEvent): void {
    const anchor = anchorOf(event);
    if (!anchor?.dataset.anchorId) return;
    // On an anchor with an address, the browser makes a click of Enter by itself.
    const activates =
      event.key === "Enter" ? !anchor.hasAttribute("href") : event.key === " " && anchor.role === "button";
    if (!activates) return;
    event.preventDefault();
    onClick(event);
  }

  return <HtmlText {...props} onClick={onClick} onKeyDown={onKeyDown} />;
}

function anchorOf({ target }: SyntheticEvent): HTMLAnchorElement | null {
  return target instanceof Element ? target.closest("a") : null;
}
