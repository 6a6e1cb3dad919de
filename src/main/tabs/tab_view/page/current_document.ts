import { action, observableRef } from "mobx";
import { debounce } from "#base/async/debounce.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { ElectronMessageBus, type FrameRule } from "#main/bridge/message_buses.ts";
import { PAGE_BUILD_IDENTITY_CHANNEL } from "#schemas/bridge/ipc_channels.ts";
import { isErrorStatus } from "#services/http/http_status.ts";
import { type PageBuildIdentity, parsePageBuildIdentity } from "./page_build_identity.ts";
import type { TabPage } from "./tab_page.ts";

/** What a page that has loaded gets to report its render in. Some never do, such as a notice of maintenance. */
const RENDER_TIMEOUT_MS = 5000;

interface DocumentState {
  readonly correlationId: string;
  readonly isRendered?: boolean;
  readonly buildIdentity?: PageBuildIdentity;
}

/** What is known of the document that a tab shows. It starts afresh with each navigation to another one. */
export class CurrentDocument {
  private state: DocumentState;
  /** The document that is being left, until the navigation has really replaced it. */
  private leaving: DocumentState | undefined;
  private readonly initialContentRenderComplete = Promise.withResolvers<boolean>();
  private readonly giveUpWaiting = debounce(
    () => this.initialContentRenderComplete.resolve(true),
    RENDER_TIMEOUT_MS,
  );

  constructor(private readonly deps: { generateUuid(): string; isTrustedFrame: FrameRule }) {
    this.state = { correlationId: deps.generateUuid() };
    makeObservable<this, "state" | "setState">(this, { state: observableRef, setState: action });
  }

  get correlationId(): string {
    return this.state.correlationId;
  }

  get isRendered(): boolean {
    return this.state.isRendered ?? false;
  }

  get buildIdentity(): PageBuildIdentity | undefined {
    return this.state.buildIdentity;
  }

  /** Also settles once a page has had the time for it. False if the tab closes first. */
  whenFirstRendered(): Promise<boolean> {
    return this.initialContentRenderComplete.promise;
  }

  attach(page: TabPage): void {
    const { contents } = page;
    const identities = new ElectronMessageBus(
      contents,
      this.deps.isTrustedFrame,
      PAGE_BUILD_IDENTITY_CHANNEL,
    );
    page.onClose(
      identities.setListener((text) => this.update({ buildIdentity: parsePageBuildIdentity(text) })),
    );
    contents.on(
      "did-navigate",
      page.whileOpen((_event, _url, httpStatus) => {
        this.commitNavigation();
        // An error page never says that it has rendered.
        if (isErrorStatus(httpStatus)) this.initialContentRenderComplete.resolve(true);
      }),
    );
    contents.on(
      "did-finish-load",
      page.whileOpen(() => {
        // An outside page signs the user in, and leads back to the one that is waited for.
        if (this.deps.isTrustedFrame(contents.mainFrame)) void this.giveUpWaiting();
      }),
    );
    contents.on(
      "did-stop-loading",
      page.whileOpen(() => this.abandonNavigation()),
    );
    page.onClose(() => this.clear());
  }

  notifyRenderComplete(): void {
    this.update({ isRendered: true });
    this.initialContentRenderComplete.resolve(true);
  }

  destroy(): void {
    this.initialContentRenderComplete.resolve(false);
  }

  startNavigation(): void {
    this.giveUpWaiting.cancel();
    this.leaving ??= this.state;
    this.setState({ correlationId: this.deps.generateUuid() });
  }

  commitNavigation(): void {
    this.leaving = undefined;
  }

  /** The document is gone, and no other has taken its place. */
  clear(): void {
    this.giveUpWaiting.cancel();
    this.leaving = undefined;
    this.setState({ correlationId: this.correlationId });
  }

  /**
   * A navigation that was refused, or became a download, leaves the document where it is. That document will
   * not report its render again, and a tab that counts as not rendered closes without asking.
   */
  private abandonNavigation(): void {
    if (this.leaving) this.setState({ ...this.state, ...this.leaving });
    this.leaving = undefined;
  }

  private update(change: Partial<DocumentState>): void {
    this.setState({ ...this.state, ...change });
  }

  private setState(state: DocumentState): void {
    this.state = state;
  }
}
