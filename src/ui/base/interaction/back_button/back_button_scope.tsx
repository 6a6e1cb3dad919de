/*
 * Mirrors nested scopes as a tree of `BackButtonNode`s. Each scope finds its parent through the
 * context and joins it while mounted; only a scope without a parent listens for the event, which
 * it dispatches through the tree, so that one press is not handled once per scope.
 */
import { createContext, type ReactNode, use, useEffect, useState } from "react";
import { useStableCallback } from "#ui/base/hooks/use_stable_callback.ts";
import { type BackButtonHandler, BackButtonNode } from "./back_button_node.ts";
import { useBackButtonEvent } from "./use_back_button_event.ts";

const BackButtonContext = createContext<BackButtonNode | undefined>(undefined);

/** Handles the platform's back button, unless a scope within it stops the event first. */
export function BackButtonScope({ onBack, children }: { onBack: BackButtonHandler; children?: ReactNode }) {
  const parent = use(BackButtonContext);
  const handler = useStableCallback(onBack);
  // Built once and kept, so it needs the stable `handler` to reach the `onBack` of later renders.
  const [node] = useState(() => new BackButtonNode(handler));

  useEffect(() => parent?.adopt(node), [parent, node]);
  useBackButtonEvent(parent ? undefined : () => node.dispatch());

  return <BackButtonContext value={node}>{children}</BackButtonContext>;
}
