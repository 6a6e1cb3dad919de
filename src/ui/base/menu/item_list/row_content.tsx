/*
 * Holds the look and the inner layout that menu rows share. `RowContent` draws the label with its
 * icon, and `RowEnd` the shortcut, check mark and submenu arrow after it; the button and link rows
 * put the two side by side in their own element. Icons and marks go through `Decoration`, which
 * gives them a common least width.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { CheckIcon, ChevronRightIcon } from "#ui/base/icons/icons.ts";
import type { KeyCombination } from "#ui/base/interaction/key_combinations/key_combination.ts";
import { Shortcut, type ShortcutProps } from "#ui/base/interaction/key_combinations/shortcut.tsx";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { unit } from "#ui/base/tokens/shape.stylex.ts";
import { textSizeStyles } from "#ui/base/typography/type_scale.ts";
import { menuRowStyles } from "../menu_row_styles.ts";

/**
 * `minWidth: 0` lets a long label shrink below its natural width, where it would otherwise push
 * the decorations out of the row.
 */
const styles = stylex.create({
  row: { textAlign: "start" },
  content: { flexGrow: 1, minWidth: 0 },
  decoration: { display: "flex", flexShrink: 0, justifyContent: "center", minWidth: `calc(${unit.u} * 3)` },
});

/**
 * Exported for rows that are drawn elsewhere, such as the pressable items and the loading
 * placeholder.
 */
export const itemRowStyles = [menuRowStyles({ variant: "regular" }), styles.row, textSizeStyles.medium];

export interface RowContentProps {
  icon?: Icon;
  iconPosition?: "start" | "end";
  children?: ReactNode;
}

export interface RowEndProps {
  /** False keeps the check mark's place free. */
  checked?: boolean;
  /**
   * Only shown. Nothing here listens for the keys.
   */
  shortcut?: KeyCombination;
  shortcutSize?: ShortcutProps["size"];
  compactShortcut?: boolean;
  /**
   * Draws the arrow and nothing more; `ariaHasPopup` is what makes a `ClickableItem` expandable.
   */
  hasSubmenu?: boolean;
}

/**
 * Keeps its width when empty, which is how an unchecked row reserves space.
 */
function Decoration({ children }: { children?: ReactNode }) {
  return <span {...stylex.props(styles.decoration)}>{children}</span>;
}

/**
 * The icon is renamed with a capital because JSX takes a lowercase name for an HTML tag.
 */
export function RowContent({ icon: RowIcon, iconPosition = "start", children }: RowContentProps) {
  const icon = RowIcon && (
    <Decoration>
      <RowIcon size="medium" />
    </Decoration>
  );
  return (
    <>
      {iconPosition === "start" && icon}
      <span {...stylex.props(styles.content)}>{children}</span>
      {iconPosition === "end" && icon}
    </>
  );
}

/**
 * `checked` has three states: true draws the mark, false an empty place of the same least width,
 * and undefined nothing at all.
 */
export function RowEnd({ checked, shortcut, shortcutSize, compactShortcut, hasSubmenu }: RowEndProps) {
  return (
    <>
      {checked === false && <Decoration />}
      {shortcut && (
        <Decoration>
          <Shortcut combination={shortcut} size={shortcutSize} compact={compactShortcut} />
        </Decoration>
      )}
      {checked && (
        <Decoration>
          <CheckIcon size="small" />
        </Decoration>
      )}
      {hasSubmenu && (
        <Decoration>
          <ChevronRightIcon size="small" />
        </Decoration>
      )}
    </>
  );
}

/** Laid out like the other rows, but not to be pressed. */
export function MenuItemRow({
  id,
  className,
  ...content
}: RowContentProps & { id?: string; className?: string }) {
  // A plain element with no role, handlers or Tab stop, so only the styles make it look like a
  // row.
  return (
    <div id={id} {...mergeStyleProps({ className }, itemRowStyles)}>
      <RowContent {...content} />
    </div>
  );
}
