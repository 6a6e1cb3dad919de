import { checkExists, UnhandledCaseError } from "#base/preconditions.ts";
import { encodeHtmlAttribute } from "./encode_html_attribute.ts";

/** As much of a `LinkTarget` as a link inside a message needs. */
export type LinkAction =
  { type: "browser"; url: string } | { type: "callback"; navigate(): void } | { type: "router"; to: string };

/** By the anchors' `data-anchor-id`. */
export type MessageLinks = ReadonlyMap<string, LinkAction>;

/** The address for a link's anchor, escaped and ready to stand in the markup. */
export function hrefOf(link: LinkAction | undefined): string {
  if (!link || link.type === "callback") return "#";
  return encodeHtmlAttribute(link.type === "browser" ? link.url : link.to);
}

interface LinkClickOptions {
  links: MessageLinks;
  onLinkClick?: (anchorId: string) => void;
  navigateToRoute?: (to: string) => void;
}

export function createLinkClickHandler({ links, onLinkClick, navigateToRoute }: LinkClickOptions) {
  return (anchorId: string, event: Pick<Event, "preventDefault">): void => {
    const link = links.get(anchorId);
    if (!link) return;
    onLinkClick?.(anchorId);
    switch (link.type) {
      case "browser":
        break;
      case "callback":
        event.preventDefault();
        link.navigate();
        break;
      case "router":
        event.preventDefault();
        checkExists(navigateToRoute, "A router link handler is missing")(link.to);
        break;
      default:
        throw new UnhandledCaseError(link);
    }
  };
}
