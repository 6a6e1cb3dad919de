import { Snapshot } from "#base/async/context.ts";
import type { ErrorService } from "../errors/error_service.ts";
import type { AnalyticsClient, DisposableAnalyticsClient } from "./analytics_client.ts";

type Call = (client: DisposableAnalyticsClient) => void | Promise<void>;

/** Loads another client on first use and passes it every call, in order. A failed load is not repeated. */
export class LazyAnalyticsClient implements DisposableAnalyticsClient {
  private loading: Promise<DisposableAnalyticsClient> | undefined;
  private isDisposed = false;

  constructor(
    private readonly deps: {
      load(): Promise<DisposableAnalyticsClient>;
      errorService: Pick<ErrorService, "errorException">;
    },
  ) {}

  initialize = async () => {
    if (!this.isDisposed) await this.withClient((client) => client.initialize());
  };

  track: AnalyticsClient["track"] = (...args) => this.forward((client) => client.track(...args));

  trackImmediate: AnalyticsClient["trackImmediate"] = (...args) =>
    this.withClient((client) => client.trackImmediate(...args));

  trackWithBuildContext: AnalyticsClient["trackWithBuildContext"] = (...args) =>
    this.forward((client) => client.trackWithBuildContext(...args));

  legacyTrack: AnalyticsClient["legacyTrack"] = (...args) =>
    this.forward((client) => client.legacyTrack(...args));

  page: AnalyticsClient["page"] = (...args) => this.forward((client) => client.page(...args));

  unstable_trackInteraction: AnalyticsClient["unstable_trackInteraction"] = (record) =>
    this.forward((client) => client.unstable_trackInteraction(record));

  reset = () => this.withClient((client) => client.reset());

  dispose(): void {
    this.isDisposed = true;
    if (this.loading) this.forward((client) => client.dispose?.());
  }

  /** The call keeps its caller's async context, from which an event takes its trace. */
  private withClient(call: Call): Promise<void> {
    this.loading ??= (async () => this.deps.load())();
    return this.loading.then(Snapshot.wrap(call));
  }

  private forward(call: Call): void {
    this.withClient(call).catch((error) => this.deps.errorService.errorException(error));
  }
}
