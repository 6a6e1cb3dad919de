import { when } from "mobx";
import { withTimeout } from "#base/async/timers.ts";
import { Disposables, type Disposer } from "#base/disposables.ts";
import { checkExists } from "#base/preconditions.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  DroppedFile,
  FileDropEvent,
  FileDropService,
  SetPollingTimeoutRequest,
} from "#schemas/host_services/files/file_drop.ts";

/** The files for the next poll, and the signal that ends its wait. */
interface Delivery {
  files: readonly DroppedFile[];
  readonly ready: PromiseWithResolvers<void>;
}

type ReceivingTab = Pick<TabView, "isContentRendered" | "shownOrigin">;

const DEFAULT_POLLING_TIMEOUT_MS = 5000;
/** An empty answer must reach the page before its own time runs out. */
const WAITING_SHARE = 0.75;

const emptyDelivery = (): Delivery => ({ files: [], ready: Promise.withResolvers() });

/** Answers a page's long poll with the documents that the user opens with the application. */
export class FileDropServiceServer implements Server<typeof FileDropService> {
  private timeoutMs = DEFAULT_POLLING_TIMEOUT_MS;
  private delivery = emptyDelivery();
  private stopHolding: Disposer | undefined;

  constructor(
    private readonly deps: { remoteRoutes: Pick<RemoteRoutes, "isServiceUrl">; tabView: ReceivingTab },
  ) {}

  async pollFileDropEvent(): Promise<FileDropEvent> {
    const { delivery } = this;
    await withTimeout(delivery.ready.promise, this.timeoutMs * WAITING_SHARE, delivery.ready.resolve);
    if (this.delivery === delivery) this.delivery = emptyDelivery();

    const { files } = delivery;
    return files.length > 0 && this.showsOwnPage()
      ? { eventType: "SUBMITTED_V2", files }
      : { eventType: "NONE" };
  }

  setPollingTimeout({ timeout }: SetPollingTimeoutRequest): void {
    this.timeoutMs = checkExists(timeout, "Expected a timeout to be defined, but it is not.");
  }

  /**
   * Each list holds all the files that no page has fetched, so it replaces one that is still waiting.
   * While the tab is offline, elsewhere or between pages, it is held for the service's next page.
   */
  emitOpenFile(files: readonly DroppedFile[]): void {
    if (files.length === 0) return;
    this.stopHolding?.();
    this.stopHolding = when(
      () => this.deps.tabView.isContentRendered && this.showsOwnPage(),
      () => {
        this.delivery.files = files;
        this.delivery.ready.resolve();
      },
    );
  }

  /** Ends a waiting poll and forgets the files. What was dropped for one page is not for the next. */
  resetEmitter(): void {
    this.delivery.files = [];
    this.delivery.ready.resolve();
    this.delivery = emptyDelivery();
  }

  /** Also forgets the files that are held for the service's next page. */
  withdrawFiles(): void {
    this.stopHolding?.();
    this.resetEmitter();
  }

  private showsOwnPage(): boolean {
    const { remoteRoutes, tabView } = this.deps;
    return remoteRoutes.isServiceUrl(tabView.shownOrigin ?? "");
  }
}

export function createFileDropServer({
  remoteRoutes,
  sessionController,
  tabView,
}: {
  remoteRoutes: Pick<RemoteRoutes, "isServiceUrl">;
  sessionController: UserSource;
  tabView: ReceivingTab & Pick<TabView, "on" | "once" | "setDropFileHandler">;
}): FileDropServiceServer {
  const server = new FileDropServiceServer({ remoteRoutes, tabView });
  tabView.setDropFileHandler((files) => server.emitOpenFile(files));
  const untilTabCloses = new Disposables();
  untilTabCloses.add(
    tabView.on("did-navigate", () => server.resetEmitter()),
    // The home tab passes to the next user.
    onUserLeft(sessionController, () => server.withdrawFiles()),
    () => server.withdrawFiles(),
  );
  tabView.once("destroy", () => untilTabCloses.dispose());
  return server;
}
