/*
 * Shows badges, notification dots and progress bars in a range of tones, sizes and shapes. Nearly
 * all of it is drawn from constant props. The exception is the first progress bar, which takes its
 * value from state: its button advances that value, and its completion callback writes to the
 * event log drawn under the bars.
 */
import { useState } from "react";
import { Button } from "#ui/base/button/button.tsx";
import { Badge } from "#ui/base/feedback/badge/badge.tsx";
import { NewBadge } from "#ui/base/feedback/badge/new_badge.tsx";
import { NotificationDot } from "#ui/base/feedback/badge/notification_dot.tsx";
import { LabelledProgressBar } from "#ui/base/feedback/progress_bar/labelled_progress_bar.tsx";
import { ProgressBar } from "#ui/base/feedback/progress_bar/progress_bar.tsx";
import { CheckIcon, EnvelopeIcon } from "#ui/base/icons/icons.ts";
import { Example, useEventLog } from "../example.tsx";

function Progress() {
  // The log is given text, so the number that onComplete reports is turned into a string first.
  const { log, output } = useEventLog();
  // Each click adds 20 and wraps at 120: 40, 60, 80, 100, then 120 % 120 = 0. The modulus has to
  // be above 100, since with % 100 the value would fall to 0 instead of reaching 100, and the bar
  // would never be full.
  const [value, setValue] = useState(40);
  return (
    <Example title="Progress" stacked>
      <LabelledProgressBar
        label="Uploading"
        description="About a minute left"
        value={value}
        duration="short"
        onComplete={(reached) => log(String(reached))}
        end={
          <Button size="small" onClick={() => setValue((value + 20) % 120)}>
            Advance
          </Button>
        }
      />
      <LabelledProgressBar
        ariaLabel="Done"
        value={100}
        tone="success"
        thickness="1.5u"
        fillMode="fillFromZero"
      />
      <LabelledProgressBar ariaLabel="Failed" value={70} tone="critical" thickness="1u" disableAnimation />
      <ProgressBar ariaLabel="Waiting" value="indeterminate" thickness="0.5u" />
      {output}
    </Example>
  );
}

export default function Status() {
  // One element is used in four places, around one badge and three dots. That works because a
  // React element is just a description: each place mounts a button of its own. The last dot is
  // passed visible={false}, to show the anchor without its dot.
  const inbox = <Button icon={EnvelopeIcon} ariaLabel="Inbox" />;
  return (
    <>
      <Example title="Badges">
        <NewBadge />
        <NewBadge tone="feedbackHint" withIcon />
        <Badge tone="neutral" text="Draft" />
        <Badge tone="feedbackWarnSubtle" size="small" text="In review" />
        <Badge tone="feedbackPositiveSubtle" size="small" icon={<CheckIcon size="tiny" />} text="Approved" />
        <Badge tone="feedbackInfo" shape="circle" text="3" />
        <Badge
          tone="feedbackPositive"
          shape="circle"
          size="small"
          icon={<CheckIcon size="small" />}
          ariaLabel="Saved"
        />
        <Badge tone="feedbackCritical" text="12">
          {inbox}
        </Badge>
      </Example>
      <Example title="Dots">
        <NotificationDot />
        <NotificationDot tone="feedbackPositive" animation="pulse" />
        <NotificationDot tone="feedbackHint">{inbox}</NotificationDot>
        <NotificationDot anchorOffset="0.5u">{inbox}</NotificationDot>
        <NotificationDot anchorOffset="1u" visible={false}>
          {inbox}
        </NotificationDot>
      </Example>
      <Progress />
    </>
  );
}
