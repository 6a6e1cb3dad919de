import type { ErrorService } from "#services/errors/error_service.ts";

type Request = () => Promise<void> | void;

/** Holds back requests for tabs while they cannot be served, and then serves them in the order of their coming. */
export class WaitingRequests {
  private readonly requests: Request[] = [];

  constructor(
    private readonly deps: { errorService: Pick<ErrorService, "errorException">; canServe(): boolean },
  ) {}

  /** For a request that has to wait, it resolves at once. */
  async serveOrHold(request: Request): Promise<void> {
    if (this.deps.canServe()) await request();
    else this.hold(request);
  }

  hold(request: Request): void {
    this.requests.push(request);
  }

  serveAll(): void {
    const { canServe, errorService } = this.deps;
    if (!canServe()) return;
    for (const request of this.requests.splice(0))
      this.serveOrHold(request).catch((error) => errorService.errorException(error));
  }

  dropAll(): void {
    this.requests.length = 0;
  }
}
