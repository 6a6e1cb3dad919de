/*
 * Checks both ways of rewriting frames, by root and by function, and that a failure in the
 * function costs nothing of the event.
 */
import type { Event } from "@sentry/core";
import { expect, it } from "vitest";
import { RewriteFramesWithEvent } from "./rewrite_frames_with_event.ts";

const client = { captureEvent: () => "" };
/**
 * The second exception has no stack trace, and has to come through unchanged.
 */
const eventWith = (...filenames: (string | undefined)[]): Event => ({
  exception: { values: [{ stacktrace: { frames: filenames.map((filename) => ({ filename })) } }, {}] },
});

it("replaces the root where a file name begins with it", () => {
  const event = eventWith("/opt/a.js", "/usr/opt/b.js", undefined);
  expect(RewriteFramesWithEvent({ root: "/opt/" }).processEvent(event, {}, client)).toEqual(
    eventWith("app:///a.js", "/usr/opt/b.js", undefined),
  );
});

it("leaves the whole event as it was when one frame fails", () => {
  const integration = RewriteFramesWithEvent({
    iteratee({ filename }, event) {
      if (!filename) throw new Error("No name");
      // This lands on the integration's shallow copy. The second frame then throws, and the
      // original comes back without `extra`.
      event.extra = { seen: filename };
      return { filename: "rewritten" };
    },
  });
  expect(integration.processEvent(eventWith("a.js", undefined), {}, client)).toEqual(
    eventWith("a.js", undefined),
  );
});
