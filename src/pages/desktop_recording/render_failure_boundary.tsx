import { defineMessages } from "#services/i18n/define_messages.ts";
import { Alert } from "#ui/base/feedback/alert.tsx";
import { TextLinkButton } from "#ui/base/link/link.tsx";
import { ErrorBoundary, type ErrorBoundaryProps } from "#ui/base/provider/error_boundary.ts";

const Messages = defineMessages({
  renderFailure: ["QCLTSw", "There was an issue on our end."],
  tryAgain: "Try again.",
});

interface Props extends Pick<ErrorBoundaryProps, "children" | "onError"> {
  /** Offers to try again. It runs before the children are mounted anew. */
  onRetry?(): void;
}

/** Shows a short apology in place of content that fails to render. */
export function RenderFailureBoundary({ onRetry, ...props }: Props) {
  function apologize({ reset }: { reset(): void }) {
    function retry() {
      onRetry?.();
      reset();
    }
    return (
      <Alert tone="critical" size="small">
        {Messages.renderFailure()}
        {onRetry && (
          <>
            {" "}
            <TextLinkButton onClick={retry}>{Messages.tryAgain()}</TextLinkButton>
          </>
        )}
      </Alert>
    );
  }
  return <ErrorBoundary {...props} fallbackRender={apologize} />;
}
