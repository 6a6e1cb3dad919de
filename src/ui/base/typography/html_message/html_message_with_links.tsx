import { createContext, use } from "react";
import { type HtmlTextProps, HtmlTextWithAnchors } from "./html_text.tsx";
import { createLinkClickHandler, hrefOf, type MessageLinks } from "./message_links.ts";

/** A page with a client-side router provides its navigation here, for links of the type "router". */
export const RouterNavigationContext = createContext<((to: string) => void) | undefined>(undefined);

export interface HtmlMessageWithLinksProps extends Omit<HtmlTextProps, "message"> {
  /** Writes each link as `<a data-anchor-id="id" href="…">`. What `getHref` gives is escaped already. */
  buildMessage: (tools: { getHref: (anchorId: string) => string }) => string;
  links: MessageLinks;
  /** Called before the link is followed. */
  onLinkClick?: (anchorId: string) => void;
}

/** A translated message whose anchors lead where the caller says. */
export function HtmlMessageWithLinks({
  buildMessage,
  links,
  onLinkClick,
  ...props
}: HtmlMessageWithLinksProps) {
  const navigateToRoute = use(RouterNavigationContext);
  return (
    <HtmlTextWithAnchors
      {...props}
      message={buildMessage({ getHref: (anchorId) => hrefOf(links.get(anchorId)) })}
      onAnchorClick={createLinkClickHandler({ links, onLinkClick, navigateToRoute })}
    />
  );
}
