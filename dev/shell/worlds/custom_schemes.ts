// The browser cannot be taught new schemes, so requests for them go to a loopback server of the shell.
import { world } from "./link.ts";

function viaGateway(address: string | URL): string | undefined {
  const text = String(address);
  const isCustom = world.schemes.some((scheme) => text.startsWith(`${scheme}:`));
  return isCustom ? world.schemeGateway + encodeURIComponent(text) : undefined;
}

/** The most that Electron hands over of a streamed body at a time. */
const PIECE_BYTES = 1024 * 1024;
const { fetch } = window;

/** An empty piece is the end. */
async function sendPieces(
  body: ReadableStream<Uint8Array<ArrayBuffer>>,
  id: string,
  signal: AbortSignal,
): Promise<void> {
  const send = (piece?: BodyInit) =>
    fetch(`${world.schemeGateway}?piece=${id}`, { method: "POST", body: piece, signal });
  for await (const chunk of body) {
    for (let start = 0; start < chunk.length; start += PIECE_BYTES)
      await send(new Blob([chunk.subarray(start, start + PIECE_BYTES)]));
  }
  await send();
}

/** The browser streams no body to the gateway, so it follows the request in pieces until the answer has come. */
async function fetchWithStream(url: string, init: RequestInit): Promise<Response> {
  const { body, signal } = new Request(url, init);
  const id = crypto.getRandomValues(new Uint32Array(2)).join("-");
  const [request, pieces] = [new AbortController(), new AbortController()];
  if (body) {
    sendPieces(body, id, pieces.signal).catch(() => {
      if (!pieces.signal.aborted) request.abort(new TypeError("Failed to fetch"));
    });
  }
  try {
    return await fetch(`${url}?body=${id}`, {
      ...init,
      body: null,
      signal: AbortSignal.any([signal, request.signal]),
    });
  } finally {
    pieces.abort();
  }
}

export function redirectCustomSchemes(): void {
  window.fetch = async (input, init) => {
    const url = viaGateway(input instanceof Request ? input.url : input);
    if (!url) return fetch(input, init);
    if (init?.body instanceof ReadableStream) return fetchWithStream(url, init);
    if (!(input instanceof Request)) return fetch(url, init);
    const { method, headers, signal } = input;
    return fetch(url, { method, headers, signal, body: input.body && (await input.blob()), ...init });
  };

  const { open } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.open = function (method: string, url: string | URL, ...rest: unknown[]) {
    Reflect.apply(open, this, [method, viaGateway(url) ?? url, ...rest]);
  };
}
