import { useState } from "react";
import { Alert } from "#ui/base/alert/alert.tsx";
import { FieldMessage } from "#ui/base/form/field_message.tsx";
import { Example } from "../example.tsx";

export default function Alerts() {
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
      <Example title="Field messages" stacked>
        <FieldMessage>Between 40 and 8000 pixels.</FieldMessage>
        <FieldMessage tone="warn">This will print at a low resolution.</FieldMessage>
        <FieldMessage tone="critical">{["The width is too small.", "The height is missing."]}</FieldMessage>
      </Example>
    </>
  );
}
