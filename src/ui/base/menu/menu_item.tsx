/*
 * Renders one row of a menu as a list item around a plain box, a button or a link. `MenuItem`
 * settles which of the two nested elements carries the role and the id, then `MenuItemContent`
 * builds one set of props and picks the element that takes it. Role, direction and variant come
 * from the menu's context, so a row has to be rendered inside a menu. In a button or link, text
 * that no longer fits is repeated in a tooltip, unless the caller gives a tooltip label.
 */
import * as stylex from "@stylexjs/stylex";
import { type AriaRole, type ReactNode, type Ref, useId, useMemo } from "react";
import { useCanHover } from "../a11y/pointer_input_state.ts";
import { type Handle, unwrapHandle } from "../hooks/handles.ts";
import { assignRef } from "../hooks/merge_refs.ts";
import { PressableAnchor, PressableButton } from "../interaction/pressable/pressable_elements.tsx";
import type { NativeAnchorProps, PressProps } from "../interaction/pressable/pressable_props.ts";
import type { PressableTooltipProps } from "../interaction/pressable/with_pressable_tooltip.tsx";
import { WebBox } from "../layout/box/box.tsx";
import { flattenChildren } from "../layout/flatten_children.ts";
import { renderSlot, type Slot } from "../layout/slot.ts";
import { useKitSettings } from "../provider/kit_settings.ts";
import { kitTestId } from "../provider/test_ids.ts";
import { focusRing } from "../styles/focus_ring.ts";
import { color } from "../tokens/color.stylex.ts";
import { space } from "../tokens/shape.stylex.ts";
import { Text } from "../typography/text.tsx";
import { useOverflowDetection } from "../typography/use_overflow_detection.ts";
import { type MenuRole, useMenuSettings } from "./menu_context.ts";
import { menuRowStyles } from "./menu_row_styles.ts";

const styles = stylex.create({
  item: { display: "flex", minWidth: 0 },
  content: { display: "grid", flexGrow: 1, gridTemplateColumns: "minmax(0, 1fr)", minWidth: 0 },
  start: { textAlign: "start" },
  center: { textAlign: "center" },
  // With high contrast a ring marks the row under the pointer, since a faint fill could not.
  hoverRing: { boxShadow: { default: null, ":hover": `inset 0 0 0 1px ${color.borderControl}` } },
  noHoverFill: { "--fillHover": "transparent" },
  decoration: { display: "flex", flexShrink: 0, alignItems: "center", columnGap: space.u1 },
});

export interface MenuItemProps extends Omit<PressProps, "ref">, NativeAnchorProps, PressableTooltipProps {
  /** Children that are text serve as well. Other children take the place of the label and description. */
  label?: string;
  description?: string;
  /**
   * Limits the label alone; the description is not clamped.
   */
  lineClamp?: number;
  start?: Slot;
  end?: Slot;
  elementRef?: Ref<HTMLElement>;
}

/**
 * Gives the row's role by the menu's. `ownRole`, such as `menuitemcheckbox`, counts only in a
 * `menu` or `menubar`; in a `listbox` or `group` the row is an `option` whatever it asks for, and
 * under `navigation` or no role it gets none.
 */
function rowRoleIn(menuRole: MenuRole | undefined, ownRole: AriaRole = "menuitem"): AriaRole | undefined {
  if (menuRole === "menu" || menuRole === "menubar") return ownRole;
  return menuRole === "listbox" || menuRole === "group" ? "option" : undefined;
}

/** A row of a `Menu`: a link if it has `href`, a button if it has `onClick` or `disabled`, and else just a row. */
export function MenuItem({ id, role: ownRole, ...props }: MenuItemProps) {
  // With a role, the `li` steps aside as `none` and the inner element takes the role and the id.
  // Without one, the `li` keeps its list semantics and the id.
  const role = rowRoleIn(useMenuSettings("MenuItem").role, ownRole);
  return (
    <li role={role && "none"} id={role ? undefined : id} {...stylex.props(styles.item)}>
      <MenuItemContent {...props} role={role} id={role && id} />
    </li>
  );
}

