import type { ErrorService, ReportParams } from "./error_service.ts";

/**
 * Runs `work` and reports what it throws: what only watches the program must never break it.
 * Params that are costly to make can be given as a function.
 */
export function reportFailure<R>(
  errorService: Pick<ErrorService, "errorException"> | undefined,
  work: () => R,
  params?: ReportParams | (() => ReportParams),
): R | undefined {
  try {
    return work();
  } catch (error) {
    errorService?.errorException(error, typeof params === "function" ? params() : params);
    return undefined;
  }
}
