/*
 * Builds the parts of interaction telemetry and connects them through one shared configuration and
 * one `CurrentScope`. Work enters through the controller, the tracing capture or the error
 * handlers. A closed span is passed on to the lifecycle, which holds the dispatcher that sends the
 * event of a finished scope. Each call makes a separate set of parts with its own state.
 */
import type { ErrorService } from "#services/errors/error_service.ts";
import type { VisibilityHistory } from "../visibility_history.ts";
import { ErrorController } from "./control/error_controller.ts";
import { ScopeLifecycle } from "./control/scope_lifecycle.ts";
import { SpanController } from "./control/span_controller.ts";
import { TelemetryContextController } from "./control/telemetry_context_controller.ts";
import { TracingApiCapture } from "./control/tracing_api_capture.ts";
import { DomainContextProviderRegistry } from "./domain_contexts.ts";
import { EventBuilder } from "./event/event_builder.ts";
import { EventDispatcher } from "./event/event_dispatcher.ts";
import { CurrentScope } from "./scope/current_scope.ts";
import { TelemetryConfig } from "./telemetry_config.ts";

/**
 * Derived from the factory, so a change to the object it returns changes this type as well.
 */
export type TelemetrySdk = ReturnType<typeof createTelemetrySdk>;

/** The interaction telemetry of one process. It measures nothing until `config.configure` enables it. */
export function createTelemetrySdk({ visibilityHistory }: { visibilityHistory?: VisibilityHistory } = {}) {
  const config = new TelemetryConfig();
  const currentScope = new CurrentScope();
  const domainContextProviders = new DomainContextProviderRegistry();
  const eventBuilder = new EventBuilder({ config, visibilityHistory });
  const eventDispatcher = new EventDispatcher({ config, eventBuilder });
  const lifecycle = new ScopeLifecycle({ config, currentScope, domainContextProviders, eventDispatcher });
  const spanController = new SpanController({
    config,
    // The span controller is given no lifecycle, only this callback; without it the lifecycle
    // would not hear from it that a span has closed.
    onSpanClosed: (scope) => lifecycle.onSpanFinalized(scope),
  });
  const errorController = new ErrorController(config);
  const controller = new TelemetryContextController({
    config,
    currentScope,
    errorController,
    lifecycle,
    spanController,
  });

  return {
    config,
    controller,
    currentScope,
    domainContextProviders,
    eventBuilder,
    tracingApiCapture: new TracingApiCapture({ config, currentScope, spanController }),

    /** Has the service's reports recorded in the interaction in which they are made. */
    installErrorHandlers: (errorService: ErrorService) =>
      errorController.install(errorService, {
        // Reads the variable itself, so a report made outside any scope is not recorded in the
        // page load fallback.
        getScope: () => currentScope.variable.get(),
        getSpan: () => spanController.currentSpan,
        failInteractionEvent: () => controller.failInteractionEvent(),
      }),
  };
}
