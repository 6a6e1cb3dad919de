import type { ShellNotice, ShellReply } from "./messages.ts";

/** Sends to the launcher. The promise settles once the message has left, or cannot. */
export function tellLauncher(message: ShellNotice | ShellReply): Promise<void> {
  return new Promise((resolve) => {
    if (process.connected) process.send?.(message, () => resolve());
    else resolve();
  });
}

let isChangePending = false;
let nextChange = Promise.withResolvers<void>();

export const whenChanged = () => nextChange.promise;

/** Says that something a person could see has changed. The changes of one turn make one notice. */
export function reportChange(): void {
  if (isChangePending) return;
  isChangePending = true;
  setImmediate(() => {
    isChangePending = false;
    nextChange.resolve();
    nextChange = Promise.withResolvers();
    void tellLauncher({ type: "changed" });
  });
}
