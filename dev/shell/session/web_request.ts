/*
 * Lets the application watch, change or cancel requests at three stages, each of them a Hook. The
 * on... members hand out the hooks' subscribe functions, while filterRequest and filterResponse
 * ask the hooks and turn the answers into headers, or into undefined for a cancelled request. A
 * stage without a matching listener lets the request through with its headers as they were.
 */
import { callApplication } from "../emitter.ts";

type Listener<Answer> = (details: object, callback: (answer: Answer) => void) => void;
type Subscription<Answer> =
  | [listener: Listener<Answer> | null]
  | [filter: Electron.WebRequestFilter, listener: Listener<Answer> | null];

export interface RequestDetails {
  readonly url: string;
  readonly method: string;
  readonly resourceType: Electron.OnBeforeRequestListenerDetails["resourceType"];
  readonly webContents?: object;
  readonly webContentsId?: number;
  readonly initiatorOrigin?: string;
}

let lastRequestId = 0;

function toRegExp(pattern: string): RegExp {
  if (pattern === "<all_urls>") return /^/;
  return new RegExp(`^${pattern.replace(/[.+?^${}()|[\]\\]/g, "\\$&").replaceAll("*", ".*")}$`);
}

/** One stage of a request. It has a single listener: a later one replaces the earlier. */
class Hook<Answer extends object> {
  private listener: Listener<Answer> | null = null;
  private patterns: RegExp[] = [];

  /**
   * An arrow function in a field, so it keeps its hook when WebRequest hands it out on its own. A
   * null listener unsubscribes, with or without a filter.
   */
  readonly subscribe = (...args: Subscription<Answer>): void => {
    this.patterns = args.length === 2 ? args[0].urls.map(toRegExp) : [];
    this.listener = args.length === 2 ? args[1] : args[0];
  };

  async ask(details: RequestDetails, extra?: object): Promise<Answer | undefined> {
    const { listener, patterns } = this;
    // No patterns, whether from a missing filter or an empty list of URLs, means that the listener
    // hears of every request.
    if (!listener || (patterns.length > 0 && !patterns.some((pattern) => pattern.test(details.url))))
      return undefined;
    const common = { id: ++lastRequestId, referrer: "", timestamp: Date.now() };
    // Settles only when the listener calls back, so the request waits for as long as the listener
    // takes.
    return new Promise((resolve) =>
      callApplication(() => listener({ ...common, ...details, ...extra }, resolve)),
    );
  }
}

export class WebRequest {
  private readonly beforeRequest = new Hook<Electron.CallbackResponse>();
  private readonly beforeSendHeaders = new Hook<Electron.BeforeSendResponse>();
  private readonly headersReceived = new Hook<Electron.HeadersReceivedResponse>();

  readonly onBeforeRequest = this.beforeRequest.subscribe;
  readonly onBeforeSendHeaders = this.beforeSendHeaders.subscribe;
  readonly onHeadersReceived = this.headersReceived.subscribe;

  /** The headers to send, or nothing when the application cancels the request. */
  async filterRequest(
    details: RequestDetails,
    headers: Record<string, string>,
  ): Promise<Record<string, string> | undefined> {
    // A request cancelled here never reaches the second stage.
    if ((await this.beforeRequest.ask(details))?.cancel) return undefined;
    // The listener gets a copy, so changes count only if it passes them back as requestHeaders.
    const answer = await this.beforeSendHeaders.ask(details, { requestHeaders: { ...headers } });
    if (answer?.cancel) return undefined;
    return Object.fromEntries(
      Object.entries(answer?.requestHeaders ?? headers).map(([name, value]) => [name, String(value)]),
    );
  }

  /** The headers that the page gets, or nothing when the application cancels the request. */
  async filterResponse(
    details: RequestDetails,
    statusCode: number,
    headers: Record<string, string[]>,
  ): Promise<Record<string, string | string[]> | undefined> {
    // The header values are arrays, so a shallow copy would still let the listener alter the
    // caller's.
    const answer = await this.headersReceived.ask(details, {
      statusCode,
      statusLine: `HTTP/1.1 ${statusCode}`,
      responseHeaders: structuredClone(headers),
    });
    return answer?.cancel ? undefined : (answer?.responseHeaders ?? headers);
  }
}
