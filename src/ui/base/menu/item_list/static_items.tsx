/*
 * The parts of a menu that can't be pressed: dividers, separators, titles and sections.
 * `MenuItemList` knows them by their type and gives their list items a matching role and class.
 */
import type { ReactNode } from "react";
import { Box } from "#ui/base/layout/box/box.tsx";
import { Divider } from "#ui/base/layout/divider.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";

/** A row of a `KeyboardMenu` that the keys pass over. */
export function DividerItem({
  id,
  className,
  children,
}: {
  id?: string;
  className?: string;
  children?: ReactNode;
}) {
  // The `tabIndex` that `KeyboardMenu` adds to each row is not taken up here, so the element stays
  // out of the Tab order.
  return (
    <div id={id} className={className}>
      {children}
    </div>
  );
}

export function MenuSeparator() {
  return <Divider role="none" spacing="1u" />;
}

export function MenuTitle({ title, subtitle }: { title: ReactNode; subtitle?: ReactNode }) {
  return (
    <Box paddingX="2u" paddingY="1u">
      <Title tagName="h1" size="small">
        {title}
      </Title>
      {subtitle && (
        <Box paddingBottom="0.5u">
          <Text tagName="h2" size="small" tone="subtlest">
            {subtitle}
          </Text>
        </Box>
      )}
    </Box>
  );
}

/**
 * The children stay inside the section's one list item. `MenuItemList` doesn't wrap them one by
 * one, and `KeyboardMenu` doesn't accept a section as a row.
 */
export function MenuSection({ id, text, children }: { id?: string; text: ReactNode; children?: ReactNode }) {
  return (
    <div id={id}>
      <Box paddingX="2u" paddingY="0.5u">
        <Text size="small" weight="bold" tone="subtle">
          {text}
        </Text>
      </Box>
      {children}
    </div>
  );
}
