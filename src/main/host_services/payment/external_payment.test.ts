/*
 * Drives the payment server with a fake window whose state the test sets by hand, and checks the
 * redirect reader by itself. `startPayment` opens a payment from one tab, then reads, cancels and
 * restarts through a second one. Closing the window, destroying the tab or changing the account
 * may end the payment, which the next read or start shows. Time is faked, because an unread
 * outcome expires by a timer.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { FakeUserSource } from "#main/foundation/testing/fake_user_source.ts";
import { ExternalPaymentServiceServer } from "./external_payment_server.ts";
import { type PaymentWindowState, readPaymentOutcome } from "./payment_state.ts";

const NOT_FOUND = {
  status: "ERROR",
  error: "No external payment status found with contextId paymentContent:0",
};

const createTab = () =>
  Object.assign(new EventEmitterBase<{ destroy: [] }>(), {
    isContentRendered: true,
    navigationCorrelationId: "first page",
  });

function startPayment(continueWhenWindowClosed: boolean, { hasAddress = true } = {}) {
  let closeWindow = (_outcome?: PaymentWindowState) => {};
  const sessionController = new FakeUserSource();
  const payments = new ExternalPaymentServiceServer({
    createWindow({ onClosed }) {
      let state: PaymentWindowState = { status: "PENDING" };
      // Without an argument this stands for the user closing the window, or for the server calling
      // `close()`. The state is set before `onClosed` runs, as that callback promises a final
      // state.
      closeWindow = (outcome = { status: "CANCELLED" }) => {
        state = outcome;
        onClosed();
      };
      return { close: closeWindow, getState: () => state, loadUrl() {} };
    },
    sessionController,
  });
  const tab = createTab();
  const context = payments.forTab(tab).initializeExternalPayment({ continueWhenWindowClosed });
  const server = payments.forTab(createTab());
  // The second tab can pass the address on, since the server finds a payment by its id. Without
  // this step the window counts as hidden.
  if (hasAddress) server.processExternalPayment({ ...context, externalProviderUrl: "https://pay.example/" });
  // `closeWindow` is read here once, so it keeps closing the first payment's window even after
  // `start` has created another.
  return {
    cancel: () => server.cancelExternalPayment(context),
    changeAccount: (userId: string) => sessionController.changeTo({ userId, brandId: "other team" }),
    closeWindow,
    /** From another tab. */
    start: () => server.initializeExternalPayment({ continueWhenWindowClosed }),
    status: () => server.getExternalPaymentStatus(context),
    statusV2: () => server.getExternalPaymentStatusV2(context),
    tab,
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
    // This fires the timer of payment 0. It compares payments by identity, so payment 1 keeps
    // running.
    vi.advanceTimersByTime(60_000);
    expect(start).toThrow("Only one browsing context");
  });

  it("keeps an outcome that was asked for in the wrong form, but only for a minute", () => {
    const { closeWindow, status } = startPayment(false);
    closeWindow({ status: "SUCCESS_V2", redirectQueryString: "a=1" });
    vi.advanceTimersByTime(59_999);
    // The throw comes before the server forgets the payment, so a read in the wrong form does not
    // use up the one read.
    expect(status).toThrow("Unexpected WindowState SUCCESS_V2 encountered during V1 flow");
    expect(status).toThrow("during V1 flow");
    vi.advanceTimersByTime(1);
    expect(status()).toEqual(NOT_FOUND);
  });

  it("goes on without its window, if asked to, until the page cancels", () => {
    const { cancel, closeWindow, start, status, statusV2 } = startPayment(true);
    // The state becomes CANCELLED, but while the payment may continue elsewhere both reads
    // translate that to PENDING, and a PENDING answer is not forgotten.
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
    // The window already has an outcome, so cancelling archives the payment as it is and does not
    // close the window a second time.
    cancel();
    expect(status()).toEqual({ status: "SUCCESS" });
  });
});

describe("an interrupted payment", () => {
  it("ends once its window and its tab have both closed, in either order", () => {
    const windowFirst = startPayment(true);
    windowFirst.closeWindow();
    windowFirst.tab.emit("destroy");
    expect(windowFirst.status()).toEqual({ status: "CANCELLED" });

    const tabFirst = startPayment(true);
    // The checkout is open, so losing the tab merely withdraws the permission to continue without
    // a window. The later close then ends the payment.
    tabFirst.tab.emit("destroy");
    expect(tabFirst.start).toThrow("Only one browsing context");
    tabFirst.closeWindow();
    expect(tabFirst.start).not.toThrow();
  });

  it("ends with its tab if its window was never shown", () => {
    const { status, tab } = startPayment(false, { hasAddress: false });
    tab.emit("destroy");
    expect(status()).toEqual({ status: "CANCELLED" });
  });

  it.each([
    ["was reloaded", { navigationCorrelationId: "second page" }],
    ["has crashed or was discarded", { isContentRendered: false }],
  ])("makes way for the next when its page %s, unless the checkout is open", (_what, change) => {
    const { closeWindow, start, status, tab } = startPayment(true);
    Object.assign(tab, change);
    expect(start).toThrow("Only one browsing context");
    closeWindow();
    // The page and the window are both gone, yet the payment stays until another one is asked for.
    // The next `start` ends it first.
    expect(status()).toEqual({ status: "PENDING" });
    expect(start).not.toThrow();
  });

  it("goes on in another team, and keeps its outcome from another user", () => {
    const { changeAccount, closeWindow, start, status, statusV2 } = startPayment(true);
    changeAccount("A");
    expect(status()).toEqual({ status: "PENDING" });
    closeWindow({ status: "SUCCESS_V2", redirectQueryString: "a=1" });
    // The success is still unread at this point. The change of user ends the payment and then
    // drops its archived outcome, because that is not CANCELLED.
    changeAccount("B");
    expect(statusV2()).toEqual(NOT_FOUND);
    expect(start).not.toThrow();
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
      // In order: no status, a status the enum does not know, and no query string. The payment
      // window turns such a throw into `UNDECIDED`.
      expect(() => readPaymentOutcome(`pelko://${link}`, "pelko")).toThrow();
    },
  );
});
