/*
 * Shows alerts and field messages in their tones and sizes, and lets a person or a test break
 * components inside error boundaries. `Fragile` is the part that breaks, shared by `Boundaries`
 * and `Retry`, which print what their callbacks report through `useEventLog`. The gallery's entry
 * takes the default export as the section's content.
 */
import { type ReactNode, useState } from "react";
import { RenderFailureBoundary } from "#pages/desktop_recording/render_failure_boundary.tsx";
import { Button } from "#ui/base/button/button.tsx";
import { Alert } from "#ui/base/feedback/alert.tsx";
import { FieldMessage } from "#ui/base/form/field_message.tsx";
import { ErrorBoundary, ErrorBoundaryRethrowContext } from "#ui/base/provider/error_boundary.ts";
import { Example, useEventLog } from "../example.tsx";

function Fragile({ children }: { children: ReactNode }) {
  const [isBroken, setIsBroken] = useState(false);
  // React's boundaries catch errors from rendering but not from event handlers, so the click only
  // sets the state and the next render throws. The state is lost when a boundary replaces this
  // component, so a fresh mount is whole again.
  if (isBroken) throw new Error("Broken on purpose");
  return <Button onClick={() => setIsBroken(true)}>{children}</Button>;
}

function Boundaries() {
  const { log, output } = useEventLog();
  // The first button fails within the inner boundary, and the rest stays usable. The second sits
  // under the rethrow context, so its error passes the nearest boundary and reaches the outer one,
  // whose fallback replaces both buttons. The log is outside that boundary and therefore outlives
  // the failure.
  return (
    <Example title="Error boundaries">
      <ErrorBoundary
        onError={() => log("outer")}
        fallbackRender={({ reset }) => <Button onClick={reset}>Start over</Button>}
      >
        <ErrorBoundary onError={() => log("inner")} fallback="This part failed.">
          <Fragile>Break a part</Fragile>
        </ErrorBoundary>
        <ErrorBoundaryRethrowContext value>
          <ErrorBoundary fallback="This is never shown.">
            <Fragile>Break it all</Fragile>
          </ErrorBoundary>
        </ErrorBoundaryRethrowContext>
      </ErrorBoundary>
      {output}
    </Example>
  );
}

function Retry() {
  const { log, output } = useEventLog();
  // `onRetry` only writes to the log here, and bringing the children back is left to the boundary.
  return (
    <Example title="Trying again">
      <RenderFailureBoundary onRetry={() => log("retry")}>
        <Fragile>Break for a while</Fragile>
      </RenderFailureBoundary>
      {output}
    </Example>
  );
}

function LateAlert() {
  const [text, setText] = useState("");
  // The alert is mounted empty and only its text changes, unlike the others, which appear together
  // with their text.
  return (
    <Example title="A text that comes late">
      <Alert tone="critical" size="small" showIcon>
        {text}
      </Alert>
      <Button size="small" onClick={() => setText("The disk is full.")}>
        Find out why
      </Button>
    </Example>
  );
}

export default function Alerts() {
  // Nothing sets this back, so a dismissed alert returns only when the section is mounted anew.
  const [isDismissed, setIsDismissed] = useState(false);
  return (
    <>
      <Example title="Alerts" stacked>
        <Alert tone="neutral">Designs open in a new tab.</Alert>
        <Alert tone="positive" title="Saved.">
          Your recording is in your uploads.
        </Alert>
        {!isDismissed && (
          <Alert tone="info" dismissible onDismiss={() => setIsDismissed(true)}>
            An update is ready to install.
          </Alert>
        )}
        <Alert tone="warn" rounded={false}>
          You have one minute left.
        </Alert>
        <Alert tone="critical" title="Upload failed.">
          Check your connection.
        </Alert>
      </Example>
      <Example title="Small alerts" stacked>
        <Alert tone="info" size="small">
          Sizes are rounded to whole pixels.
        </Alert>
        <Alert tone="warn" size="small" showIcon dismissible>
          Your microphone is muted.
        </Alert>
      </Example>
      <LateAlert />
      <Example title="Field messages" stacked>
        <FieldMessage>Between 40 and 8000 pixels.</FieldMessage>
        <FieldMessage tone="warn">This will print at a low resolution.</FieldMessage>
        <FieldMessage tone="critical">{["The width is too small.", "The height is missing."]}</FieldMessage>
      </Example>
      <Boundaries />
      <Retry />
    </>
  );
}
