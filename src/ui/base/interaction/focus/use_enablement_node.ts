import { createContext, use, useLayoutEffect, useState } from "react";
import { EnablementNode } from "./enablement_node.ts";

/** The node of the enclosing lock, or else the page's root. */
export const EnablementContext = createContext(new EnablementNode());

/** A node under the enclosing lock's. It stays suppressed until its window is known, and so on a server. */
export function useEnablementNode(scope: object | undefined, disabled: boolean): EnablementNode {
  const parent = use(EnablementContext);
  const [node] = useState(() => new EnablementNode(parent));
  useLayoutEffect(() => scope && node.register(scope), [node, scope]);
  useLayoutEffect(() => node.setEnabled(!disabled), [node, disabled]);
  return node;
}