function wrapMenuDecoration(decoration: Slot): ReactNode {
  const pieces = flattenChildren(renderSlot(decoration));
  // When there are no pieces the result is `false` and not an empty span, so no column gap appears
  // and `menuRowStyles` is told of no decoration.
  return pieces.length > 0 && <span {...stylex.props(styles.decoration)}>{pieces}</span>;
}

function MenuItemContent({
  label,
  description,
  lineClamp,
  children,
  elementRef,
  start,
  end,
  ...props
}: MenuItemProps) {
  const menu = useMenuSettings("MenuItem");
  const { enableHighColorContrast } = useKitSettings();
  const canHover = useCanHover();
  // For `href` and `disabled` mere presence counts: `disabled={false}` alone is enough to make the
  // row a button.
  const isInteractive = Boolean(props.onClick) || props.href !== undefined || props.disabled !== undefined;
  // `active` wins even when it is `false`; `selected` counts only while `active` is null or
  // undefined.
  const isSelected = props.active ?? props.selected;
  const labelId = useId();
  const descriptionId = useId();
  const isText = children == null || typeof children === "string" || typeof children === "number";
  // `label` comes before text children, and a number is turned into a string, so children of 0
  // show as "0".
  const text = isText ? (label ?? children?.toString()) : undefined;
  const hasLabel = isText && Boolean(label);
  const hasDescription = hasLabel && Boolean(description);
  const { ref: labelRef, isOverflowing } = useOverflowDetection(text, "onResize");
  const before = wrapMenuDecoration(start);
  const after = wrapMenuDecoration(end);

  // Kept the same while `elementRef` is, since React detaches and attaches again a ref callback
  // that changes between renders.
  const ref = useMemo(
    () => elementRef && ((node: HTMLElement | Handle | null) => assignRef(elementRef, unwrapHandle(node))),
    [elementRef],
  );

  // The caller's props are spread first, so the entries after them win, while `props.styles` ends
  // the style list to override the row's own styles.
  const row = {
    ...props,
    ref,
    testId: props.testId ?? kitTestId("menu-item"),
    ariaLabelledBy: hasLabel ? labelId : props.ariaLabelledBy,
    ariaDescribedBy: hasDescription ? descriptionId : props.ariaDescribedBy,
    styles: [
      menuRowStyles(menu, { hasStart: Boolean(before), hasEnd: Boolean(after) }),
      menu.direction === "horizontal" ? styles.center : styles.start,
      focusRing.inside,
      enableHighColorContrast &&
        isInteractive && [!isSelected && styles.noHoverFill, canHover && !props.disabled && styles.hoverRing],
      props.styles,
    ],
    children: (
      <>
        {before}
        <span {...stylex.props(styles.content)}>
          {isText ? (
            <Text
              ref={labelRef}
              id={hasLabel ? labelId : undefined}
              tagName="span"
              tone="inheritColor"
              alignment="inherit"
              lineClamp={lineClamp}
            >
              {text}
            </Text>
          ) : (
            children
          )}
          {hasDescription && (
            <Text
              id={descriptionId}
              tagName="span"
              size="small"
              tone={props.disabled ? "inheritColor" : "subtlest"}
              alignment="inherit"
            >
              {description}
            </Text>
          )}
        </span>
        {after}
      </>
    ),
  };

  if (!isInteractive) return <WebBox {...row} />;
  // A link wins over a button when both `href` and `onClick` are given.
  const PressableRow = props.href === undefined ? PressableButton : PressableAnchor;
  return (
    <PressableRow
      {...row}
      tone="tertiary"
      selected={isSelected}
      tooltipLabel={props.tooltipLabel ?? (isOverflowing ? text : undefined)}
    />
  );
}
