import type { ErrorEvent } from "@sentry/core";
import { scrubAddressesIn } from "#base/url/scrub_addresses.ts";

/** A failed request's answer, and the names under which the SDKs keep parts of an address by themselves. */
const PRIVATE_MEMBERS = [
  "body",
  "endUserMessage",
  "query_string",
  "http.query",
  "http.fragment",
  "url.query",
  "url.fragment",
];

/** The SDKs copy all members of an error, and of its cause, into its event, so no field is taken on trust. */
export function scrubEvent(event: ErrorEvent): ErrorEvent {
  // The SDK's own working state is not data, and is not sent.
  const { sdkProcessingMetadata: _workingState, ...data } = event;
  return Object.assign({ ...event }, scrubAddressesIn(data, PRIVATE_MEMBERS));
}
