import type { Observable } from "rxjs";
import type { ErrorService } from "#services/errors/error_service.ts";
import { isBridgeGone } from "#services/host_rpc/errors.ts";

export type ChannelEnd = "completed" | "bridge gone" | "error";

export interface ChannelReporting {
  errorService: Pick<ErrorService, "errorException">;
  logInfo(text: string): void;
}

/** Listens to the page's side of a streaming method until that ends. A page that goes with its bridge is no error. */
export function followChannel<Message>(
  name: string,
  inbound: Observable<Message>,
  { errorService, logInfo }: ChannelReporting,
  { onEnd, onMessage }: { onEnd(end: ChannelEnd): void; onMessage?(message: Message): void },
): void {
  const end = (reason: ChannelEnd) => {
    onEnd(reason);
    logInfo(`${name} — Disconnected (reason: ${reason}).`);
  };
  logInfo(`${name} — Connected.`);
  inbound.subscribe({
    next: onMessage,
    complete: () => end("completed"),
    error(error) {
      end(isBridgeGone(error) ? "bridge gone" : "error");
      if (!isBridgeGone(error)) errorService.errorException(error);
    },
  });
}
