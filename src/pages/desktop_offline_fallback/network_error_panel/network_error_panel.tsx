/*
 * Shows why a page is missing, in two variants: the user is offline, or loading failed for another
 * reason. Both choose only an icon, a title and the details, and share one layout with the
 * picture, an optional error code and a reload button. Reloading itself is the caller's, through
 * `onReload`.
 */
import * as stylex from "@stylexjs/stylex";
import type { ReactNode } from "react";
import { Button } from "#ui/base/button/button.tsx";
import type { Icon } from "#ui/base/icons/create_icon.tsx";
import { CloudAlertIcon, CloudStrikethroughIcon } from "#ui/base/icons/icons.ts";
import { space } from "#ui/base/tokens/shape.stylex.ts";
import { HtmlMessageWithLinks } from "#ui/base/typography/html_message/html_message_with_links.tsx";
import { HtmlText } from "#ui/base/typography/html_message/html_text.tsx";
import type { LinkAction } from "#ui/base/typography/html_message/message_links.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import { CenteredPage } from "../skeleton/centered_page.tsx";
import { NetworkErrorMessages as Messages } from "./messages.ts";
import { UnreachableDesigns } from "./unreachable_designs.tsx";

/**
 * Ties the anchor in the message to its action in the `links` map, so both places must use this
 * same id.
 */
const SUPPORT_ANCHOR_ID = "contact-support-team";

/**
 * An error code can be one long word, hence `anywhere`. The button is 120px wide at least, yet in
 * a panel of 90px it settles for 90px instead of overflowing.
 */
const styles = stylex.create({
  // The room below lifts it to where the eye sees the middle.
  panel: { display: "grid", justifyItems: "center", gap: space.u3, maxWidth: 600, paddingBottom: "6vh" },
  texts: { display: "grid", gap: space.u1 },
  errorCode: { marginTop: space.u0_5, overflowWrap: "anywhere" },
  reload: { minWidth: "min(120px, 100%)" },
});

interface PanelProps {
  /** The platform's own words for what went wrong. */
  errorDescription: string | undefined;
  onReload(): void;
}

/**
 * The details contain a line break tag, so they go through `HtmlText` and not in as a plain
 * string.
 */
export function OfflinePanel(props: PanelProps) {
  return (
    <NetworkErrorPanel
      {...props}
      icon={CloudStrikethroughIcon}
      title={Messages.offlineTitle()}
      details={<HtmlText message={Messages.offlineDetails()} />}
    />
  );
}

/**
 * `supportLink` is taken out before the spread, since the shared panel has no such prop. The
 * message is built in a callback because the link's address comes from `getHref`, which the
 * component supplies.
 */
export function LoadErrorPanel({ supportLink, ...props }: PanelProps & { supportLink: LinkAction }) {
  return (
    <NetworkErrorPanel
      {...props}
      icon={CloudAlertIcon}
      title={Messages.loadErrorTitle()}
      details={
        <HtmlMessageWithLinks
          links={new Map([[SUPPORT_ANCHOR_ID, supportLink]])}
          buildMessage={({ getHref }) =>
            Messages.loadErrorDetails(SUPPORT_ANCHOR_ID, getHref(SUPPORT_ANCHOR_ID))
          }
        />
      }
    />
  );
}

/**
 * An undefined or empty description leaves out the whole line, not just the code. The line is
 * selectable, so that a user can copy it.
 */
function NetworkErrorPanel({
  icon,
  title,
  details,
  errorDescription,
  onReload,
}: PanelProps & { icon: Icon; title: string; details: ReactNode }) {
  return (
    <CenteredPage>
      <div {...stylex.props(styles.panel)}>
        <UnreachableDesigns icon={icon} />
        <div {...stylex.props(styles.texts)}>
          <Title size="small" tagName="h1" alignment="center">
            {title}
          </Title>
          <Text tone="subtle" alignment="center">
            {details}
          </Text>
          {errorDescription && (
            <Text size="small" tone="subtlest" alignment="center" selectable styles={styles.errorCode}>
              {Messages.errorCode(errorDescription)}
            </Text>
          )}
        </div>
        <Button variant="secondary" onClick={onReload} styles={styles.reload}>
          {Messages.reload()}
        </Button>
      </div>
    </CenteredPage>
  );
}
