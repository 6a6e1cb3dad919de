import {
  Component,
  type ComponentType,
  type FunctionComponent,
  type ReactNode,
  useEffect,
  useRef,
} from "react";
import { readFeatureFlag } from "#base/flags/read_feature_flag.ts";
import { memoize } from "#base/memoize.ts";
import { type Attributes, type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";

export interface WithTracingConfig {
  tracer: Pick<Tracer, "startSpan">;
  /** The spans are named "<componentName>.render" and "<componentName>.paint". */
  componentName: string;
  parentSpan?: Span;
  attrs?: Attributes;
  /** Renders are not traced until this answers true. */
  ready?(): boolean;
  /** Traces only the first paint of any instance. */
  traceOnce?: boolean;
  /** Ends `parentSpan` after the paint. */
  endParentSpan?: boolean;
  onPaint?(): void;
}

/** Turns each render of a component, and the paint after it, into spans. Its `tracing` prop overrides the config. */
export function withTracing<Props extends object>(
  Traced: ComponentType<Props>,
  config: WithTracingConfig,
): FunctionComponent<Props & { tracing?: Partial<WithTracingConfig> }> {
  let isTraced = false;

  function WithTracing(props: Props & { tracing?: Partial<WithTracingConfig> }) {
    const renderStart = performance.now();
    const merged = { ...config, ...props.tracing };
    const isReady = merged.ready?.() ?? true;
    const hasStartedTracing = useRef(false);
    const hasFailed = useRef(false);

    useEffect(() => {
      const isDone = hasFailed.current || (merged.traceOnce && (isTraced || hasStartedTracing.current));
      if (!isReady || isDone) return;
      hasStartedTracing.current = true;
      emitComponentSpan(merged, "render", renderStart);
      schedulePaintCallback(() => {
        emitComponentSpan(merged, "paint", renderStart);
        const owners = [config, props.tracing];
        for (const owner of owners) if (owner?.endParentSpan) owner.parentSpan?.end();
        for (const owner of owners) owner?.onPaint?.();
        isTraced = true;
      });
    });

    return (
      <TracingErrorBoundary
        onError={() => {
          hasFailed.current = true;
          emitComponentSpan(merged, "render", renderStart, SpanStatus.ERROR);
        }}
      >
        <Traced {...props} />
      </TracingErrorBoundary>
    );
  }

  WithTracing.displayName = `withTracing(${config.componentName})`;
  return WithTracing;
}

function emitComponentSpan(
  { tracer, componentName, parentSpan, attrs }: WithTracingConfig,
  type: "render" | "paint",
  startTime: number,
  status = SpanStatus.OK,
): void {
  const parent = parentSpan?.isRecording() ? parentSpan : undefined;
  tracer.startSpan(`${componentName}.${type}`, parent, { attrs, startTime }).end(status);
}

const sharesPaintTimer = memoize(() => readFeatureFlag("2571f467", false));
const paintCallbacks: (() => void)[] = [];

// A timer and not an animation frame, which a hidden page would never get.
function schedulePaintCallback(callback: () => void): void {
  if (!sharesPaintTimer()) {
    setTimeout(callback, 0);
  } else if (paintCallbacks.push(callback) === 1) {
    setTimeout(() => {
      for (const waiting of paintCallbacks.splice(0)) waiting();
    }, 0);
  }
}

/** Takes note of a render error, and passes it on to the next boundary. */
class TracingErrorBoundary extends Component<{ onError(): void; children: ReactNode }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown): void {
    this.props.onError();
    throw error;
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}
