/*
 * Pauses a page's requests through the protocol's Fetch domain and decides whether each goes on,
 * is changed or fails. A request first reaches onRequest, where the navigation and the request
 * hooks can stop it; unless it is for a file or the gateway, it pauses again with its response in
 * onResponse. Local HTML documents are answered by serveLocalPage instead, and login challenges
 * take their own way through onLogin. A paused request waits until a command with its requestId
 * answers it, so each path has to end in one.
 */
import { existsSync, readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { isDeepStrictEqual } from "node:util";
import { appEvents } from "../app/life_cycle.ts";
import { ignoreIfGone, type Protocol, type ProtocolSession } from "../chromium/connection.ts";
import { fire } from "../emitter.ts";
import { privilegedSchemes } from "../session/protocol.ts";
import type { RequestDetails } from "../session/web_request.ts";
import type { Navigation } from "./navigation.ts";
import type { Page } from "./page.ts";

type Paused = Protocol.Fetch.requestPausedPayload;

/**
 * "Document" stands for a subframe here because `describe` picks out the main frame before it
 * looks in this table. Types without an entry become "other".
 */
const RESOURCE_TYPES: Partial<Record<Protocol.Network.ResourceType, RequestDetails["resourceType"]>> = {
  Document: "subFrame",
  Stylesheet: "stylesheet",
  Script: "script",
  Image: "image",
  Font: "font",
  Media: "media",
  XHR: "xhr",
  Fetch: "xhr",
  Ping: "ping",
};

/**
 * A header with several values becomes several entries: { "X-A": ["1", "2"] } gives two entries
 * named X-A. A plain string gives one.
 */
const toEntries = (headers: Record<string, string | string[]>) =>
  Object.entries(headers).flatMap(([name, values]) => [values].flat().map((value) => ({ name, value })));

/** Takes each request of a page past the application's navigation, request and login hooks. */
export class RequestInterceptor {
  constructor(
    private readonly page: Page,
    private readonly navigation: Navigation,
    private readonly line: ProtocolSession,
    private readonly schemeGateway: string,
  ) {}

  start(): void {
    const { line, page } = this;
    line.on("Fetch.requestPaused", (paused) => {
      // Both stages arrive as the same event. Only a request paused at the response stage has a
      // status code or an error reason.
      const isAnswered = paused.responseStatusCode !== undefined || paused.responseErrorReason !== undefined;
      void (isAnswered ? this.onResponse(paused) : this.onRequest(paused));
    });
    line.on("Fetch.authRequired", (event) => this.onLogin(event));
    line.on("Network.responseReceivedExtraInfo", ({ headers }) => {
      // Header names keep the case in which they arrive, so they are lowered before the
      // comparison.
      const setsCookie = Object.keys(headers).some((name) => name.toLowerCase() === "set-cookie");
      if (setsCookie) line.holdEvents(page.session.cookies.refresh().catch(ignoreIfGone));
    });
    // The pattern pauses requests only. Pausing at the response is asked for one request at a
    // time, through interceptResponse in onRequest. The listeners above are in place before
    // pausing starts.
    line.post("Fetch.enable", { handleAuthRequests: true, patterns: [{ requestStage: "Request" }] });
  }

  private describe({ request, resourceType, frameId }: Paused): RequestDetails {
    // A page's target id is also the id of its main frame, so a document for any other frame is a
    // subframe.
    const isMainFrame = resourceType === "Document" && frameId === this.page.targetId;
    return {
      url: request.url + (request.urlFragment ?? ""),
      method: request.method,
      resourceType: isMainFrame ? "mainFrame" : (RESOURCE_TYPES[resourceType] ?? "other"),
      webContents: this.page.contents,
      webContentsId: this.page.id,
    };
  }

  private async onRequest(paused: Paused): Promise<void> {
    const { requestId, request, networkId, redirectedRequestId } = paused;
    // Requests to the gateway go on at once, without passing the navigation or the hooks.
    if (request.url.startsWith(this.schemeGateway))
      return this.line.post("Fetch.continueRequest", { requestId });
    const details = this.describe(paused);
    const isMainFrame = details.resourceType === "mainFrame";
    if (
      isMainFrame &&
      !this.navigation.allowRequest(details.url, networkId, redirectedRequestId !== undefined)
    ) {
      return this.line.post("Fetch.failRequest", { requestId, errorReason: "Aborted" });
    }
    const headers = await this.page.session.webRequest.filterRequest(details, request.headers);
    // A missing result means that a hook cancelled the request. An empty set of headers is still a
    // result and lets it go on.
    if (!headers) return this.line.post("Fetch.failRequest", { requestId, errorReason: "BlockedByClient" });

    const isFile = request.url.startsWith("file:");
    // The test on "Frame" matches both "mainFrame" and "subFrame", so a local file loaded as a
    // script or an image is not read here.
    const html =
      isFile && details.resourceType.endsWith("Frame") ? this.readLocalPage(request.url) : undefined;
    if (html !== undefined) return this.serveLocalPage(paused, html);
    // Headers are sent only if a hook changed them; when left undefined, the browser keeps its
    // own. Files are not paused again for their response.
    this.line.post("Fetch.continueRequest", {
      requestId,
      headers: isDeepStrictEqual(headers, request.headers) ? undefined : toEntries(headers),
      interceptResponse: !isFile,
    });
  }

  /** The browser gives a file no headers, so a local page is served from here with those that the hooks add. */
  private async serveLocalPage(paused: Paused, html: string): Promise<void> {
    const { requestId } = paused;
    const headers = await this.page.session.webRequest.filterResponse(this.describe(paused), 200, {
      "Content-Type": ["text/html"],
    });
    if (!headers) return this.line.post("Fetch.failRequest", { requestId, errorReason: "BlockedByClient" });
    this.line.post("Fetch.fulfillRequest", {
      requestId,
      responseCode: 200,
      responseHeaders: toEntries(headers),
      body: Buffer.from(html).toString("base64"),
    });
  }

  private async onResponse(paused: Paused): Promise<void> {
    const { requestId, responseStatusCode: responseCode, responseHeaders = [] } = paused;
    // A request that failed has an error reason but no status code. Continuing it lets the failure
    // reach the page, and there are no headers to filter.
    if (responseCode === undefined) return this.line.post("Fetch.continueRequest", { requestId });
    const location = responseHeaders.find(({ name }) => name.toLowerCase() === "location")?.value;
    if (location && URL.canParse(location) && paused.resourceType === "Document")
      this.navigation.noticeRedirect(location, paused.frameId === this.page.targetId);
    const received: Record<string, string[]> = {};
    // Repeated headers are gathered in order: two entries named X-A with the values 1 and 2 become
    // { "X-A": ["1", "2"] }. This is the shape that the hooks get and that the comparison below
    // relies on.
    for (const { name, value } of responseHeaders) received[name] = [...(received[name] ?? []), value];
    const headers = await this.page.session.webRequest.filterResponse(
      this.describe(paused),
      responseCode,
      received,
    );
    if (!headers) return this.line.post("Fetch.failRequest", { requestId, errorReason: "BlockedByClient" });
    if (isDeepStrictEqual(headers, received)) return this.line.post("Fetch.continueRequest", { requestId });
    const changed = { requestId, responseCode, responseHeaders: toEntries(headers) };
    // Other resources, and documents with a status of 300 or more, keep their body and get only
    // the new headers.
    if (paused.resourceType !== "Document" || responseCode >= 300)
      return this.line.post("Fetch.continueResponse", changed);
    // The browser has read a document's policies by now, and reads them again only from a new response.
    const content = await this.line.send("Fetch.getResponseBody", { requestId }).catch(ignoreIfGone);
    // The protocol takes a body in base64, so a plain one is encoded and an encoded one is passed
    // through. If the page has gone there is no content, and the body stays undefined.
    const body =
      content?.base64Encoded === false ? Buffer.from(content.body).toString("base64") : content?.body;
    this.line.post("Fetch.fulfillRequest", { ...changed, body });
  }

  /** A local page whose content security policy allows a custom scheme must be allowed its gateway too. */
  private readLocalPage(url: string): string | undefined {
    const path = fileURLToPath(url);
    // For other files, or a missing one, the result is undefined and onRequest lets the browser
    // deal with the address itself.
    if (!path.endsWith(".html") || !existsSync(path)) return undefined;
    // The pattern ends at a semicolon or a double quote, so only the connect-src directive
    // changes. With a scheme named "app", the first "app:" in it gets the gateway's origin and a
    // space in front; "$&" puts the matched text back.
    return readFileSync(path, "utf8").replace(/connect-src[^;"]*/g, (directive) =>
      [...privilegedSchemes.keys()].reduce(
        (sources, scheme) => sources.replace(`${scheme}:`, `${new URL(this.schemeGateway).origin} $&`),
        directive,
      ),
    );
  }

  private onLogin({
    requestId,
    request: { url },
    authChallenge: { scheme, realm, origin },
  }: Protocol.Fetch.authRequiredPayload): void {
    // Called without a username, it cancels the login. Otherwise the credentials are also kept in
    // the session under the challenge's origin.
    const answer = (username?: string, password = "") => {
      if (username !== undefined) this.page.session.logins.set(origin, `${username}:${password}`);
      this.line.post("Fetch.continueWithAuth", {
        requestId,
        authChallengeResponse:
          username === undefined
            ? { response: "CancelAuth" }
            : { response: "ProvideCredentials", username, password },
      });
    };
    const { hostname: host, port } = new URL(origin);
    const challenge: Electron.AuthInfo = { isProxy: false, scheme, realm, host, port: Number(port || 443) };
    const args = [{ url, pid: this.page.processId }, challenge, answer];
    const { contents } = this.page;
    // The contents' listeners are asked first, and the application's only if none of them
    // prevented the event. If neither prevents it, the login is cancelled here; a listener that
    // does prevent it has to call `answer` itself, or the request keeps waiting.
    if (fire(contents, "login", ...args) && fire(appEvents, "login", contents, ...args)) answer();
  }
}
