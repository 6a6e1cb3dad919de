/*
 * Translates stack frames that point into a batch of scripts into the file and line they came
 * from. `locate` walks the batch's files in order and takes off their line counts until the line
 * falls within one. The frame is then replaced and the change noted on the event. A frame that
 * cannot be placed stays as it was, and a missing line count or a line past the end is captured as
 * an event of its own.
 */
import type { Event, StackFrame } from "@sentry/core";
import { isObject } from "#base/guards.ts";
import { RewriteFramesWithEvent } from "../../errors/integrations/rewrite_frames_with_event.ts";
import { BATCH_PATH, splitBatch } from "./batch_urls.ts";
import { type ChunkTable, getLineCount } from "./chunk_table.ts";

const BATCH_HOST_PREFIX = "script-batching.";

type Position = Required<Pick<StackFrame, "filename" | "lineno">>;

/** Points the stack frames inside a batch back at the files that it was made of, whose source maps are known. */
export function createBatchLoadingIntegration(table: ChunkTable) {
  const rewriting = RewriteFramesWithEvent({
    iteratee(frame, event, client) {
      const position = locate(frame, table, (message) => {
        client.captureEvent({ message, level: "error", extra: { frame } });
      });
      if (!position) return frame;
      const rewritten = { ...frame, ...position };
      noteReplacement(event, frame, rewritten);
      return rewritten;
    },
  });
  return { ...rewriting, name: "BatchLoadingIntegration" };
}

function locate(
  frame: StackFrame,
  table: ChunkTable,
  report: (message: string) => void,
): Position | undefined {
  const url = URL.parse(frame.filename ?? "");
  if (!frame.lineno || !url?.host.startsWith(BATCH_HOST_PREFIX) || !url.pathname.startsWith(BATCH_PATH)) {
    return undefined;
  }
  let lineno = frame.lineno;
  for (const file of splitBatch(url.pathname.slice(BATCH_PATH.length))) {
    // A separator line precedes each file.
    lineno--;
    const lineCount = getLineCount(table, file);
    // Without this length the start of the next file is unknown. Files after the one that holds
    // the line are not looked up.
    if (lineCount === undefined) {
      report(`Unable to determine line count for file: ${file}`);
      return undefined;
    }
    if (lineno <= lineCount) {
      // For instance, `script-batching.pelko.example` becomes `static.pelko.example`.
      url.host = `static.${url.host.slice(BATCH_HOST_PREFIX.length)}`;
      url.pathname = `/web/${file}`;
      return { filename: url.href, lineno };
    }
    lineno -= lineCount;
  }
  report("Frame lineno longer than line count of all files.");
  return undefined;
}

function noteReplacement(event: Event, before: StackFrame, after: StackFrame): void {
  const describe = (frame: StackFrame) => [frame.filename, frame.lineno, frame.colno].join(":");
  // Frames of one event add to the same record, so earlier entries are carried over; a value that
  // is not an object is dropped.
  const earlier = event.extra?.dchReplace;
  const dchReplace = { ...(isObject(earlier) && earlier), [describe(before)]: describe(after) };
  event.extra = { ...event.extra, dchReplace };
}
