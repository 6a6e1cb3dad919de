import { singleSignOn } from "../actions.ts";
import { nested } from "../bridge/connection.ts";
import type { Controls } from "./control.ts";

const PAYMENT_OUTCOMES: Record<string, string> = { B: "went through", C: "was refused", D: "was cancelled" };
const SIGNED_IN = "A";
const LINKED = "C";

const describeReturn = (result: unknown) =>
  result ? `The browser came back with ${result}.` : "It was cancelled.";

/** Flows that go on outside the page, which polls for their outcome. */
export const flowControls: Controls = ({ host }) => {
  async function authenticate() {
    const pending = nested(
      await host.call("ExternalBrowserAuthService.authenticate", { A: "/sso/start" }),
      "A",
    );
    const response = await host.poll(
      "ExternalBrowserAuthService.getPendingAuthenticationResult",
      { A: pending.A },
      (answer) => answer["A?"] === "B" || nested(answer, "a").B,
    );
    const result = nested(nested(response, "a"), "B");
    return describeReturn(result["A?"] === SIGNED_IN && result.a);
  }

  async function connectLibrary() {
    const pending = nested(
      await host.call("HostOauthService.requestPermissions", { A: "/oauth/authorize" }),
      "A",
    );
    const response = await host.poll(
      "HostOauthService.getPendingPermissions",
      { A: pending.A },
      (answer) => answer["A?"] === "B" || nested(answer, "A").B,
    );
    return describeReturn(nested(nested(response, "A"), "B").A);
  }

  async function configureApp() {
    const { A: id } = await host.call("ExternalAppConfigService.requestAuthorization", {
      A: "/apps/configure",
      D: "B",
    });
    const status = await host.poll(
      "ExternalAppConfigService.getAuthorizationStatus",
      { A: id },
      (answer) => answer["A?"] !== "B",
    );
    return status["A?"] === LINKED ? `The app may use your ${status.F}.` : "The app was not linked.";
  }

  async function pay(isV2: boolean) {
    const { A: id } = await host.call("ExternalPaymentService.initializeExternalPayment", {
      C: { A: { A: 480, B: 560 } },
    });
    await host.call("ExternalPaymentService.processExternalPayment", {
      A: id,
      B: `https://pay.example/checkout${isV2 ? "?v2" : ""}`,
    });
    const status = await host.poll(
      `ExternalPaymentService.getExternalPaymentStatus${isV2 ? "V2" : ""}`,
      { A: id },
      (answer) => answer["A?"] !== "A",
    );
    if (status["A?"] === "C" && status.B) return "The invoice will tell whether it is paid.";
    const outcome = `The payment ${PAYMENT_OUTCOMES[String(status["A?"])]}`;
    return status.A ? `${outcome}, with ${status.A}.` : `${outcome}.`;
  }

  return [
    {
      title: "Through the browser",
      detail: "Each opens the system browser and waits for a link back.",
      icon: "key-round",
      controls: [
        {
          label: "Single sign-on",
          method: "SsoService.login",
          run: async () => describeReturn(await singleSignOn(host)),
        },
        { label: "Authenticate", method: "ExternalBrowserAuthService.authenticate", run: authenticate },
        {
          label: "Connect a photo library",
          method: "HostOauthService.requestPermissions",
          run: connectLibrary,
        },
        {
          label: "Set up an app",
          method: "ExternalAppConfigService.requestAuthorization",
          run: configureApp,
        },
      ],
    },
    {
      title: "Payment",
      detail: "A practice payment in a window of its own.",
      icon: "credit-card",
      controls: [
        { label: "Pay", method: "ExternalPaymentService.getExternalPaymentStatus", run: () => pay(false) },
        {
          label: "Pay the newer way",
          method: "ExternalPaymentService.getExternalPaymentStatusV2",
          run: () => pay(true),
        },
      ],
    },
  ];
};
