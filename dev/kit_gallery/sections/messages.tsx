/*
 * Shows text built from HTML strings, lists that shorten to fit, and screen reader announcements.
 * Anchors in a message are tied to their actions by id, and clicks on them go to an event log.
 * Announcements are normally heard and not seen, so `Transcript` can replace the shared announcer
 * with one that writes to the page. That replacement lasts while the component is mounted and
 * affects whatever else uses the same store.
 */
import { useEffect, useState } from "react";
import { createAnnouncer } from "#ui/base/a11y/announcer/announcer.ts";
import { useAnnounceOnChange, useAnnounceWhen } from "#ui/base/a11y/announcer/announcer_hooks.ts";
import { announcerInstanceStore } from "#ui/base/a11y/announcer/announcer_store.ts";
import { WebBox } from "#ui/base/layout/box/box.tsx";
import { HtmlMessageWithLinks } from "#ui/base/typography/html_message/html_message_with_links.tsx";
import { HtmlText, HtmlTextWithAnchors } from "#ui/base/typography/html_message/html_text.tsx";
import type { LinkAction } from "#ui/base/typography/html_message/message_links.ts";
import { Text } from "#ui/base/typography/text.tsx";
import { TruncatedList } from "#ui/base/typography/truncated_list/truncated_list.tsx";
import { Example, useEventLog } from "../example.tsx";

const TONES = ["regular", "semiBold", "subtle", "muted", "critical"] as const;
const NAMES = ["Posters", "Flyers", "Presentations", "Videos"];

function Anchors() {
  const { log, output } = useEventLog();
  // Keys must match the `data-anchor-id` values and the `getHref` arguments in the message below.
  // The "help" address holds double quotes and an ampersand on purpose: it ends up inside a
  // double-quoted `href`, where such characters matter.
  const links = new Map<string, LinkAction>([
    ["support", { type: "callback", navigate: () => log("navigate") }],
    ["help", { type: "browser", url: '#help?a="1"&b=2' }],
  ]);
  return (
    <Example title="Anchors" stacked>
      <Text>
        <HtmlMessageWithLinks
          links={links}
          onLinkClick={log}
          buildMessage={({ getHref }) =>
            `Please <a data-anchor-id="support" href="${getHref("support")}">contact support</a> or read the <a data-anchor-id="help" href="${getHref("help")}"><b>help</b></a>.`
          }
        />
      </Text>
      <HtmlTextWithAnchors
        onAnchorClick={log}
        message='Or <a data-anchor-id="fix-it" role="button" href="#">let us fix it</a>.'
      />
      {output}
    </Example>
  );
}

/** Prints what the kit would say, for as long as it is there. */
function Transcript() {
  const [said, setSaid] = useState("");
  // Runs once after mounting, so anything said before the box was ticked is not printed.
  useEffect(() => {
    // `String` turns the message into plain text for the state, whatever form the announcer passes
    // it in. A later message replaces the one shown.
    announcerInstanceStore.set(createAnnouncer((message) => setSaid(String(message))));
    // Puts the shared store back on unmounting. Otherwise announcements would keep going to the
    // state setter of a component that is gone.
    return () => announcerInstanceStore.reset();
  }, []);
  return <output aria-label="Transcript">{said}</output>;
}

function Announcements() {
  const [isPrinted, setIsPrinted] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const [text, setText] = useState("");
  useAnnounceWhen("Busy", isBusy, { priority: "high" });
  // The opposite condition to the line above, so ticking the box says "Busy" and clearing it says
  // "Done". `isBusy` starts false, which makes this condition true from the first render;
  // `skipInitial` keeps "Done" from being said on load.
  useAnnounceWhen("Done", !isBusy, { priority: "high", skipInitial: true });
  // Watches the text, not the message, so swapping one letter for another counts as a change
  // though the number stays the same. Typing "abc" quickly should give a single "3 typed" once 200
  // ms have passed without a change.
  useAnnounceOnChange(`${text.length} typed`, text, { debounce: 200 });
  return (
    <Example title="Announcements">
      <label>
        <input type="checkbox" checked={isBusy} onChange={() => setIsBusy(!isBusy)} /> Working
      </label>
      <input aria-label="Counted" value={text} onChange={({ target }) => setText(target.value)} />
      <label>
        <input type="checkbox" checked={isPrinted} onChange={() => setIsPrinted(!isPrinted)} /> Print instead
      </label>
      {isPrinted && <Transcript />}
    </Example>
  );
}

/**
 * The truncated lists hold the same four names at 400, 160 and 60 pixels, so less fits each time.
 * The remainder is formatted from the count left out: two hidden names read "+2".
 */
export default function Messages() {
  return (
    <>
      <Example title="Markup">
        {TONES.map((tone) => (
          <HtmlText key={tone} tone={tone} message={`A <a href="#">${tone}</a> link`} />
        ))}
        <HtmlText
          tagName="div"
          listStyle={{ type: "numbered" }}
          message="<ol><li>Open</li><li>Share</li></ol>"
        />
      </Example>
      <Anchors />
      <Example title="Truncated lists" stacked>
        {[400, 160, 60].map((width) => (
          <WebBox key={width} border="ui" style={{ width }}>
            <TruncatedList items={NAMES} formatRemainder={(count) => `+${count}`} testId="list" />
          </WebBox>
        ))}
      </Example>
      <Announcements />
    </>
  );
}
