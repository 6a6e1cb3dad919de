/*
 * Cuts buffered events into batches and shapes a batch into a request body. Splitting keeps the
 * order of the events and leaves out what one flush cannot take, so a caller may delete only what
 * came back. The events passed in are not changed; the request holds copies.
 */
import { AnalyticsEvent } from "#schemas/api/analytics/analytics_event.ts";
import type { RecordAnalyticsEventBatchRequest } from "#schemas/api/analytics/analytics_requests.ts";

const MAX_BATCHES = 2;
const MAX_BATCH_EVENTS = 250;
const MAX_BATCH_CHARACTERS = 256_000;

/** As many of the first events as one flush sends. An event that is too long for any batch travels alone. */
export function splitIntoBatches(events: readonly AnalyticsEvent[]): AnalyticsEvent[][] {
  const batches: AnalyticsEvent[][] = [];
  let characters = 0;
  for (const event of events) {
    const { length } = JSON.stringify(AnalyticsEvent.serialize(event));
    const batch = batches.at(-1);
    // `characters` counts the last batch only. With three events of about 100,000 characters, the
    // third would bring it to 300,000, so it opens a second batch.
    if (batch && batch.length < MAX_BATCH_EVENTS && characters + length <= MAX_BATCH_CHARACTERS) {
      batch.push(event);
      characters += length;
    } else if (batches.length < MAX_BATCHES) {
      batches.push([event]);
      characters = length;
    } else {
      // Stopping, and not looking for a smaller event further on, keeps the order.
      break;
    }
  }
  return batches;
}

/** With `shareExperiments`, the experiments that all events agree on are written once. */
export function createBatchRequest(
  events: readonly AnalyticsEvent[],
  { sentAt, shareExperiments }: { sentAt: string; shareExperiments: boolean },
): RecordAnalyticsEventBatchRequest {
  const commonExperiments = new Map(shareExperiments ? findCommonExperiments(events) : []);
  return {
    commonExperiments,
    events: events.map((event) => {
      const own = [...event.eventContext.experiments].filter(([name]) => !commonExperiments.has(name));
      return { ...event, eventContext: { ...event.eventContext, sentAt, experiments: new Map(own) } };
    }),
  };
}

function findCommonExperiments([first, ...others]: readonly AnalyticsEvent[]): [string, string][] {
  // A lone event has nobody to share with, so its experiments stay on the event.
  if (!first || others.length === 0) return [];
  return [...first.eventContext.experiments].filter(([name, variant]) =>
    others.every(({ eventContext }) => eventContext.experiments.get(name) === variant),
  );
}
