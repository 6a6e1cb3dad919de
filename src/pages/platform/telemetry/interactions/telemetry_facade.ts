/*
 * Wraps the interaction SDK in functions and hooks that page code can call at any time. Calls that
 * run the caller's code go to the controller's `runTracedOperation`, or straight to that code when
 * measuring is off. The remaining calls mostly pass through `call`, which guards the SDK work and
 * gives undefined when there is no enabled SDK. Interactions and page loads share one path and
 * differ in how they describe themselves once their scope is open. The helpers at the end turn
 * such a runner into a function wrapper or decorator.
 */
import { useLayoutEffect, useRef } from "react";
import type {
  TelemetryContextController,
  TraceOptions,
} from "#services/telemetry/interactions/control/telemetry_context_controller.ts";
import type {
  DomainContext,
  DomainContextProvider,
} from "#services/telemetry/interactions/domain_contexts.ts";
import {
  InteractedEvent,
  PageLoadedEvent,
  type PageLoadedProps,
} from "#services/telemetry/interactions/interaction_events.ts";
import type { MarkerKind } from "#services/telemetry/interactions/interaction_payload.ts";
import { createMarker, type Marker, markerName } from "#services/telemetry/interactions/markers.ts";
import type { InteractionAttributes } from "#services/telemetry/interactions/scope/interaction_span_record.ts";
import type {
  ReplacedUserOperation,
  TrackEventRecord,
} from "#services/telemetry/interactions/scope/telemetry_context_store.ts";
import type { TelemetrySdk } from "#services/telemetry/interactions/telemetry_sdk.ts";

/**
 * `requiredMarkers` decides when the interaction succeeds; `timeoutMs` is mandatory here, so each
 * interaction has a limit.
 */
export interface InteractionOptions extends Pick<TraceOptions, "name" | "requiredMarkers" | "startTime"> {
  /** The limit of the whole interaction, and of its first span. */
  timeoutMs: number;
}

export interface PageLoadOptions extends InteractionOptions {
  properties?: PageLoadedProps;
  captureTrackEvents?: boolean;
  /** While the page loads, calls made outside of any interaction count for the page load. */
  registerFallbackScope?: boolean;
}

/** Traces every call of a function. It also serves as a method decorator. */
type Wrapper = <This, Args extends unknown[], R>(
  fn: (this: This, ...args: Args) => R,
) => (this: This, ...args: Args) => R;
/**
 * The shape shared by `trace`, `traceInteraction` and `traceRender`, which lets one helper make
 * wrappers from all of them.
 */
type Runner<Options> = <R>(options: Options, fn: () => R) => R;

/**
 * How page code measures interactions. Each call asks anew whether that is enabled, so wrappers can be made at any
 * time. While it is not, functions run plainly and all else does nothing. Only the caller's own code can throw.
 */
