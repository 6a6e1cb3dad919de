/*
 * Copies the name of each tracked event, without its properties, to the error service.
 */
import type { AnalyticsPlugin, ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** Lets error reports show what the user did just before. */
export class ErrorServicePlugin implements AnalyticsPlugin {
  constructor(private readonly errorService: Pick<ErrorService, "addBreadCrumb" | "setTag">) {}

  track({ event }: ClientTrackEvent): void {
    this.errorService.addBreadCrumb({ level: "info", category: "Analytics", message: event });
    // Breadcrumbs add up, whereas this tag is overwritten and holds just the latest name.
    this.errorService.setTag("lastAnalyticsEvent", event);
  }
}
