import type { ErrorEvent } from "@sentry/core";

const REDACTED = "<REDACTED>";

/** Messages about files hold paths, and paths hold the name of the person at the machine. */
export function scrubHomeDirectory(event: ErrorEvent, username: string): void {
  if (!username) return;
  const scrub = (text: string) => text.replaceAll(username, REDACTED);
  event.message &&= scrub(event.message);
  for (const exception of event.exception?.values ?? []) exception.value &&= scrub(exception.value);
  const details = event.contexts?.Error;
  if (typeof details?.path === "string") details.path = scrub(details.path);
}
