import { type ReactNode, useId, useState } from "react";
import { StyledElement } from "../styles/styled_element.ts";

export interface ClientConditionalProps {
  condition: () => boolean;
  /** False hides the markup of a server until the client has decided. */
  visibleOnServer?: boolean;
  tagName?: keyof HTMLElementTagNameMap;
  children?: ReactNode;
}

/** A region that a server always fills, and that a client keeps only while the condition holds. */
export function ClientConditional({ condition, visibleOnServer, tagName, children }: ClientConditionalProps) {
  const id = useId();
  const isClient = typeof document !== "undefined";
  const isShown = !isClient || condition();

  // Makes the server's markup match the first render, before hydration compares the two.
  useState(() => {
    const rendered = isClient ? document.getElementById(id) : null;
    if (!isShown) rendered?.replaceChildren();
    rendered?.removeAttribute("style");
  });

  return (
    <StyledElement
      tagName={tagName}
      id={id}
      style={!isClient && visibleOnServer === false ? { display: "none" } : undefined}
    >
      {isShown && children}
    </StyledElement>
  );
}
