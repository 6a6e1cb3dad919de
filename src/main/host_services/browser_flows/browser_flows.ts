import { startTimeout } from "#base/async/timers.ts";
import { Disposables } from "#base/disposables.ts";
import { IdGenerator } from "#base/ids.ts";
import { checkArgument } from "#base/preconditions.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import { getNavigationUrl } from "../navigation/navigation_url.ts";
import {
  type ExternalBrowserAuthDeps,
  type ExternalBrowserFlow,
  type ResponseDeeplinkEvent,
  startExternalBrowserAuth,
} from "./external_browser_auth.ts";

/** Long enough for a page that is still polling to learn that its flow was cancelled. */
const KEEP_CANCELLED_MS = 5000;

export interface BrowserFlowDeps extends ExternalBrowserAuthDeps {
  appBootstrap: { customProtocolName: string; isDevelopmentMode: boolean };
  remoteRoutes: { baseUrl: string };
  sessionController: UserSource;
  tabView: { once(event: "destroy", listener: () => void): unknown; requestRestoreFocus(): void };
}

/** How a service puts each state of a flow to the page. */
export interface FlowAnswers<Answer> {
  notFound(): Answer;
  pending(): Answer;
  /** No browser could be opened. */
  failed(reason: unknown): Answer;
  /** By the page, or because time ran out. */
  cancelled(): Answer;
  answered(link: URL): Answer;
}

/** The flows that one server of one tab has started in the system browser, by request id. They end with the tab. */
export class BrowserFlows {
  private readonly flows = new Map<string, ExternalBrowserFlow>();
  private readonly idGenerator: IdGenerator;
  private readonly untilTabCloses = new Disposables();

  constructor(
    private readonly deps: BrowserFlowDeps,
    private readonly kind: { idPrefix: string; responseDeeplinkEvent: ResponseDeeplinkEvent },
  ) {
    this.idGenerator = new IdGenerator(kind.idPrefix);
    deps.tabView.once("destroy", () => this.untilTabCloses.dispose());
    // The home tab passes to the next user. A sign-in goes on: it is how that user arrives.
    if (kind.responseDeeplinkEvent !== "sso-request")
      this.untilTabCloses.add(onUserLeft(deps.sessionController, () => this.withdrawAll()));
  }

  /** Fails for a path that would lead away from the service. */
  serviceUrl(path: string): string {
    return getNavigationUrl({ baseUrl: this.deps.remoteRoutes.baseUrl, path });
  }

  /** Gives the request id. */
  start(externalUrl: string): string {
    const id = this.idGenerator.next();
    const flow = startExternalBrowserAuth({
      ...this.deps,
      allowInsecureProtocol: this.deps.appBootstrap.isDevelopmentMode,
      externalUrl,
      responseDeeplinkEvent: this.kind.responseDeeplinkEvent,
    });
    this.flows.set(id, flow);
    this.untilTabCloses.add(flow.cancel);
    return id;
  }

  /** An outcome can be read only once. */
  poll<Answer>(id: string, answers: FlowAnswers<Answer>): Answer {
    const state = this.flows.get(id)?.inspectablePromise.state;
    if (!state) return answers.notFound();
    if (state.kind === "pending") return answers.pending();
    this.flows.delete(id);
    if (state.kind === "rejected") return answers.failed(state.reason);
    return state.value ? answers.answered(state.value) : answers.cancelled();
  }

  /** Answers whether there is such a flow. */
  cancel(id: string): boolean {
    const flow = this.flows.get(id);
    if (!flow) return false;
    flow.cancel();
    this.untilTabCloses.add(startTimeout(() => this.flows.delete(id), KEEP_CANCELLED_MS));
    return true;
  }

  /** The parameters of an answering link, which must be one of the application's own, to that host. */
  readParams(link: URL, host: string): URLSearchParams {
    const protocol = `${this.deps.appBootstrap.customProtocolName}:`;
    checkArgument(
      link.protocol === protocol,
      "Expected to receive a url with a '{}' protocol, but received a url with '{}' instead.",
      protocol,
      link.protocol,
    );
    checkArgument(
      link.host === host,
      "Expected to receive a url with '{}' host, but received a url with '{}' instead.",
      host,
      link.host,
    );
    return link.searchParams;
  }

  /** Those that wait are cancelled, and answers that nobody has read are dropped. */
  private withdrawAll(): void {
    for (const [id, { inspectablePromise }] of this.flows) {
      if (inspectablePromise.state.kind === "pending") this.cancel(id);
      else this.flows.delete(id);
    }
  }
}

export const unknownRequestMessage = (id: string) =>
  `Could not find pending or completed request with id '${id}'.`;
