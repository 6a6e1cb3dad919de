/*
 * Holds the tracing configuration of a process and hands out tracers that share it. The config
 * object and its global attributes are changed in place, so a setter called later also affects
 * tracers handed out before. Scoped tracers extend the service name by their scope, while
 * inheriting ones use the attributes as they are. Failures in reading the user context or handling
 * plugins go through guard to the error service. The plugin for started operations has to be added
 * before the host client is set, or the two are not connected.
 */
import { checkArgument } from "#base/preconditions.ts";
import { reportFailure } from "#services/errors/report_failure.ts";
import { LazySpanExporter } from "../export/lazy_pipeline.ts";
import { OTLPExporter } from "../export/otlp_exporter.ts";
import { NoopSpanProcessor } from "../export/span_processor.ts";
import { type TracingPlugin, TracingPluginName } from "../plugins/plugin.ts";
import { TrackUserOperationStarted } from "../plugins/track_user_operation_started.ts";
import { AlwaysRetainSampler } from "../sampling/sampler.ts";
import type { Attributes } from "../span.ts";
import type {
  DeviceContextProvider,
  HostRpcTelemetryClient,
  InpAttributionProvider,
  Tracer,
  TracerOptions,
  TracerProvider,
  UserContextProvider,
  UserOperationContextProvider,
} from "../tracer.ts";
import type { TracerProviderConfig, TracingEnvironment } from "./provider_config.ts";
import { TracerImpl } from "./tracer_impl.ts";

const SERVICE_NAME = "service.name";

type ProviderDeps = Pick<TracingEnvironment, "errorService"> &
  Partial<Pick<TracingEnvironment, "getCurrentTime" | "createObserver">>;

/** The entry to tracing in one process. */
export class TracerProviderImpl implements TracerProvider {
  readonly config: TracerProviderConfig;
  private readonly environment: TracingEnvironment;
  private readonly serviceName: string;
  private readonly userOperationTracer: Tracer;

  constructor(config: Partial<TracerProviderConfig>, deps: ProviderDeps) {
    // A globalAttrs map passed in is used directly, not copied, so the setters below write into
    // the caller's map.
    this.config = {
      sampler: new AlwaysRetainSampler(),
      processor: new NoopSpanProcessor(),
      plugins: [],
      globalAttrs: new Map(),
      ...config,
    };
    this.environment = { getCurrentTime: () => performance.now(), ...deps, config: this.config };
    const serviceName = this.config.globalAttrs.get(SERVICE_NAME);
    // Fixed at construction: a later change of service.name in the map does not alter it. A
    // missing, empty or non-string value gives no_service_name.
    this.serviceName = (typeof serviceName === "string" && serviceName) || "no_service_name";
    // Comes last because getTracer reads the environment. The field is still undefined during this
    // call, so the tracer made here starts operation spans itself.
    this.userOperationTracer = this.getTracer("telemetry.user_operation");
  }

  getTracer(scope: string, options?: TracerOptions): Tracer {
    const { environment, userOperationTracer } = this;
    // Evaluated on each call, so attributes set after the tracer was made, such as the device
    // model, are still picked up.
    const getGlobalAttrs = () => this.getGlobalAttributes(scope);
    return new TracerImpl({ ...options, environment, userOperationTracer, getGlobalAttrs, scope });
  }

  getInheritingTracer(options?: TracerOptions): Tracer {
    const { environment, userOperationTracer, config } = this;
    return new TracerImpl({
      ...options,
      environment,
      userOperationTracer,
      // The shared map itself, with service.name unextended, because the scope is not known until
      // a span has a parent.
      getGlobalAttrs: () => config.globalAttrs,
    });
  }

  getGlobalAttributes(scope: string): Attributes {
    // Works on a copy, or one scope's name would leak into the others. With the service web and
    // the scope cart, the name becomes "web | cart".
    return new Map(this.config.globalAttrs).set(SERVICE_NAME, `${this.serviceName} | ${scope}`);
  }

  setUserContextProvider(provider: UserContextProvider): void {
    const { globalAttrs } = this.config;
    // Guarded one by one, so a failure to read the user still lets the brand be set. Both are read
    // once, now; a later change needs another call.
    this.guard(() => globalAttrs.set("ctx.user", provider.getUserId()));
    this.guard(() => globalAttrs.set("ctx.brand", provider.getBrandId()));
  }

  setDeviceContextProvider(provider: DeviceContextProvider): void {
    // Being async, it turns a synchronous throw in the provider into a rejection, which ends in
    // the one catch below. Nothing waits for it: attributes read before the provider answers lack
    // the device.
    const apply = async () => {
      const device = await provider.getDeviceContext();
      if (!device) return;
      this.config.globalAttrs
        .set("device.model", device.deviceModel)
        .set("native.app.version", device.nativeAppVersion);
    };
    apply().catch((error) => this.environment.errorService.errorException(error));
  }

  setUserOperationContextProvider(provider: UserOperationContextProvider): void {
    this.config.userOperationContextProvider = provider;
  }

  setHostRpcTelemetryClient(client: HostRpcTelemetryClient): void {
    this.config.hostRpcTelemetryClient = client;
    const plugin = this.getPlugin(TracingPluginName.TRACK_USER_OPERATION_STARTED);
    if (plugin instanceof TrackUserOperationStarted && client.trackUserOperationStarted) {
      // Bound because the plugin receives the bare function, which would otherwise lose its
      // client.
      plugin.setTrackUserOperationStarted(client.trackUserOperationStarted.bind(client));
    } else {
      this.environment.errorService.addBreadCrumb({
        level: "debug",
        type: "debug",
        message: "TrackUserOperationStarted not configured",
      });
    }
  }

  getHostRpcTelemetryClient(): HostRpcTelemetryClient | undefined {
    return this.config.hostRpcTelemetryClient;
  }

  getInpAttributionProvider(): InpAttributionProvider | undefined {
    return this.config.inpAttributionProvider;
  }

  /** Lets a caller keep the payloads whose sending fails, and send them again. */
  async getOfflineBufferHooks(): Promise<Pick<OTLPExporter, "dispatch" | "setBuffer"> | undefined> {
    const { exporter } = this.config;
    // A lazy exporter has to be resolved before its class can be tested.
    const loaded = exporter instanceof LazySpanExporter ? await exporter.exporter : exporter;
    if (!(loaded instanceof OTLPExporter)) return undefined;
    return {
      dispatch: (payload) => loaded.dispatch(payload),
      setBuffer: (buffer) => loaded.setBuffer(buffer),
    };
  }

  addPlugin(plugin: TracingPlugin): void {
    this.guard(() => {
      const { name } = plugin;
      // The order matters: getPlugin refuses the dev tool name, so asking it first would report a
      // failure for a dev tool being added. Other names stay unique, and a duplicate is reported
      // instead of added.
      checkArgument(
        name === TracingPluginName.DEV_TOOL || !this.getPlugin(name),
        "Plugin already exists: {}",
        name,
      );
      this.config.plugins.push(plugin);
    });
  }

  getPlugin(name: TracingPluginName): TracingPlugin | undefined {
    return this.guard(() => {
      // Several dev tools may be registered, so a lookup by that name would be ambiguous. To the
      // caller the refusal looks like a missing plugin.
      checkArgument(name !== TracingPluginName.DEV_TOOL, "Invalid argument: {}", name);
      return this.config.plugins.find((plugin) => plugin.name === name);
    });
  }

  private guard<R>(work: () => R): R | undefined {
    return reportFailure(this.environment.errorService, work, () => ({
      extra: new Map([["attrs", Object.fromEntries(this.config.globalAttrs)]]),
    }));
  }
}
