/** Whether this is how the shell fails a load whose page was closed under it. Other causes give it too. */
export function isInterruptedByClosing(error: unknown): boolean {
  return error instanceof Error && error.message.includes("ERR_FAILED (-2)");
}

/** To the shell, a page that comes with such a status has loaded. */
export function isErrorStatus(httpStatus: number): boolean {
  return httpStatus >= 400;
}
