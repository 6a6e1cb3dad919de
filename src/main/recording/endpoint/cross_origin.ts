/** A request for one of the application's schemes. The shell adds the origin of the page that made it. */
export type SchemeRequest = Request & { readonly initiatorOrigin?: string };

/** A page can forge neither of the two. */
export function initiatorOf(request: SchemeRequest): string | undefined {
  return request.initiatorOrigin ?? request.headers.get("Origin") ?? undefined;
}

/** A page loaded from a file goes by one of two names. Any sandboxed frame is "null" too, so this proves nothing. */
export function isLocalPageOrigin(origin: string | undefined): boolean {
  return origin === "file://" || origin === "null";
}

/** Lets the requesting page use a method and read the answer. Fit for a preflight's answer and for the real one. */
export function corsHeaders(request: SchemeRequest, method: string): Record<string, string> {
  return {
    "Access-Control-Allow-Origin": request.headers.get("Origin") ?? request.initiatorOrigin ?? "null",
    "Access-Control-Allow-Methods": method,
    "Access-Control-Allow-Headers": "Authorization, Content-Type",
    "Access-Control-Expose-Headers": "X-Recording-Filename, X-Recording-SessionId",
    Vary: "Origin",
  };
}
