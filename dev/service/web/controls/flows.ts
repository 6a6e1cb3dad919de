import { singleSignOn } from "../actions.ts";
import { nested } from "../bridge/connection.ts";
import type { Controls } from "./control.ts";

const PAYMENT_STATUS: Record<string, string> = { A: "Pending", B: "Paid", C: "Refused", D: "Cancelled" };

/** Flows that go on outside the page, which polls for their outcome. */
export const flowControls: Controls = ({ host }) => {
  async function authenticate() {
    const pending = nested(
      await host.call("ExternalBrowserAuthService.authenticate", { A: "/sso/start" }),
      "A",
    );
    return host.poll(
      "ExternalBrowserAuthService.getPendingAuthenticationResult",
      { A: pending.A },
      (answer) => answer["A?"] === "B" || nested(answer, "a").B,
    );
  }

  async function connectLibrary() {
    const pending = nested(
      await host.call("HostOauthService.requestPermissions", { A: "/oauth/authorize" }),
      "A",
    );
    return host.poll(
      "HostOauthService.getPendingPermissions",
      { A: pending.A },
      (answer) => answer["A?"] === "B" || nested(answer, "A").B,
    );
  }

  async function configureApp() {
    const { A: id } = await host.call("ExternalAppConfigService.requestAuthorization", {
      A: "/apps/configure",
      D: "B",
    });
    return host.poll(
      "ExternalAppConfigService.getAuthorizationStatus",
      { A: id },
      (status) => status["A?"] !== "B",
    );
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
    return status.A ?? PAYMENT_STATUS[String(status["A?"])];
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
          run: async () => (await singleSignOn(host)) ?? "Cancelled",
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
