import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { ExternalPaymentServiceServer } from "./external_payment_server.ts";
import { type PaymentWindowState, readPaymentOutcome } from "./payment_state.ts";

const NOT_FOUND = {
  status: "ERROR",
  error: "No external payment status found with contextId paymentContent:0",
};

function startPayment(continueWhenWindowClosed: boolean) {
  let closeWindow = (_outcome?: PaymentWindowState) => {};
  const server = new ExternalPaymentServiceServer({
    createWindow({ onClosed }) {
      let state: PaymentWindowState = { status: "PENDING" };
      closeWindow = (outcome = { status: "CANCELLED" }) => {
        state = outcome;
        onClosed();
      };
      return { close: closeWindow, getState: () => state, loadUrl() {} };
    },
  });
  const start = () => server.initializeExternalPayment({ continueWhenWindowClosed });
  const context = start();
  return {
    cancel: () => server.cancelExternalPayment(context),
    closeWindow,
    start,
    status: () => server.getExternalPaymentStatus(context),
    statusV2: () => server.getExternalPaymentStatusV2(context),
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

describe("the payment service", () => {
  it("runs one payment at a time, and keeps the last outcome for one read", () => {
    const { cancel, start, status } = startPayment(false);
    expect(start).toThrow("Only one browsing context may be open at one time.");
    cancel();
    expect(start()).toEqual({ contextId: "paymentContent:1" });
    expect(cancel).toThrow("Could not find browsing context with id 'paymentContent:0'");
    expect([status(), status()]).toEqual([{ status: "CANCELLED" }, NOT_FOUND]);
    vi.advanceTimersByTime(60_000);
    expect(start).toThrow("Only one browsing context");
  });

  it("keeps an outcome that was asked for in the wrong form, but only for a minute", () => {
    const { closeWindow, status } = startPayment(false);
    closeWindow({ status: "SUCCESS_V2", redirectQueryString: "a=1" });
    vi.advanceTimersByTime(59_999);
    expect(status).toThrow("Unexpected WindowState SUCCESS_V2 encountered during V1 flow");
    expect(status).toThrow("during V1 flow");
    vi.advanceTimersByTime(1);
    expect(status()).toEqual(NOT_FOUND);
  });

  it("goes on without its window, if asked to, until the page cancels", () => {
    const { cancel, closeWindow, start, status, statusV2 } = startPayment(true);
    closeWindow();
    expect([status(), statusV2()]).toEqual([
      { status: "PENDING" },
      { status: "PENDING", isWindowClosed: true },
    ]);
    expect(start).toThrow("Only one browsing context");
    cancel();
    expect(statusV2()).toEqual({ status: "CANCELLED" });
  });

  it("does not let a late cancel hide that the user has paid", () => {
    const { cancel, closeWindow, status } = startPayment(true);
    closeWindow({ status: "SUCCESS" });
    cancel();
    expect(status()).toEqual({ status: "SUCCESS" });
  });
});

describe("a provider's redirect", () => {
  it.each([
    ["pelko://external-payment?status=PENDING", { status: "ERROR", shouldPollInvoice: true }],
    ["pelko://external-payment?status=REFUSED", { status: "ERROR", shouldPollInvoice: false }],
    ["pelko://external-payment?status=CANCELLED", { status: "CANCELLED" }],
    ["https://external-payment/?status=AUTHORIZED", undefined],
    ["pelko://url/?status=AUTHORIZED", undefined],
  ])("to %s gives %j", (link, outcome) => {
    expect(readPaymentOutcome(link, "pelko")).toEqual(outcome);
  });

  it.each(["external-payment", "external-payment?status=PAID", "external-payment-v2"])(
    "to %s fails",
    (link) => {
      expect(() => readPaymentOutcome(`pelko://${link}`, "pelko")).toThrow();
    },
  );
});
