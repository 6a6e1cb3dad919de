/*
 * Returns each message as its own reply and an inbound stream as the outbound one, so order,
 * errors and completion pass through unchanged.
 */
import type { Observable } from "rxjs";
import type { Empty, Server } from "#schemas/host_services/declaration.ts";
import type { EchoMessage, EchoService } from "#schemas/host_services/diagnostics/echo.ts";

export class EchoServiceServer implements Server<typeof EchoService> {
  echo(message: EchoMessage): EchoMessage {
    return message;
  }

  connectEcho(_request: Empty, inbound: Observable<EchoMessage>): Observable<EchoMessage> {
    return inbound;
  }
}
