/*
 * Renders text that is hidden from sight but stays available to screen readers, either in place or
 * through a portal into the document's body. The choice depends only on whether an `id` is given,
 * and the element is the same in both cases.
 */
import { type AriaAttributes, type ReactNode, useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { type CommonProps, getCommonAttributes } from "../layout/box/common_props.ts";
import { StyledElement } from "../styles/styled_element.ts";
import { visuallyHiddenStyle } from "../styles/visually_hidden.ts";

export interface LiveRegionProps
  extends Pick<CommonProps, "ariaLive" | "ariaHidden" | "role" | "id" | "testId"> {
  children?: ReactNode;
  ariaAtomic?: boolean;
  ariaRelevant?: AriaAttributes["aria-relevant"];
  tagName?: keyof HTMLElementTagNameMap;
  fsPrivacy?: string;
}

/** Text for screen readers alone. With an `id` it goes to the end of the body, to be referred to from anywhere. */
export function LiveRegion({
  children,
  ariaAtomic,
  ariaRelevant,
  tagName,
  fsPrivacy,
  ...common
}: LiveRegionProps) {
  const region = (
    <StyledElement
      {...getCommonAttributes(common)}
      tagName={tagName}
      aria-atomic={ariaAtomic}
      aria-relevant={ariaRelevant}
      data-fs-privacy={fsPrivacy}
      styles={visuallyHiddenStyle}
    >
      {children}
    </StyledElement>
  );
  // Only an undefined `id` keeps the region in place; an empty string would still send it to the
  // body.
  return common.id === undefined ? region : <AtEndOfBody>{region}</AtEndOfBody>;
}

function AtEndOfBody({ children }: { children: ReactNode }) {
  // The body is kept in state because effects do not run during server rendering, where there is
  // no document. The first render therefore yields nothing, and the region appears in the render
  // that follows the effect.
  const [body, setBody] = useState<HTMLElement>();
  useEffect(() => setBody(document.body), []);
  return body && createPortal(children, body);
}
