import type { Size } from "electron";
import { IdGenerator } from "#base/ids.ts";
import { checkState } from "#base/preconditions.ts";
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

interface Payment {
  readonly contextId: string;
  readonly window: PaymentWindow;
  /** The payment may go on elsewhere, as in a bank's app, so a closed window does not end it. */
  continueWhenWindowClosed: boolean;
}

/** Runs one payment at a time, for all tabs. */
export class ExternalPaymentServiceServer implements Server<typeof ExternalPaymentService> {
  private readonly idGenerator = new IdGenerator("paymentContent:");
  private processingRequest: Payment | undefined;
  /** The last payment that ended before its outcome was read. */
  private archivedRequest: Payment | undefined;

  constructor(private readonly deps: { createWindow(options: PaymentWindowOptions): PaymentWindow }) {}

  initializeExternalPayment({
    continueWhenWindowClosed,
    desktopOptions,
  }: InitializeExternalPaymentRequest): PaymentContextRef {
    checkState(
      !this.processingRequest,
      "Only one browsing context may be open at one time. Attempted to open a new context while one is currently open.",
    );
    const payment: Payment = {
      contextId: this.idGenerator.next(),
      continueWhenWindowClosed,
      window: this.deps.createWindow({
        dimensions: desktopOptions?.dimensions,
        onClosed: () => this.handleWindowClosed(payment),
      }),
    };
    this.processingRequest = payment;
    return { contextId: payment.contextId };
  }

  processExternalPayment({ contextId, externalProviderUrl }: ProcessExternalPaymentRequest): void {
    this.getProcessing(contextId).window.loadUrl(externalProviderUrl);
  }

  getExternalPaymentStatus({ contextId }: PaymentContextRef): ExternalPaymentStatus {
    return this.readStatus(contextId, toStatus);
  }

  getExternalPaymentStatusV2({ contextId }: PaymentContextRef): ExternalPaymentStatusV2 {
    return this.readStatus(contextId, toStatusV2);
  }

  cancelExternalPayment({ contextId }: PaymentContextRef): void {
    const payment = this.getProcessing(contextId);
    const { status } = payment.window.getState();
    checkState(
      status === "PENDING" || payment.continueWhenWindowClosed,
      "Unexpected browsing context status: {}. External payment can only be cancelled when the browsing context is in status: PENDING",
      status,
    );
    payment.continueWhenWindowClosed = false;
    if (status === "PENDING") payment.window.close();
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

  private handleWindowClosed(payment: Payment): void {
    if (payment.continueWhenWindowClosed) return;
    this.forget(payment);
    this.archivedRequest = payment;
    setTimeout(() => this.forget(payment), KEEP_OUTCOME_MS);
  }

  private forget(payment: Payment): void {
    if (this.processingRequest === payment) this.processingRequest = undefined;
    if (this.archivedRequest === payment) this.archivedRequest = undefined;
  }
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
