/*
 * Lends out addresses under a private URL scheme and answers a request for one by running the
 * listener registered there. `installStringTransfer` hooks the controller into Electron's string
 * protocol, so a request passes from the protocol handler to the controller's lookup, then to the
 * listener, whose text becomes the response. An address works from registration until
 * `unregisterListener` removes it, and can be fetched repeatedly in that time.
 */
import type { Protocol, ProtocolResponse } from "electron";
import { uuidV4 } from "#base/ids.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

type Listener = (query: URLSearchParams) => string | Promise<string>;

/** Gives addresses to texts that the main process makes only when a page fetches them. */
export class StringTransferController {
  private readonly listeners = new Map<string, Listener>();

  constructor(
    private readonly deps: { errorService: Pick<ErrorService, "errorException">; urlScheme: string },
  ) {}

  /** Gives the listener's address. */
  registerListener(listener: Listener): string {
    // `addressOf` builds the key here and at lookup, so both sides agree on its form.
    const address = this.addressOf(uuidV4());
    this.listeners.set(address, listener);
    return address;
  }

  unregisterListener(address: string): void {
    this.listeners.delete(address);
  }

  async handleStringProtocolRequest(request: { url: string }): Promise<ProtocolResponse> {
    const url = URL.parse(request.url);
    // Only the host picks the listener: path and fragment are ignored, and the query goes to the
    // listener. An unparsable URL gives null and ends in the 404.
    const listener = url && this.listeners.get(this.addressOf(url.hostname));
    // Without `data`, the shell fails the request instead of answering with the status.
    if (!listener) return { data: "", statusCode: 404 };
    try {
      // The `await` must stay inside the `try`, or a rejected promise would escape the 500 answer.
      return { data: await listener(url.searchParams) };
    } catch (error) {
      this.deps.errorService.errorException(error);
      return { data: "", statusCode: 500 };
    }
  }

  private addressOf(host: string): string {
    return `${this.deps.urlScheme}://${host}`;
  }
}

export function installStringTransfer({
  bootstrap: { scheme },
  errorService,
  protocol,
}: {
  bootstrap: { scheme: string };
  errorService: Pick<ErrorService, "errorException">;
  protocol: Pick<Protocol, "interceptStringProtocol">;
}): StringTransferController {
  const controller = new StringTransferController({ errorService, urlScheme: scheme });
  protocol.interceptStringProtocol(scheme, (request, callback) => {
    controller
      .handleStringProtocolRequest(request)
      .then(callback)
      .catch((error) => errorService.errorException(error));
  });
  return controller;
}
