/*
 * Turns tracking calls into complete events and fans them out to the registered plugins. A call
 * first collects its event and device contexts and its properties; publish then adds the consent
 * and, if the event opened a session, puts a session-start event ahead of it. Interactions take a
 * path of their own, without publish. Plugins are kept as loading promises, and chaining on these
 * is what queues events for a plugin that is not ready. Calls without a result run through detach,
 * which reports their failures, while trackImmediate, pageAsync and reset leave failures to the
 * caller.
 */
import { reaction } from "mobx";
import { Snapshot } from "#base/async/context.ts";
import type { Disposer } from "#base/disposables.ts";
import type { BuildContext } from "#schemas/api/analytics/analytics_event.ts";
import type { DeviceContext } from "#schemas/api/analytics/device_context.ts";
import { OfflineStatus } from "#schemas/bootstrap/offline_status.ts";
import type { ErrorService } from "../errors/error_service.ts";
import type { InteractionPayload } from "../telemetry/interactions/interaction_payload.ts";
import type { AnalyticsClient, PageVisitDetails } from "./analytics_client.ts";
import type { TrackingConsent } from "./consent/tracking_consent.ts";
import type { TrackingConsentStatusStore } from "./consent/tracking_consent_status_store.ts";
import type { ClientEventContext, DeviceContextRetriever, EventContextRetriever } from "./contexts.ts";
import type { Urgency } from "./dispatch/dispatcher.ts";
import type { AnalyticsEventDefinition, EventProperties } from "./events/definition.ts";
import { PageVisitedEvent, SessionStartedEvent } from "./events/session_events.ts";
import { toInteractionEvent } from "./interaction_event.ts";
import type { AnalyticsPlugin, ClientTrackEvent } from "./plugins/analytics_plugin.ts";

/** These happen without the user, so they must not keep a session alive. */
const SESSIONLESS_EVENTS: ReadonlySet<string> = new Set(["editor_comment_reconnect_refresh_completed"]);

/** May rewrite an event's properties, to tie the event to the navigation that led to it. */
export interface NavigationCorrelator {
  /**
   * Gets the raw props. What it returns is used in place of the serialized properties, not merged
   * with them; undefined means that the definition serializes the props as usual.
   */
  addToTrackEventProperties?<Props>(
    definition: AnalyticsEventDefinition<Props>,
    props: Props,
    stack: string | undefined,
  ): Promise<EventProperties | undefined>;
  addToInteractionEventProperties(record: InteractionPayload): Promise<string>;
}

export interface ProductAnalyticsClientDeps {
  window: { readonly frameElement: object | null };
  deviceContextRetriever: DeviceContextRetriever;
  eventContextRetriever: EventContextRetriever;
  trackingConsentStatusStore: Pick<TrackingConsentStatusStore, "encodedTrackingConsent" | "trackingConsent">;
  errorService: Pick<ErrorService, "errorException">;
  buildContext?: BuildContext;
  navigationCorrelationIdProvider?: NavigationCorrelator;
  /**
   * Asked only for page visits whose details bring no correlation id.
   */
  readInboundCrossDomainCorrelationId?(): string | undefined;
}

type PluginCall = (plugin: AnalyticsPlugin) => void | Promise<void>;

/** Completes each event with its contexts and the consent, and hands it to plugins. It sends nothing itself. */
export class ProductAnalyticsClient implements AnalyticsClient {
  /**
   * Only grows. An event goes to the plugins that are listed when it is published, so one
   * registered after that misses it.
   */
  private readonly plugins: Promise<AnalyticsPlugin | undefined>[] = [];
  private readonly stopWatchingConsent: Disposer;

  constructor(private readonly deps: ProductAnalyticsClientDeps) {
    // A mobx reaction does not run its effect for the initial value, so plugins hear of later
    // changes only.
    this.stopWatchingConsent = reaction(
      () => deps.trackingConsentStatusStore.trackingConsent,
      (consent) => this.updatePluginsConsent(consent),
    );
  }

  /** Events that are tracked while the plugin's code loads reach it afterwards, in order. */
  registerPlugin(plugin: Promise<AnalyticsPlugin | undefined>): void {
    // Content blockers keep many a plugin from loading. That is no fault, and the others carry on.
    this.plugins.push(plugin.catch(() => undefined));
  }

  initialize(): void {}

