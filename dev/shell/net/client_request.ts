/*
 * Collects the headers and body of an HTTP request until `end` hands them to `exchange`, and
 * reports the outcome as events. While the exchange runs, it calls back for redirects and logins,
 * which listeners decide. Events go out through one method that runs listeners as application
 * code, so an error thrown by a listener does not break into the exchange.
 */
import { EventEmitter } from "node:events";
import type { IncomingMessage } from "node:http";
import { checkState } from "#base/preconditions.ts";
import { checkReady } from "../app/life_cycle.ts";
import { callApplication } from "../emitter.ts";
import { Session, session as sessions } from "../session/session.ts";
import { exchange } from "./transport.ts";

type Options = Electron.ClientRequestConstructorOptions;

const RESTRICTED_HEADER = /^(content-length|host|trailer|te|upgrade|cookie2|keep-alive|transfer-encoding)$/i;

function urlOf({ url, protocol = "http:", host, hostname = "localhost", port, path = "/" }: Options): string {
  const parsed = new URL(url ?? `${protocol}//${host ?? (port ? `${hostname}:${port}` : hostname)}${path}`);
  checkState(/^https?:$/.test(parsed.protocol), "ClientRequest only supports http: and https: protocols");
  return parsed.href;
}

export class ClientRequest
  extends EventEmitter
  implements Pick<Electron.ClientRequest, "abort" | "setHeader" | "removeHeader" | "followRedirect">
{
  readonly #options: Options;
  readonly #url: string;
  readonly #headers = new Map<string, string>();
  readonly #chunks: Buffer[] = [];
  readonly #aborter = new AbortController();
  #followsRedirect = false;

  constructor(options: Options | string) {
    super();
    checkReady("net");
    this.#options = typeof options === "string" ? { url: options } : options;
    this.#url = urlOf(this.#options);
    for (const [name, value] of Object.entries(this.#options.headers ?? {}))
      this.setHeader(name, String(value));
  }

  setHeader(name: string, value: string): void {
    // The first chunk written closes the headers, even though nothing is sent before `end`.
    checkState(this.#chunks.length === 0, "Can't set headers after they are sent");
    checkState(value !== undefined, '`value` required in setHeader("{}", value)', name);
    checkState(!RESTRICTED_HEADER.test(name), "The header '{}' is restricted", name);
    // Stored in lower case, so setting "Accept" after "accept" replaces it.
    this.#headers.set(name.toLowerCase(), value);
  }

  getHeader(name: string): string | undefined {
    return this.#headers.get(name.toLowerCase());
  }
  removeHeader(name: string): void {
    this.#headers.delete(name.toLowerCase());
  }
  write(chunk: string | Buffer): void {
    // Copied, so the caller may reuse its buffer before `end`.
    this.#chunks.push(Buffer.from(chunk));
  }
  followRedirect(): void {
    this.#followsRedirect = true;
  }

  end(chunk?: string | Buffer): this {
    if (chunk !== undefined) this.write(chunk);
    // If given, `credentials` alone decides about cookies, and `useSessionCookies` counts only
    // without it.
    const { method = "GET", session, partition = "", credentials, useSessionCookies = false } = this.#options;
    const { signal } = this.#aborter;
    // After an abort the failure stays silent, since `abort` sends an event of its own.
    exchange({
      session: session instanceof Session ? session : sessions.fromPartition(partition),
      url: this.#url,
      method: method.toUpperCase(),
      headers: Object.fromEntries(this.#headers),
      body: this.#chunks.length > 0 ? Buffer.concat(this.#chunks) : undefined,
      withCookies: credentials ? credentials !== "omit" : useSessionCookies,
      signal,
      onRedirect: (response, nextMethod, url) => this.#redirect(response, nextMethod, url),
      onLogin: (challenge) => this.#login(challenge),
    }).then(
      ({ response }) =>
        this.#tell(
          "response",
          response.once("close", () => this.#tell("close")),
        ),
      (error) => signal.aborted || this.#tell("error", error),
    );
    return this;
  }

  abort(): void {
    if (this.#aborter.signal.aborted) return;
    this.#aborter.abort();
    // Delayed so that the caller's code finishes first and can still add a listener.
    process.nextTick(() => this.#tell("abort"));
  }

  #redirect({ statusCode, headersDistinct }: IncomingMessage, method: string, url: string): void {
    const { redirect = "follow" } = this.#options;
    checkState(redirect !== "error", "Attempted to redirect, but redirect policy was 'error'");
    // Set anew for each redirect, so consent to one does not carry over to the next. Under
    // "manual" it starts as false, and a listener must call `followRedirect` during the event,
    // because the check follows at once.
    this.#followsRedirect = redirect === "follow";
    this.#tell("redirect", statusCode, method, url, headersDistinct);
    checkState(this.#followsRedirect, "Redirect was cancelled");
  }

  #login(challenge: Electron.AuthInfo): Promise<string | undefined> {
    return new Promise((resolve) => {
      const answer = (name?: string, password = "") =>
        resolve(name === undefined ? undefined : `${name}:${password}`);
      // With no listener, or one that throws, the request goes on without credentials; otherwise
      // the promise would stay open.
      if (!this.#tell("login", challenge, answer)) answer();
    });
  }

  #tell(event: string, ...args: unknown[]): boolean {
    // A listener that throws yields undefined, which counts as nobody having handled the event.
    return callApplication(() => this.emit(event, ...args)) ?? false;
  }
}
