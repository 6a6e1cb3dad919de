import { URLPattern } from "node:url";
import type { Reply } from "./reply.ts";
import type { ServiceRequest } from "./request.ts";

export type PathParams = Readonly<Record<string, string | undefined>>;

/** Answers a request, or gives nothing to leave it to the next route. */
export type Handler = (
  request: ServiceRequest,
  params: PathParams,
) => Reply | undefined | Promise<Reply | undefined>;

/**
 * Handlers by pattern, tried in order. A pattern is an optional method and then a URL pattern, either a path
 * on any host or a whole address: "GET /design/:id/edit", "/_ajax/*", "POST https://pay.example/charge".
 */
export type Routes = Readonly<Record<string, Handler>>;

/** Gives the pattern's named parts for a request that it matches. */
export function compilePattern(pattern: string): (request: ServiceRequest) => PathParams | undefined {
  const [, method, address = ""] = /^(?:([A-Z]+) )?(.*)$/.exec(pattern) ?? [];
  const urlPattern = address.startsWith("/")
    ? new URLPattern({ pathname: address })
    : new URLPattern(address);
  return (request) =>
    method && method !== request.method ? undefined : urlPattern.exec(request.url.href)?.pathname.groups;
}

export class Router {
  private routes: { match: ReturnType<typeof compilePattern>; handler: Handler }[] = [];

  /** Puts routes in front of all others, and returns the function that takes them out again. */
  prepend(routes: Routes): () => void {
    const added = Object.entries(routes).map(([pattern, handler]) => ({
      match: compilePattern(pattern),
      handler,
    }));
    this.routes = [...added, ...this.routes];
    return () => {
      this.routes = this.routes.filter((route) => !added.includes(route));
    };
  }

  async handle(request: ServiceRequest): Promise<Reply | undefined> {
    for (const { match, handler } of this.routes) {
      const params = match(request);
      const reply = params && (await handler(request, params));
      if (reply) return reply;
    }
    return undefined;
  }
}
