import type { Size } from "electron";
import { startTimeout } from "#base/async/timers.ts";
import { IdGenerator } from "#base/ids.ts";
import { checkState } from "#base/preconditions.ts";
import { onUserLeft, type UserSource } from "#main/foundation/session/user_context.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  ExternalPaymentService,
  ExternalPaymentStatus,
  ExternalPaymentStatusV2,
  InitializeExternalPaymentRequest,
  PaymentContextRef,
  ProcessExternalPaymentRequest,
} from "#schemas/host_services/payment/external_payment.ts";
import type { PaymentWindowState } from "./payment_state.ts";

const KEEP_OUTCOME_MS = 60_000;

export interface PaymentWindow {
  close(): void;
  getState(): PaymentWindowState;
  loadUrl(url: string): void;
}

export interface PaymentWindowOptions {
  dimensions?: Size;
  /** Called once, when the window's state has become final. */
  onClosed(): void;
}

/** The tab whose page asks for a payment. */
export interface PayingTab {
  readonly isContentRendered: boolean;
  readonly navigationCorrelationId: string;
  once(event: "destroy", listener: () => void): unknown;
}

interface Payment {
  readonly contextId: string;
  readonly tab: PayingTab;
  /** Tells the page that asked from later pages of its tab. */
  readonly navigationCorrelationId: string;
  readonly window: PaymentWindow;
  /** The payment may go on elsewhere, as in a bank's app, so a closed window does not end it. */
  continueWhenWindowClosed: boolean;
  /** Until it has an address the window is hidden, so the user cannot close it. */
  hasAddress: boolean;
}

/** Runs one payment at a time, for all tabs. */
export class ExternalPaymentServiceServer {
  private readonly idGenerator = new IdGenerator("paymentContent:");
  private processingRequest: Payment | undefined;
  /** The last payment that ended before its outcome was read. */
  private archivedRequest: Payment | undefined;

  constructor(
    private readonly deps: {
      createWindow(options: PaymentWindowOptions): PaymentWindow;
      sessionController: UserSource;
    },
  ) {
    onUserLeft(deps.sessionController, () => this.handleUserLeft());
  }

  /** The service as one tab is offered it. */
  forTab(tab: PayingTab) {
    tab.once("destroy", () => this.handleTabClosed(tab));
    return {
      initializeExternalPayment: (request) => this.initialize(request, tab),
      processExternalPayment: (request) => this.process(request),
      getExternalPaymentStatus: ({ contextId }) => this.readStatus(contextId, toStatus),
      getExternalPaymentStatusV2: ({ contextId }) => this.readStatus(contextId, toStatusV2),
      cancelExternalPayment: (request) => this.cancel(request),
    } satisfies Server<typeof ExternalPaymentService>;
  }

  private initialize(
    { continueWhenWindowClosed, desktopOptions }: InitializeExternalPaymentRequest,
    tab: PayingTab,
  ): PaymentContextRef {
    // Not sooner, since a page that was reloaded may go on asking for its payment.
    if (this.processingRequest && isAbandoned(this.processingRequest)) this.end(this.processingRequest);
    checkState(
      !this.processingRequest,
      "Only one browsing context may be open at one time. Attempted to open a new context while one is currently open.",
    );
    const payment: Payment = {
      contextId: this.idGenerator.next(),
      continueWhenWindowClosed,
      hasAddress: false,
      navigationCorrelationId: tab.navigationCorrelationId,
      tab,
      window: this.deps.createWindow({
        dimensions: desktopOptions?.dimensions,
        onClosed: () => this.handleWindowClosed(payment),
      }),
    };
    this.processingRequest = payment;
    return { contextId: payment.contextId };
  }

  private process({ contextId, externalProviderUrl }: ProcessExternalPaymentRequest): void {
    const payment = this.getProcessing(contextId);
    payment.window.loadUrl(externalProviderUrl);
    payment.hasAddress = true;
  }

  private cancel({ contextId }: PaymentContextRef): void {
    const payment = this.getProcessing(contextId);
    const { status } = payment.window.getState();
    checkState(
      status === "PENDING" || payment.continueWhenWindowClosed,
      "Unexpected browsing context status: {}. External payment can only be cancelled when the browsing context is in status: PENDING",
      status,
    );
    this.end(payment);
  }

  private end(payment: Payment): void {
    payment.continueWhenWindowClosed = false;
    if (payment.window.getState().status === "PENDING") payment.window.close();
    else this.handleWindowClosed(payment);
  }

  private getProcessing(contextId: string): Payment {
    const payment = this.processingRequest;
    checkState(payment?.contextId === contextId, "Could not find browsing context with id '{}'", contextId);
    return payment;
  }

  /** An outcome can be read only once. */
  private readStatus<Status extends { status: string }>(
    contextId: string,
    describe: (state: PaymentWindowState, continueWhenWindowClosed: boolean) => Status,
  ): Status | { status: "ERROR"; error: string } {
    const payment = [this.processingRequest, this.archivedRequest].find(
      (known) => known?.contextId === contextId,
    );
    if (!payment)
      return { status: "ERROR", error: `No external payment status found with contextId ${contextId}` };
    const answer = describe(payment.window.getState(), payment.continueWhenWindowClosed);
    if (answer.status !== "PENDING") this.forget(payment);
    return answer;
  }

  /** An open checkout outlives its tab, and then ends with its window. */
  private handleTabClosed(tab: PayingTab): void {
    const payment = this.processingRequest;
    if (payment?.tab !== tab) return;
    if (isCheckoutOpen(payment)) payment.continueWhenWindowClosed = false;
    else this.end(payment);
  }

  private handleUserLeft(): void {
    if (this.processingRequest) this.end(this.processingRequest);
    // What the provider has answered is not for the next user's pages.
    if (this.archivedRequest?.window.getState().status !== "CANCELLED") this.archivedRequest = undefined;
  }

  private handleWindowClosed(payment: Payment): void {
    if (payment.continueWhenWindowClosed) return;
    this.forget(payment);
    this.archivedRequest = payment;
    startTimeout(() => this.forget(payment), KEEP_OUTCOME_MS);
  }

  private forget(payment: Payment): void {
    if (this.processingRequest === payment) this.processingRequest = undefined;
    if (this.archivedRequest === payment) this.archivedRequest = undefined;
  }
}

function isCheckoutOpen({ hasAddress, window }: Payment): boolean {
  return hasAddress && window.getState().status === "PENDING";
}

/** Nobody is left to end it: the user has no window to close, and its page was replaced, discarded or has crashed. */
function isAbandoned(payment: Payment): boolean {
  const { navigationCorrelationId, tab } = payment;
  const hasItsPage = tab.isContentRendered && tab.navigationCorrelationId === navigationCorrelationId;
  return !hasItsPage && !isCheckoutOpen(payment);
}

function toStatus(state: PaymentWindowState, continueWhenWindowClosed: boolean): ExternalPaymentStatus {
  checkState(state.status !== "SUCCESS_V2", "Unexpected WindowState SUCCESS_V2 encountered during V1 flow");
  return state.status === "CANCELLED" && continueWhenWindowClosed ? { status: "PENDING" } : state;
}

function toStatusV2(state: PaymentWindowState, continueWhenWindowClosed: boolean): ExternalPaymentStatusV2 {
  checkState(state.status !== "SUCCESS", "Unexpected WindowState SUCCESS encountered during V2 flow");
  if (state.status === "SUCCESS_V2") return { ...state, status: "SUCCESS" };
  return state.status === "CANCELLED" && continueWhenWindowClosed
    ? { status: "PENDING", isWindowClosed: true }
    : state;
}
