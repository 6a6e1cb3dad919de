import { type ReactNode, useState } from "react";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Text } from "#ui/base/typography/text.tsx";

interface ExampleProps {
  /** Also the name of the group, by which tests find it. */
  title: string;
  /** Stacks the children, which otherwise wrap in a row. */
  stacked?: boolean;
  children: ReactNode;
}

export function Example({ title, stacked, children }: ExampleProps) {
  return (
    <Box gap="1u">
      <Text size="xsmall" weight="bold" tone="subtlest" textTransform="uppercase">
        {title}
      </Text>
      <Box
        role="group"
        ariaLabel={title}
        gap="1.5u"
        {...(stacked ? {} : { flexDirection: "row", flexWrap: "wrap", alignItems: "center" })}
      >
        {children}
      </Box>
    </Box>
  );
}

/** Prints what an example's callbacks reported, with commas between, for people and tests to read. */
export function useEventLog(): { log: (event: string) => void; output: ReactNode } {
  const [events, setEvents] = useState<string[]>([]);
  return {
    log: (event) => setEvents((earlier) => [...earlier, event]),
    output: <output aria-label="Events">{events.join(", ")}</output>,
  };
}
