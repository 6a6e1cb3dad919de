import { use, useState } from "react";
import { defineMessages } from "#services/i18n/define_messages.ts";
import { Button } from "#ui/base/button/button.tsx";
import { writeToClipboard } from "#ui/base/interaction/clipboard.ts";
import { InputValueContext } from "../input_controls.ts";

const Messages = defineMessages({
  copy: ["URnvFw", "Copy"],
  copied: ["eD7PPw", "Copied!"],
});

export interface CopyInputButtonProps {
  tone?: "primary" | "secondary" | "tertiary";
  /** Called once the text is on the clipboard. */
  onCopy?: () => void;
}

export function CopyInputButton({ tone = "primary", onCopy }: CopyInputButtonProps) {
  const text = use(InputValueContext);
  const [isCopied, setIsCopied] = useState(false);

  async function copy(): Promise<void> {
    // A failure shows: the button goes on saying "Copy", and the text can still be copied by hand.
    const succeeded = await writeToClipboard(text).then(
      () => true,
      () => false,
    );
    setIsCopied(succeeded);
    if (succeeded) onCopy?.();
  }

  return (
    <Button variant={tone} size="small" onClick={copy} onBlur={() => setIsCopied(false)}>
      {isCopied ? Messages.copied() : Messages.copy()}
    </Button>
  );
}
