import { Button } from "../button/button.tsx";
import { IconButton } from "../button/icon_button.tsx";
import { LinkButton, type LinkButtonProps } from "../button/link_button.tsx";
import { PressableAnchor, PressableButton } from "../interaction/pressable/pressable_elements.tsx";
import { createLinkComponent } from "./create_link_component.tsx";

// Each is an anchor where its `LinkTarget` has an address to go to, and a button where it only calls a function.

/** Looks like a `Button`, in any `variant`. */
export const ButtonLink = /*#__PURE__*/ createLinkComponent({ anchor: LinkButton, button: Button });

/** Looks like an `IconButton`. */
export const IconButtonLink = /*#__PURE__*/ createLinkComponent({
  anchor: (props: Omit<LinkButtonProps, "shape">) => <LinkButton {...props} shape="circle" />,
  button: IconButton,
});

/** Has no look of its own, as for a row or a card. */
export const PressableLink = /*#__PURE__*/ createLinkComponent({
  anchor: PressableAnchor,
  button: PressableButton,
});
