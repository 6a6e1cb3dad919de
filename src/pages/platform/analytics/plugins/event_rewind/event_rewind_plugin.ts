/*
 * Turns the events listed in REWIND_EVENTS into signals and hands them to the store, with a short
 * account of the network and of the editor. Other events stop at the first line of track. The
 * connection is read anew for each event, so a signal tells the state at that time, and the device
 * context goes along whole beside it.
 */
import { isObject } from "#base/guards.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import { cleanEventProperties } from "#services/analytics/events/definition.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import { networkStatusOf } from "../event_facts.ts";
import { EventRewindStore } from "./event_rewind_store.ts";
import { REWIND_EVENTS } from "./rewind_events.ts";
import { ANALYTICS_EVENT_SIGNAL, type NetworkInfo } from "./support_help_signal.ts";

const EDITING_SUMMARY_KEYS = [
  "design_version",
  "page_width",
  "page_height",
  "num_elements_in_page",
  "num_elements_or_items_in_design",
  "num_pages_in_design",
  "is_design_owner",
  "access_role",
];

/** What the browser estimates about the network. */
interface Connection {
  readonly downlink?: number;
  readonly effectiveType?: string;
  readonly saveData?: boolean;
  readonly type?: string;
}

/** Keeps the latest events on this machine for a support request. Nothing leaves, so it needs no consent. */
export class EventRewindPlugin implements AnalyticsPlugin {
  constructor(
    private readonly store: EventRewindStore,
    private readonly connection: Connection = {},
  ) {}

  static create(factory: IDBFactory): EventRewindPlugin {
    // Browsers without the Network Information API have no navigator.connection. The undefined
    // that comes back makes the constructor use its default of an empty object.
    return new EventRewindPlugin(new EventRewindStore(factory), Reflect.get(navigator, "connection"));
  }

  async track({ deviceContext, event, eventContext, properties }: ClientTrackEvent): Promise<void> {
    if (!REWIND_EVENTS.has(event)) return;
    // The editing context is summarized apart and the performance context dropped, so neither is
    // in the JSON text. With nothing else left that text is "{}", which the store still takes as
    // complete.
    const { editing_context: editingContext, performance_context: _, ...rest } = properties;
    await this.store.put(
      {
        eventName: event,
        timestamp: eventContext.createdAt,
        signalType: ANALYTICS_EVENT_SIGNAL,
        properties: JSON.stringify(rest),
        context: { network: this.describeNetwork(deviceContext), editingContext: summarize(editingContext) },
      },
      deviceContext,
    );
  }

  reset(): Promise<void> {
    return this.store.clearBuffer();
  }

  dispose(): void {
    this.store.close();
  }

  private describeNetwork(deviceContext: DeviceContext): NetworkInfo {
    const { downlink, effectiveType, saveData = false, type } = this.connection;
    // Used when the browser names no type, or an empty one. Wifi wins if the device context has
    // both.
    const hostType = (["wifi", "cellular"] as const).find((name) => deviceContext.network?.[name]);
    return {
      status: networkStatusOf(deviceContext),
      connectionType: type || hostType,
      networkType: effectiveType,
      downlink,
      saveData,
    };
  }
}

function summarize(editingContext: unknown): string | undefined {
  if (!isObject(editingContext)) return undefined;
  const summary = cleanEventProperties(
    Object.fromEntries(EDITING_SUMMARY_KEYS.map((key) => [key, editingContext[key]])),
  );
  // A summary without entries is left out rather than stored as "{}".
  return Object.keys(summary).length > 0 ? JSON.stringify(summary) : undefined;
}
