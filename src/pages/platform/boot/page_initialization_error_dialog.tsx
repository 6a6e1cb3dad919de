// A chunk of its own, loaded only after a failed start.
import * as stylex from "@stylexjs/stylex";
import { useId } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Box } from "#ui/base/box/box.tsx";
import { ThemeRoot } from "#ui/base/root_container/theme_root.tsx";
import { Text } from "#ui/base/typography/text.tsx";
import { Title } from "#ui/base/typography/title.tsx";
import { MissingCapabilityError, MissingCapabilityMethodError } from "../host/capabilities.ts";

const Messages = defineMessages({
  problemsTitle: ["guY7ag", "We’re having some problems"],
  reopen: ["eUGHYg", "We can’t open Pelko right now. Close Pelko and try again."],
  refresh: ["idpShQ", "We can’t open Pelko right now. Refresh this page to try again."],
  updateTitle: ["Wnyw2Q", "It’s time for an update"],
  update: ["VxF86A", "To keep using Pelko, get the latest version of the app."],
});

const styles = stylex.create({
  page: { display: "grid", placeItems: "center", height: "100%" },
  panel: { maxWidth: "41.6rem" },
});

export function PageInitializationErrorDialog({ error }: { error: unknown }) {
  const isHostTooOld =
    error instanceof MissingCapabilityError || error instanceof MissingCapabilityMethodError;
  return isHostTooOld ? (
    <StartErrorDialog title={Messages.updateTitle()} description={Messages.update()} />
  ) : (
    <StartErrorDialog title={Messages.problemsTitle()} description={Messages.reopen()} />
  );
}

export function PageInitializationRefreshDialog() {
  return <StartErrorDialog title={Messages.problemsTitle()} description={Messages.refresh()} />;
}

/** It stands in place of the page, so there is nothing to dismiss it to. */
function StartErrorDialog({ title, description }: { title: string; description: string }) {
  const titleId = useId();
  return (
    <ThemeRoot appearance="classicAdaptive">
      <div role="dialog" aria-modal aria-labelledby={titleId} {...stylex.props(styles.page)}>
        <Box
          background="surface"
          border="ui"
          borderRadius="containerStandard"
          padding="3u"
          gap="1u"
          styles={styles.panel}
        >
          <Title id={titleId} size="small" tagName="h1">
            {title}
          </Title>
          <Text tone="subtle">{description}</Text>
        </Box>
      </div>
    </ThemeRoot>
  );
}
