import type { RecordedSpan } from "../recorded_span.ts";

/** A link in the chain through which spans leave. */
export interface SpanProcessor {
  onSpanStart(span: RecordedSpan): void;
  /** Takes spans that have ended or been aborted. */
  process(spans: readonly RecordedSpan[]): void;
  flush(): Promise<void>;
}

export interface SpanExporter {
  export(spans: readonly RecordedSpan[]): void;
  flush(): Promise<void>;
}

export class NoopSpanProcessor implements SpanProcessor {
  onSpanStart(): void {}
  process(): void {}
  async flush(): Promise<void> {}
}

export class NoopSpanExporter implements SpanExporter {
  export(): void {}
  async flush(): Promise<void> {}
}

/** Passes everything on, for links that act on only some of it. */
export abstract class ForwardingSpanProcessor implements SpanProcessor {
  constructor(protected readonly nextProcessor: SpanProcessor) {}

  onSpanStart(span: RecordedSpan): void {
    this.nextProcessor.onSpanStart(span);
  }

  process(spans: readonly RecordedSpan[]): void {
    this.nextProcessor.process(spans);
  }

  flush(): Promise<void> {
    return this.nextProcessor.flush();
  }
}

type ProcessorFactory = (nextProcessor: SpanProcessor) => SpanProcessor;

/** Spans flow through the processors in the order in which these are added, and then into the exporter. */
export class SpanProcessorBuilder {
  private readonly factories: ProcessorFactory[] = [];

  static create(): SpanProcessorBuilder {
    return new SpanProcessorBuilder();
  }

  withProcessor(factory: ProcessorFactory): this {
    this.factories.push(factory);
    return this;
  }

  build(exporter: SpanExporter): SpanProcessor {
    return this.factories.reduceRight<SpanProcessor>((next, factory) => factory(next), {
      onSpanStart() {},
      process: (spans) => exporter.export(spans),
      flush: () => exporter.flush(),
    });
  }
}