export function createTelemetryFacade(getSdk: () => TelemetrySdk | undefined) {
  // The SDK is fetched again on each call because it may not exist yet when the facade is created
  // or a method is decorated.
  function enabledSdk(): TelemetrySdk | undefined {
    const sdk = getSdk();
    return sdk?.config.isEnabled ? sdk : undefined;
  }

  // For SDK work only: a caller's function must not run in here, as its own errors have to reach
  // the caller and not the guard. The result may be undefined, so callers must allow for that.
  function call<R>(
    name: string,
    work: (controller: TelemetryContextController, sdk: TelemetrySdk) => R,
  ): R | undefined {
    const sdk = enabledSdk();
    return sdk?.config.guard(`Error calling ${name}:`, () => work(sdk.controller, sdk));
  }

  // Goes around `call` because `fn` must run and return its result even when nothing is measured.
  function trace<R>(options: TraceOptions, fn: () => R): R {
    const sdk = enabledSdk();
    return sdk ? sdk.controller.runTracedOperation(options, fn) : fn();
  }

  function runInteraction<R>(
    { name, requiredMarkers, startTime, timeoutMs }: InteractionOptions,
    describe: (sdk: TelemetrySdk) => void,
    fn: () => R,
  ): R {
    const sdk = enabledSdk();
    // With measuring off, `describe` is skipped as well, so no event or fallback scope is set up.
    if (!sdk) return fn();
    return sdk.controller.runTracedOperation(
      { name, requiredMarkers, startTime, timeoutMs, newInteraction: true },
      () => {
        // These calls act on the interaction in scope, so they have to happen inside the callback.
        // They come before `fn`, which may already mark, fail or cancel.
        describe(sdk);
        sdk.controller.setInteractionName(name);
        // The options above limit the first span; this sets the same limit for the interaction as
        // a whole.
        sdk.controller.setTelemetryContextTimeout(timeoutMs);
        return fn();
      },
    );
  }

  function traceInteraction<R>(options: InteractionOptions, fn: () => R): R {
    return runInteraction(
      options,
      ({ controller }) => controller.setInteractionEvent(InteractedEvent, {}),
      fn,
    );
  }

  function tracePageLoad<R>(options: PageLoadOptions, fn: () => R): R {
    function describe({ controller, currentScope }: TelemetrySdk): void {
      if (options.registerFallbackScope) currentScope.registerAsFallback();
      // A page load leaves track events out unless the caller asks for them.
      controller.setCaptureTrackEvents(options.captureTrackEvents ?? false);
      controller.setInteractionEvent(PageLoadedEvent, options.properties ?? {});
    }
    return runInteraction(options, describe, fn);
  }

  // The render runs between two guarded calls and outside both, so its errors go to the caller
  // unchanged. If it throws, the lines after it are skipped: the span is not ended as "ok" and the
  // marker is not set.
  function traceRender<R>({ marker }: { marker: Marker }, render: () => R): R {
    const span = call("maybeStartSpan", (controller) => controller.startSpan({ name: markerName(marker) }));
    const result = render();
    call("maybeEndSpan", (controller) => {
      // There is no span when measuring was off at the start. The marker is still set if it is on
      // by now.
      if (span) controller.endSpan(span, "ok");
      controller.mark(marker, undefined, "render");
    });
    return result;
  }

  function mark(marker: Marker, kind?: MarkerKind): void {
    call("mark", (controller) => controller.mark(marker, undefined, kind));
  }

  function addRequiredMarkers(markers: readonly Marker[]): void {
    call("addRequiredMarkers", (controller) => controller.addRequiredMarkers(markers));
  }

  /** Adds them once for each instance of the component. */
  function useRequiredMarkers(markers: readonly Marker[]): void {
    const hasAdded = useRef(false);
    // The flag is set only after this check, so a component first rendered while measuring is off
    // adds its markers on a later render.
    if (hasAdded.current || !enabledSdk()) return;
    hasAdded.current = true;
    addRequiredMarkers(markers);
  }

  /** Marks after every commit of the component. */
  function useRenderMarker({ marker }: { marker: Marker }): void {
    // Without a dependency array the effect runs again after each commit.
    useLayoutEffect(() => mark(marker, "render"));
  }

  return {
    trace: runOrWrap(trace),
    mark,
    markWithTime: (marker: Marker, time: number, kind?: MarkerKind) =>
      call("markWithTime", (controller) => controller.mark(marker, time, kind)),
    skipRequired: (marker: Marker) => call("skipRequired", (controller) => controller.skipRequired(marker)),
    addRequiredMarkers,
    useRequiredMarkers,
    useRenderMarker,
    render: (options: { marker: Marker }) => wrapperOf(traceRender, options),
    // The fallback returns the caller's own promise, so awaiting the result works whether or not
    // measuring is on.
    waitFor: <T>(options: { name: string; timeoutMs?: number }, promise: Promise<T>) =>
      enabledSdk()?.controller.waitFor(options, promise) ?? promise,
    setDomainContext: <Props extends object>(context: DomainContext<Props>, properties: Props) =>
      call("setDomainContext", (controller) => controller.setDomainContext(context, properties)),
    setReplacedUserOperation: (operation: ReplacedUserOperation) =>
      call("setReplacedUserOperation", (controller) => controller.setReplacedUserOperation(operation)),
    setSpanAttributes: (attributes: InteractionAttributes) =>
      call("setSpanAttributes", (controller) => controller.setSpanAttributes(attributes)),
    addToMetric: (name: string, amount: number) =>
      call("addToMetric", (controller) => controller.addToMetric(name, amount)),
    cancelInteraction: () => call("cancelInteraction", (controller) => controller.cancelInteractionEvent()),
    traceInteraction: runOrWrap(traceInteraction),
    tracePageLoad,
    createMarker,
    // Providers are registered on the SDK itself and not on an interaction, so this needs no
    // scope.
    registerDomainContextProvider: <Props extends object>(provider: DomainContextProvider<Props>) =>
      call("registerDomainContextProvider", (_, sdk) => sdk.domainContextProviders.register(provider)),
    captureTrackEvent: (record: TrackEventRecord) =>
      call("captureTrackEvent", (controller) => controller.captureTrackEvent(record)),
    // Gives undefined while measuring is off.
    getActiveTraceId: () => call("getActiveTraceId", (controller) => controller.getActiveTraceId()),
    getInteractionHandle: () => call("getInteractionHandle", (controller) => controller.getPublicHandle()),
  };
}

/**
 * The inner function is not an arrow function, so it receives the `this` of each call and a
 * decorated method still sees its instance. The options are fixed once, while `run` decides on
 * each call whether to measure.
 */
function wrapperOf<Options>(run: Runner<Options>, options: Options): Wrapper {
  return (fn) =>
    function (...args) {
      return run(options, () => fn.apply(this, args));
    };
}

/** With a function, the result runs it; without one, it answers with a wrapper. */
function runOrWrap<Options>(run: Runner<Options>) {
  function traced(options: Options): Wrapper;
  function traced<R>(options: Options, fn: () => R): R;
  function traced(options: Options, fn?: () => unknown): unknown {
    // The presence of `fn` picks the form: `trace(options, fn)` runs now, and `trace(options)`
    // returns a wrapper to apply later.
    return fn ? run(options, fn) : wrapperOf(run, options);
  }
  return traced;
}
