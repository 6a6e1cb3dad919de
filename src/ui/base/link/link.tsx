import { Pressable, type PressableProps } from "../interaction/pressable/pressable.tsx";
import { createLinkComponent } from "./create_link_component.tsx";

/** A button that looks like a link in text. Its address is only shown, never followed. */
export function TextLinkButton({ href = "#", onClick, ...props }: PressableProps) {
  return (
    <Pressable
      {...props}
      role="button"
      href={href}
      onClick={(event) => {
        event.preventDefault();
        onClick?.(event);
      }}
    />
  );
}

/** A link in text, in any `variant`, to any kind of `LinkTarget`. */
export const Link = /*#__PURE__*/ createLinkComponent({
  anchor: Pressable,
  button: TextLinkButton,
  hrefForCallback: true,
});
