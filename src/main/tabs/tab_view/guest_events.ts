/*
 * Puts two questions to a tab's page, whether it handles an exit and whether it handles a
 * navigation, and turns the answers into booleans. True means the page has taken over, and false
 * leaves the host to act. A missing emitter, a late answer and an error all come out as false, so
 * callers need no error handling of their own.
 */
import { withTimeout } from "#base/async/timers.ts";
import type { Logger } from "#base/logger.ts";
import { checkState } from "#base/preconditions.ts";
import type { EmitAppHostGuestEvent } from "#main/bridge/guest_event_connections.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** A page that has hung must hold up neither a close nor a link. One that was only slow can still object to unloading. */
const ANSWER_TIMEOUT_MS = 5000;

/** Asks a tab's page before the host acts. A page that cannot be asked leaves the matter to the host. */
export class GuestEvents {
  private emit: EmitAppHostGuestEvent | undefined;

  constructor(
    private readonly deps: {
      errorService: Pick<ErrorService, "errorException">;
      logger: Pick<Logger, "info">;
    },
  ) {}

  setEmitter(emit: EmitAppHostGuestEvent): void {
    // The emitter can be set once per instance, and a second call fails here instead of silently
    // replacing the first.
    checkState(!this.emit, "emitAppHostGuestEvent is already set.");
    this.emit = emit;
  }

  async isExitHandledByGuest(): Promise<boolean> {
    try {
      // Awaiting inside the try is what brings a rejected answer to the catch below. Returning the
      // bare promise would let it escape to the caller.
      const isHandled = this.emit !== undefined && (await this.askAboutExit(this.emit));
      this.log(isHandled ? "exit handled by guest." : "exit handled by host.");
      return isHandled;
    } catch (error) {
      this.log("event emit to guest erred, close handled by host.");
      this.deps.errorService.errorException(error);
      return false;
    }
  }

  async isNavigationHandledByGuest(url: string): Promise<boolean> {
    if (!this.emit) return false;
    try {
      this.log("emitWillNavigateSameContentGuestEvent via Channel-based RPC.");
      // Awaited here for the same reason as in the exit question.
      const defaultPrevented = await isPreventedInTime(
        this.emit({ event: "will-navigate-same-content", url }),
      );
      this.log(`'will-navigate-same-content' prevented: (${defaultPrevented}) by guest.`);
      return defaultPrevented;
    } catch (error) {
      this.log("'will-navigate-same-content' emission erred.");
      this.deps.errorService.errorException(error);
      return false;
    }
  }

  private askAboutExit(emit: EmitAppHostGuestEvent): Promise<boolean> {
    this.log("maybeConfirmThenClose via Channel-based RPC.");
    return isPreventedInTime(emit({ event: "will-exit" }));
  }

  private log(text: string): void {
    this.deps.logger.info(`[TabView]: ${text}`);
  }
}

/**
 * An answer with defaultPrevented true within 5,000 ms gives true. After that the fallback gives
 * false, whatever the page says later.
 */
function isPreventedInTime(answer: ReturnType<EmitAppHostGuestEvent>): Promise<boolean> {
  const isPrevented = answer.then(({ defaultPrevented }) => defaultPrevented);
  return withTimeout(isPrevented, ANSWER_TIMEOUT_MS, () => false);
}
