/*
 * Puts the link components side by side: text variants, kinds of target, links that look like
 * buttons, and QR codes. A link's behaviour comes from its target object, which is a browser
 * address, a callback or a router route, and the samples vary that object while the markup stays
 * much the same. Handlers write to an event log whose output is rendered in the same group, so the
 * effect of a click can be read next to the link.
 */
import { PlusIcon } from "#ui/base/icons/icons.ts";
import { ButtonLink, IconButtonLink, PressableLink } from "#ui/base/link/button_links.tsx";
import { Link, TextLinkButton } from "#ui/base/link/link.tsx";
import { LinkColorOverrideProvider } from "#ui/base/link/link_color_override.tsx";
import type { LinkTarget, RouterLinkProps } from "#ui/base/link/link_target.ts";
import { QrCodeImage } from "#ui/base/media/qr_code_image.tsx";
import { color } from "#ui/base/tokens/color.stylex.ts";
import { PageUrlQrCodePanel } from "#ui/infra/page_url_qr_code/page_url_qr_code_panel.tsx";
import { Example, useEventLog } from "../example.tsx";

const VARIANTS = ["regular", "semiBold", "critical", "muted", "subtle", "inheritColor", "unstyled"] as const;
/**
 * `as const` keeps `type` as the literal "browser" instead of a plain string, which a union told
 * apart by `type` needs. Being read-only, it can be shared, and the reloading sample spreads it
 * into a new object to add `reload`.
 */
const HELP = { type: "browser", url: "https://www.pelko.example/help" } as const;

/**
 * Calls the log hook for itself and renders that output in its own group, apart from the log of
 * the targets above.
 */
function ButtonLinks() {
  const { log, output } = useEventLog();
  return (
    <Example title="As buttons">
      <ButtonLink link={HELP} variant="primary">
        Get help
      </ButtonLink>
      <IconButtonLink
        link={{ type: "callback", navigate: () => log("navigate") }}
        icon={PlusIcon}
        ariaLabel="New design"
      />
      <PressableLink link={HELP} tone="tertiary" border="ui" padding="1.5u" borderRadius="elementStandard">
        A whole card
      </PressableLink>
      {output}
    </Example>
  );
}

/** The least that a router's link does: it keeps the browser from loading the address. */
function RouterLink({ to, render, onClick }: RouterLinkProps) {
  // The caller's `render` draws the anchor, and this adds the address and the click handler. With
  // a real `href`, the browser still treats it as a link, for example when copying its address.
  return render({
    href: to,
    onClick(event) {
      // Runs before the caller's handler, which therefore receives an event whose
      // `defaultPrevented` is already true. Without it the browser would follow the `href` and
      // change the address to `#route`.
      event.preventDefault();
      onClick?.(event);
    },
  });
}

export default function Links() {
  const { log, output } = useEventLog();
  // Two links share this target and differ in their `onClick`: one logs the click, the other
  // prevents the event's default. Comparing the log after pressing each shows what cancelling does
  // to `navigate`.
  const callback: LinkTarget = { type: "callback", url: "#shown", navigate: () => log("navigate") };
  return (
    <>
      <Example title="Variants">
        {VARIANTS.map((variant) => (
          <Link key={variant} link={HELP} variant={variant}>
            {variant}
          </Link>
        ))}
        <Link link={HELP} disabled>
          disabled
        </Link>
        <LinkColorOverrideProvider color={color.contentPositive}>
          <Link link={HELP}>overridden</Link>
        </LinkColorOverrideProvider>
      </Example>
      <Example title="Targets">
        <Link link={HELP} target="_blank" withExternalIcon>
          New tab
        </Link>
        <Link link={{ ...HELP, reload: true }} target="_blank">
          Reloading
        </Link>
        <Link link={callback} onClick={() => log("click")}>
          Callback
        </Link>
        <Link link={callback} onClick={(event) => event.preventDefault()}>
          Cancelled
        </Link>
        <Link link={{ type: "router", to: "#route", Link: RouterLink }} onClick={() => log("routed")}>
          Routed
        </Link>
        <TextLinkButton onClick={() => log("button")}>Link button</TextLinkButton>
        {output}
      </Example>
      <ButtonLinks />
      <Example title="QR codes">
        <QrCodeImage data={HELP.url} bordered title="Scan for help" />
        <span>Command or Ctrl with Alt, Shift and M shows this page’s address.</span>
        <PageUrlQrCodePanel hostname="gallery.pelko.example" />
      </Example>
    </>
  );
}
