import { ERROR_REPORTS, eventsIn } from "#dev/service/routes/error_reports.ts";
import type { Service } from "#dev/service/service.ts";

/** The events of one kind of process that have reached the error-reporting service. */
export function errorReports(service: Service, processName = "main"): unknown[] {
  return service
    .requests(ERROR_REPORTS)
    .flatMap(eventsIn)
    .filter(({ tags }) => tags?.processName === processName);
}
