import { defineMessages } from "#services/i18n/define_messages.ts";
import { LiveRegion } from "../a11y/live_region.tsx";
import { ClientConditional } from "../provider/client_conditional.tsx";

const Messages = defineMessages({
  opensInNewTab: ["VSJwUw", "(opens in a new tab or window)"],
});

/** Keeps the line from breaking between a link's last word and what follows it. */
export const WORD_JOINER = "\u2060";

/** A page in a new tab gets no hold of the one that opened it, unless the caller says otherwise. */
export function relFor(target: string | undefined, rel: string | undefined): string | undefined {
  return rel ?? (target === "_blank" ? "noopener" : undefined);
}

/** Warns those who cannot see it happen that a link with this target opens another tab. */
export function NewTabHint({ target, noBreak = false }: { target?: string; noBreak?: boolean }) {
  if (!target) return null;
  return (
    <ClientConditional tagName="span" condition={() => target === "_blank"}>
      {noBreak && WORD_JOINER}
      <LiveRegion tagName="span">{Messages.opensInNewTab()}</LiveRegion>
    </ClientConditional>
  );
}