  /**
   * NoInfer lets the definition alone decide Props. A wrong object is then a type error instead of
   * widening the type.
   */
  track<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): void {
    this.trackWithBuildContext(definition, props, this.deps.buildContext);
  }

  /**
   * Resolves when each plugin has loaded and handled the event or failed to. It rejects if the
   * event cannot be built, for example when the device context fails.
   */
  trackImmediate<Props>(definition: AnalyticsEventDefinition<Props>, props: NoInfer<Props>): Promise<void> {
    return this.trackAsyncV2(definition, props, this.deps.buildContext, { isImmediate: true });
  }

  /**
   * The build is passed on as given. Undefined means an unknown build and is not replaced by the
   * client's own.
   */
  trackWithBuildContext<Props>(
    definition: AnalyticsEventDefinition<Props>,
    props: NoInfer<Props>,
    buildContext: BuildContext | undefined,
  ): void {
    this.detach(this.trackAsyncV2(definition, props, buildContext));
  }

  legacyTrack(name: string, properties?: EventProperties): void {
    // Copied now because the event is published only after waits, during which the caller could
    // change its object. The copy is shallow, and missing properties become an empty record.
    this.detach(this.trackAsync(name, { ...properties }));
  }

  /** Unlike `trackImmediate`, it gives its caller nothing to wait for. */
  legacyTrackImmediate(name: string, properties?: EventProperties): void {
    this.legacyTrack(name, properties);
  }

  page(pageName: string, details?: PageVisitDetails): void {
    this.detach(this.pageAsync(pageName, details));
  }

  async pageAsync(pageName: string, details: PageVisitDetails = {}): Promise<void> {
    // Only OFFLINE gives "offline"; a missing status counts as "online". A correlation id in the
    // details wins over the inbound one.
    const visit = {
      pageName,
      initialNetworkStatus: details.initialOfflineStatus === OfflineStatus.OFFLINE ? "offline" : "online",
      navigationCorrelationId: details.navigationCorrelationId,
      pageLoadId: details.pageLoadId,
      analyticsCorrelationId:
        details.analyticsCorrelationId ?? this.deps.readInboundCrossDomainCorrelationId?.(),
      isIframeEmbedded: this.deps.window.frameElement !== null,
    } as const;
    await this.trackAsyncV2(PageVisitedEvent, visit, this.deps.buildContext);
  }

  unstable_trackInteraction(record: InteractionPayload): void {
    this.detach(this.trackInteractionAsync(record));
  }

  updateExperiments(experiments: ReadonlyMap<string, string>): void {
    this.deps.eventContextRetriever.updateExperiments?.(experiments);
  }

  restoreBootstrapExperiments(): void {
    this.deps.eventContextRetriever.restoreBootstrapExperiments?.();
  }

  async reset(): Promise<void> {
    // The retriever goes first. If its reset rejects, the caller gets that error and no plugin is
    // told.
    await this.deps.eventContextRetriever.reset();
    await this.applyPlugins((plugin) => plugin.reset?.());
  }

  /** Stops what the client and its plugins run by themselves. Calls that were already made still finish. */
  dispose(): void {
    this.stopWatchingConsent();
    // Goes out at once, whereas an event that still waits for its contexts is delivered later. A
    // plugin's track can therefore be called after its dispose.
    this.notifyPlugins((plugin) => plugin.dispose?.());
  }

  private async trackAsyncV2<Props>(
    definition: AnalyticsEventDefinition<Props>,
    props: Props,
    buildContext: BuildContext | undefined,
    urgency?: Urgency,
  ): Promise<void> {
    const { deviceContextRetriever, eventContextRetriever, navigationCorrelationIdProvider } = this.deps;
    const { eventType: event } = definition;
    // Must be taken before the first await, while the caller's async context is still current.
    const caller = new Snapshot();
    const eventContext = await eventContextRetriever.getEventContext({
      skipSession: SESSIONLESS_EVENTS.has(event),
    });
    const deviceContext = await deviceContextRetriever.getDeviceContext();
    // The stack is that of the client's own build, even if the event names another. Without a
    // correlator the result is undefined.
    const correlated = await navigationCorrelationIdProvider?.addToTrackEventProperties?.(
      definition,
      props,
      this.deps.buildContext?.stack,
    );
    const properties = { ...(correlated ?? definition.serializeEventProperties(props)) };
    await this.publish({ event, properties, eventContext, deviceContext, buildContext }, caller, urgency);
  }

  private async trackAsync(event: string, properties: EventProperties): Promise<void> {
    const { buildContext } = this.deps;
    const caller = new Snapshot();
    const [eventContext, deviceContext] = await this.getContexts();
    await this.publish({ event, properties, eventContext, deviceContext, buildContext }, caller);
  }

  /** A page forgets its async context at each wait. Plugins need the caller's, to tell which interaction is running. */
  private async publish(
    draft: Omit<ClientTrackEvent, "type" | "encodedConsent">,
    caller: Snapshot,
    urgency?: Urgency,
  ): Promise<void> {
    // Read after the waits, so an event carries the consent that holds when it is published, not
    // when it was tracked.
    const encodedConsent = this.deps.trackingConsentStatusStore.encodedTrackingConsent;
    const event: ClientTrackEvent = { type: "TRACK", ...draft, encodedConsent };
    // If design_open with id e1 opened the session, the list is session_started with a new id,
    // then design_open. Plugins are called in that order.
    const events = event.eventContext.isNewSession ? [this.toSessionStarted(event), event] : [event];
    // In order, but not one after the other: an immediate event cannot wait for the answer to the first.
    await Promise.all(
      events.map((each) => this.applyPlugins((plugin) => plugin.track?.(each, urgency), caller)),
    );
  }

  /**
   * Keeps the first event's consent and device context, but takes the client's own build. It
   * points back to that event by name and id. A context without a user id counts as logged out.
   */
  private toSessionStarted(initialEvent: ClientTrackEvent): ClientTrackEvent {
    const { eventContext } = initialEvent;
    return {
      ...initialEvent,
      event: SessionStartedEvent.eventType,
      eventContext: this.deps.eventContextRetriever.cloneWithNewEventId(eventContext),
      properties: SessionStartedEvent.serializeEventProperties({
        isUserLoggedOut: eventContext.userId === undefined,
        initialEventName: initialEvent.event,
        initialEventId: eventContext.eventId,
      }),
      buildContext: this.deps.buildContext,
    };
  }

  private async trackInteractionAsync(record: InteractionPayload): Promise<void> {
    const { buildContext, navigationCorrelationIdProvider } = this.deps;
    // The default applies when the correlator is absent and gives undefined; the record then keeps
    // its own properties.
    const [[eventContext, deviceContext], properties = record.properties] = await Promise.all([
      this.getContexts(),
      navigationCorrelationIdProvider?.addToInteractionEventProperties(record),
    ]);
    const event = toInteractionEvent(
      { ...record, properties },
      { eventContext, deviceContext, buildContext },
    );
    await this.applyPlugins((plugin) => plugin.trackInteraction?.(event));
  }

  private getContexts(): Promise<[ClientEventContext, DeviceContext]> {
    const { deviceContextRetriever, eventContextRetriever } = this.deps;
    return Promise.all([eventContextRetriever.getEventContext(), deviceContextRetriever.getDeviceContext()]);
  }

  private updatePluginsConsent(consent: TrackingConsent): void {
    this.notifyPlugins((plugin) => plugin.updateConsent?.(consent));
  }

  /** Waits for every plugin. One that fails troubles neither the others nor the caller. */
  private async applyPlugins(call: PluginCall, caller?: Snapshot): Promise<void> {
    // allSettled does not reject, so a plugin's failure ends here unreported.
    await Promise.allSettled(this.callPlugins(call, caller));
  }

  private notifyPlugins(call: PluginCall): void {
    // Each outcome is detached by itself: nothing is awaited, and here, unlike in applyPlugins,
    // each failing plugin is reported.
    for (const outcome of this.callPlugins(call)) this.detach(outcome);
  }

  /**
   * The default snapshot is taken at the call, before any waiting for a plugin. A plugin that did
   * not load is skipped, and a hook that throws at once becomes a rejection, because it runs
   * inside then.
   */
  private callPlugins(call: PluginCall, caller = new Snapshot()): Promise<void>[] {
    return this.plugins.map((loading) => loading.then((plugin) => plugin && caller.run(call, plugin)));
  }

  private detach(work: Promise<void>): void {
    work.catch((error) => this.deps.errorService.errorException(error));
  }
}
