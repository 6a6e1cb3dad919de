import { observer } from "mobx-react-lite";
import type { ComponentType, MouseEvent } from "react";
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { AnchorProps, LinkTarget } from "./link_target.ts";

interface LinkComponentOptions<AnchorComponentProps, ButtonComponentProps> {
  anchor: ComponentType<AnchorComponentProps>;
  /** Draws a link that only calls a function. */
  button: ComponentType<ButtonComponentProps>;
  /** Gives such a link its address all the same, to be shown and copied. */
  hrefForCallback?: boolean;
}

export type LinkComponentProps<Props> = Omit<Props, "href"> & { link: LinkTarget };

/** Makes a component that follows any kind of `LinkTarget`, and passes its other properties on. */
export function createLinkComponent<Props extends AnchorProps, ButtonProps>(
  options: LinkComponentOptions<Props, ButtonProps>,
): ComponentType<LinkComponentProps<Props>>;
export function createLinkComponent({
  anchor: Anchor,
  button: Button,
  hrefForCallback,
}: LinkComponentOptions<AnchorProps, AnchorProps>) {
  return observer(function Link({ link, onClick, target, ...props }: LinkComponentProps<AnchorProps>) {
    switch (link.type) {
      case "browser":
        return (
          <Anchor
            {...props}
            href={link.url}
            target={link.reload ? undefined : (target ?? link.target)}
            onClick={onClick}
          />
        );
      case "callback":
        return (
          <Button
            {...props}
            {...(hrefForCallback && { href: link.url })}
            onClick={(event) => {
              if (!isCancelledBy(onClick, event)) link.navigate();
            }}
          />
        );
      case "router":
        if (link.reload) return <Anchor {...props} href={link.to} onClick={onClick} />;
        return (
          <link.Link
            to={link.to}
            target={target ?? link.target}
            onClick={onClick}
            render={(routed) => <Anchor {...props} {...routed} />}
          />
        );
      default:
        throw new UnhandledCaseError(link);
    }
  });
}

/** Calls the handler. The event itself cannot tell who prevented it, since a link button always does. */
function isCancelledBy(onClick: AnchorProps["onClick"], event: MouseEvent<HTMLElement>): boolean {
  let isCancelled = false;
  onClick?.({
    ...event,
    isDefaultPrevented: () => event.isDefaultPrevented(),
    isPropagationStopped: () => event.isPropagationStopped(),
    persist: () => event.persist(),
    stopPropagation: () => event.stopPropagation(),
    preventDefault() {
      isCancelled = true;
      event.preventDefault();
    },
  });
  return isCancelled;
}
