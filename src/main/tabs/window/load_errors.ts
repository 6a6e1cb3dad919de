/** Whether this is how the shell fails a load whose page was closed under it. Other causes give it too. */
export function isInterruptedByClosing(error: unknown): boolean {
  return error instanceof Error && error.message.includes("ERR_FAILED (-2)");
}
