import { createContext, type ReactNode } from "react";

export const LinkColorOverride = createContext<string | undefined>(undefined);

/** Gives the coloured links within another colour, for a background on which their own would not show. */
export function LinkColorOverrideProvider({ color, children }: { color?: string; children?: ReactNode }) {
  return <LinkColorOverride value={color}>{children}</LinkColorOverride>;
}
