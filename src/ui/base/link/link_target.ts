import type { ComponentType, MouseEventHandler, ReactNode } from "react";

/** What a link component hands to the component that draws it. */
export interface AnchorProps {
  href?: string;
  target?: string;
  onClick?: MouseEventHandler<HTMLElement>;
}

export interface RouterLinkProps extends Omit<AnchorProps, "href"> {
  to: string;
  render: (props: AnchorProps) => ReactNode;
}

/** Where a link leads, and who takes the user there. With `reload`, the browser loads it in the same tab. */
export type LinkTarget =
  | { type: "browser"; url: string; target?: string; reload?: boolean }
  | { type: "callback"; url?: string; navigate(): void }
  | { type: "router"; to: string; Link: ComponentType<RouterLinkProps>; target?: string; reload?: boolean };
