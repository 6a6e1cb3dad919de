/*
 * Sends events to a library that its loader may still be fetching or may withhold. Creating the
 * plugin starts to name its user, or to log out an earlier one, and track waits for that before it
 * asks the loader for the library. When the loader hands out nothing, the optional calls do
 * nothing and the event is dropped.
 */
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { SensorsDataLoader } from "./sensors_data_loader.ts";
import { toPageProperties, toSensorsDataProperties } from "./sensors_data_properties.ts";

interface Deps {
  errorService: Pick<ErrorService, "errorException">;
  loader: SensorsDataLoader;
  location: Pick<Location, "search">;
  userId: string | undefined;
}

/** Forwards events to the outside service, for as long as its loader has the consent. */
export class SensorsDataPlugin implements AnalyticsPlugin {
  private identified: Promise<void> = Promise.resolve();

  private constructor(private readonly deps: Deps) {}

  static create(deps: Deps): SensorsDataPlugin {
    const plugin = new SensorsDataPlugin(deps);
    plugin.identifyUser();
    return plugin;
  }

  /** A user who consents only now has not been named yet. */
  updateConsent(): void {
    this.identifyUser();
  }

  async track(event: ClientTrackEvent): Promise<void> {
    const { loader, location } = this.deps;
    // Without this wait an event could reach the library ahead of the login. A failed login is
    // reported and the event still goes out.
    await this.identified;
    const sdk = await loader.load();
    if (event.event === "page_visited") {
      // The page is registered before its visit is tracked.
      sdk?.registerPage?.(toPageProperties(event, location.search));
      sdk?.track?.("page_visit", toSensorsDataProperties({ ...event, properties: {} }));
    } else {
      sdk?.track?.(event.event, toSensorsDataProperties(event));
    }
  }

  async reset(): Promise<void> {
    (await this.deps.loader.load())?.logout?.(true);
  }

  private identifyUser(): void {
    const { errorService, loader, userId } = this.deps;
    this.identified = loader.setUser(userId).catch((error) => errorService.errorException(error));
  }
}
