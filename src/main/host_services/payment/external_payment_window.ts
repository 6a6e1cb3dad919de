import type { BrowserWindow } from "electron";
import { Disposables } from "#base/disposables.ts";
import { checkArgument } from "#base/preconditions.ts";
import {
  type AppSecurityController,
  NavigationPolicy,
} from "#main/shell/security/app_security_controller.ts";
import type { AppActionManager } from "#main/tabs/actions/app_action_manager.ts";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import type { CreatePageWindow } from "#main/tabs/window/create_windows.ts";
import { overruleObjections } from "#main/tabs/window/overrule_objections.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { PaymentWindow, PaymentWindowOptions } from "./external_payment_server.ts";
import { type PaymentWindowState, readPaymentOutcome, UNDECIDED } from "./payment_state.ts";

const DEFAULT_SIZE = { width: 600, height: 550 };
/** The page went elsewhere, or stays where it is. */
const ERR_ABORTED = -3;

interface Deps {
  appActionManager: Pick<AppActionManager, "registerWindow">;
  appBootstrap: {
    customProtocolName: string;
    isDevelopmentMode: boolean;
  };
  appSecurityController: Pick<AppSecurityController, "setNavigationPolicy">;
  createPageWindow: CreatePageWindow;
  errorService: Pick<ErrorService, "errorException">;
  parentWindow: Pick<AppWindow, "on">;
}

/** Shows a payment provider's pages, which are offered no host service. It comes forward and closes with its parent. */
export class ExternalPaymentWindow implements PaymentWindow {
  private windowState: PaymentWindowState = { status: "PENDING" };
  /** What it means that the window closes before the provider has answered. */
  private outcomeOfClosing: PaymentWindowState = { status: "CANCELLED" };
  private readonly subscriptions = new Disposables();
  private readonly window: BrowserWindow;

  constructor(
    private readonly deps: Deps,
    private readonly options: PaymentWindowOptions,
  ) {
    const { window } = deps.createPageWindow({
      frame: true,
      showOnCreation: false,
      windowSize: options.dimensions ?? DEFAULT_SIZE,
    });
    this.window = window;
    this.listenToPage();

    window.once("closed", () => this.finish());
    deps.appActionManager.registerWindow(window).onClose(() => this.close());
    this.subscriptions.add(
      deps.parentWindow.on("restore-focus", () => this.bringToFront()),
      deps.parentWindow.on("destroy", () => {
        this.finish();
        window.destroy();
      }),
    );
  }

  getState(): PaymentWindowState {
    return this.windowState;
  }

  loadUrl(url: string): void {
    const { appBootstrap, errorService } = this.deps;
    // The navigation policy judges only where pages go by themselves.
    const { protocol } = new URL(url);
    checkArgument(
      protocol === "https:" || (protocol === "http:" && appBootstrap.isDevelopmentMode),
      "Expected HTTPS protocol to be used for an external payment, but found '{}' protocol instead.",
      protocol,
    );
    this.window.loadURL(url).catch((error) => {
      // An outcome that comes straight away cuts the load short.
      if (!this.subscriptions.isDisposed) errorService.errorException(error);
    });
    this.window.show();
  }

  close(): void {
    this.finish();
    if (!this.window.isDestroyed()) this.window.close();
  }

  private listenToPage(): void {
    const { appSecurityController } = this.deps;
    const page = this.window.webContents;
    page.once(
      "destroyed",
      appSecurityController.setNavigationPolicy({
        webContentsId: page.id,
        policy: NavigationPolicy.BY_PROTOCOL,
      }),
    );
    // A window that stayed could take a payment that nobody is waiting for.
    overruleObjections(page);
    // Also in a frame, where banks confirm.
    page.on("will-redirect", ({ url }) => this.handleNavigation(url));
    // By a link or a script.
    page.on("will-navigate", ({ url }) => this.handleNavigation(url));
    // The provider may have got the order to pay.
    const leaveToInvoice = () => {
      this.outcomeOfClosing = UNDECIDED;
    };
    page.on("render-process-gone", leaveToInvoice);
    page.on("did-fail-load", (_event, code, _description, _url, isMainFrame) => {
      if (isMainFrame && code !== ERR_ABORTED) leaveToInvoice();
    });
  }

  private handleNavigation(url: string): void {
    const outcome = !this.subscriptions.isDisposed && this.readOutcome(url);
    if (!outcome) return;
    this.windowState = outcome;
    this.close();
  }

  private readOutcome(url: string): PaymentWindowState | undefined {
    try {
      return readPaymentOutcome(url, this.deps.appBootstrap.customProtocolName);
    } catch (error) {
      this.deps.errorService.errorException(error);
      return UNDECIDED;
    }
  }

  private bringToFront(): void {
    if (this.window.isMinimized()) this.window.restore();
    this.window.focus();
  }

  private finish(): void {
    if (this.subscriptions.isDisposed) return;
    this.subscriptions.dispose();
    if (this.windowState.status === "PENDING") this.windowState = this.outcomeOfClosing;
    this.options.onClosed();
  }
}
