/*
 * Keeps the application's schemes in two shared maps, one for privileges and one for handlers.
 * Privileges are to be registered before the application is ready, handlers after. Interceptors
 * answer through a callback, so they are wrapped as promise-returning handlers and both styles end
 * up in the same map.
 */
import { openAsBlob } from "node:fs";
import { lookup } from "mime-types";
import { checkState } from "#base/preconditions.ts";
import { checkNotReady, checkReady } from "../app/life_cycle.ts";

type Handler = (request: Request) => Response | Promise<Response>;
type Interceptor = (
  request: Electron.ProtocolRequest,
  callback: (answer: string | Electron.ProtocolResponse) => void,
) => void;

export const privilegedSchemes = new Map<string, Electron.Privileges>();
/** An intercepted scheme is answered before the session's request hooks are asked, a handled one after. */
export const schemeHandlers = new Map<string, { handler: Handler; isIntercepted: boolean }>();

export async function fileResponse(path: string, init?: ResponseInit): Promise<Response> {
  // An unknown extension makes lookup give false, and the empty type then leaves the response
  // without a content type.
  return new Response(await openAsBlob(path, { type: lookup(path) || "" }), init);
}

function intercept(scheme: string, interceptor: Interceptor, textMeans: "path" | "data"): boolean {
  checkReady("protocol");
  // A taken scheme is reported by the result here, while handle treats it as a failed check.
  if (schemeHandlers.has(scheme)) return false;
  const handler: Handler = async ({ url, method, headers }) => {
    // The first answer counts and later ones are ignored. Until the callback is called, the
    // request stays pending.
    const answer = await new Promise<string | Electron.ProtocolResponse>((resolve) =>
      interceptor({ url, method, referrer: "", headers: Object.fromEntries(headers) }, resolve),
    );
    // The bare string "/a.html" means a file to one interceptor and the text itself to the other.
    const response: Electron.ProtocolResponse = typeof answer === "string" ? { [textMeans]: answer } : answer;
    if (response.error !== undefined || response[textMeans] === undefined) return Response.error();
    const init = { status: response.statusCode ?? 200 };
    return response.path ? fileResponse(response.path, init) : new Response(String(response.data), init);
  };
  schemeHandlers.set(scheme, { handler, isIntercepted: true });
  return true;
}

export const protocol = {
  registerSchemesAsPrivileged(schemes) {
    checkNotReady("protocol.registerSchemesAsPrivileged");
    // A new call replaces the whole earlier list.
    privilegedSchemes.clear();
    for (const { scheme, privileges = {} } of schemes) privilegedSchemes.set(scheme, privileges);
  },
  handle(scheme, handler) {
    checkReady("protocol");
    checkState(!schemeHandlers.has(scheme), "Failed to register protocol: {}", scheme);
    schemeHandlers.set(scheme, { handler, isIntercepted: false });
  },
  interceptFileProtocol: (scheme, interceptor) => intercept(scheme, interceptor, "path"),
  interceptStringProtocol: (scheme, interceptor) => intercept(scheme, interceptor, "data"),
} satisfies Partial<Electron.Protocol>;
