/*
 * Renders a link through `TextLink` but supplies the anchor itself. `TextLink` hands its styles,
 * ARIA attributes and disabled state to `renderAnchor`, which adds the press handlers, the Space
 * key and the ref.
 */
import type { KeyboardEvent, MouseEvent } from "react";
import { createElementHandle } from "#ui/base/hooks/handles.ts";
import { useHandleRef } from "#ui/base/hooks/use_handle_ref.ts";
import { TextLink, type TextLinkProps } from "#ui/base/link/text_link.tsx";
import { mergeStyleProps } from "#ui/base/styles/style_list.ts";
import { type PressProps, pickPressHandlers } from "./pressable_props.ts";
import { type PressableTooltipProps, withPressableTooltip } from "./with_pressable_tooltip.tsx";

export interface PressableProps
  extends Omit<TextLinkProps, "renderAnchor">,
    Omit<PressProps, "onClick">,
    PressableTooltipProps {
  onClick?: (event: MouseEvent<HTMLElement> | KeyboardEvent<HTMLElement>) => void;
}

/**
 * Spread after the handlers, these undefined values take them off again. Hover and focus handlers
 * stay, so a tooltip can still open on a disabled link.
 */
const NOT_WHILE_DISABLED = {
  href: undefined,
  onClick: undefined,
  onKeyDown: undefined,
  onPointerDown: undefined,
  onPointerUp: undefined,
};

/** The anchor behind text links and link rows. With the role "button", Space activates it too. */
export const Pressable = withPressableTooltip(({ draggable = false, ...props }: PressableProps) => {
  const ref = useHandleRef(props.ref, createElementHandle);

  // The target check leaves alone a Space typed into something nested in the anchor.
  function onKeyDown(event: KeyboardEvent<HTMLElement>): void {
    if (
      event.key !== " " ||
      props.role !== "button" ||
      event.target !== event.currentTarget ||
      !props.onClick
    )
      return;
    // On an anchor, Space would scroll the page as well.
    event.preventDefault();
    // The handler receives the key event itself, hence the union in the type of `onClick`.
    props.onClick(event);
  }

  // Later spreads win. `pickPressHandlers` returns every name it knows, so even a missing handler
  // overrides one of the same name in `anchor`.
  return (
    <TextLink
      {...props}
      renderAnchor={({ ariaAttributes, styles, testId, disabled, href, ...anchor }) => (
        <a
          href={href}
          {...anchor}
          {...ariaAttributes}
          {...pickPressHandlers(props)}
          onKeyDown={onKeyDown}
          {...(disabled && NOT_WHILE_DISABLED)}
          {...mergeStyleProps(props, styles)}
          ref={ref}
          data-testid={testId}
          draggable={draggable}
          target={props.target}
        />
      )}
    />
  );
});
