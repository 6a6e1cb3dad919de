/*
 * Turns the address a payment page navigates to into the payment's final state, or into nothing
 * when it is not a payment link. The scheme is checked first, then the host picks the link format,
 * and the query carries the answer. A payment link that lacks its parameter or names an unknown
 * status throws.
 */
import { checkExists } from "#base/preconditions.ts";
import * as Proto from "#base/proto/proto.ts";

/**
 * `PENDING` is the one state that is not final. The two successes stay apart because each form of
 * the status read accepts one and throws on the other.
 */
export type PaymentWindowState =
  | { readonly status: "PENDING" }
  | { readonly status: "SUCCESS" }
  | { readonly status: "SUCCESS_V2"; readonly redirectQueryString: string }
  | { readonly status: "ERROR"; readonly shouldPollInvoice: boolean }
  | { readonly status: "CANCELLED" };

enum ExternalPaymentDeeplinkStatus {
  AUTHORIZED = 1,
  PENDING,
  REFUSED,
  CANCELLED,
  ERROR,
}
const ExternalPaymentDeeplinkStatusUtil = Proto.createEnumUtil(ExternalPaymentDeeplinkStatus, {
  jsonNames: true,
});

/** The user may or may not have paid. The invoice will tell. */
export const UNDECIDED: PaymentWindowState = { status: "ERROR", shouldPollInvoice: true };

/**
 * The `Record` type makes a missing status a compile error, so a new enum member cannot go without
 * an outcome.
 */
const OUTCOMES: Record<ExternalPaymentDeeplinkStatus, PaymentWindowState> = {
  [ExternalPaymentDeeplinkStatus.AUTHORIZED]: { status: "SUCCESS" },
  [ExternalPaymentDeeplinkStatus.PENDING]: UNDECIDED,
  [ExternalPaymentDeeplinkStatus.REFUSED]: { status: "ERROR", shouldPollInvoice: false },
  [ExternalPaymentDeeplinkStatus.CANCELLED]: { status: "CANCELLED" },
  [ExternalPaymentDeeplinkStatus.ERROR]: { status: "ERROR", shouldPollInvoice: false },
};

/** Reads the link with which a provider ends a payment. Any other address gives nothing, and a garbled link fails. */
export function readPaymentOutcome(
  address: string,
  customProtocolName: string,
): PaymentWindowState | undefined {
  const link = URL.parse(address);
  // `protocol` includes the colon, so `pelko` is compared as `pelko:`. An address that cannot be
  // parsed is null and also ends here.
  if (link?.protocol !== `${customProtocolName}:`) return undefined;
  switch (link.host) {
    case "external-payment-v2":
      return deserializeExternalPaymentV2ResponseDeeplink(link);
    case "external-payment":
      return deserializeExternalPaymentResponseDeeplink(link);
    default:
      return undefined;
  }
}

function deserializeExternalPaymentV2ResponseDeeplink({ searchParams }: URL): PaymentWindowState {
  const redirectQueryString = checkExists(
    searchParams.get("queryString"),
    'No "queryString" param in the external payment v2 deeplink URL',
  );
  return { status: "SUCCESS_V2", redirectQueryString };
}

function deserializeExternalPaymentResponseDeeplink({ searchParams }: URL): PaymentWindowState {
  const status = checkExists(
    searchParams.get("status"),
    'No "status" param in the external payment deeplink URL',
  );
  return OUTCOMES[ExternalPaymentDeeplinkStatusUtil.deserialize(status)];
}
