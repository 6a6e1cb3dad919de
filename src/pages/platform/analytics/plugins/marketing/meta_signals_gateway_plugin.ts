import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { AnalyticsPlugin } from "#services/analytics/plugins/analytics_plugin.ts";
import { loadScript } from "../../outside_script.ts";
import { allowsSignalsGateway, SIGNALS_GATEWAY_ROOT } from "./deployment_rules.ts";

const SCRIPT_ID = "pelko-meta-signals-bootstrap";
/** The window's set of what has been reported, where the gateway's own scripts can see it too. */
const REPORTED_FAILURES = "pelkoMetaReportedFailures";
const LOAD_FAILURE = "bootstrap_load";

/** Adds the script of the signals gateway that our service hosts. */
export class MetaSignalsGatewayPlugin implements AnalyticsPlugin {
  private constructor(private readonly webOrigin: string) {}

  static create(webOrigin: string, consent: TrackingConsent): MetaSignalsGatewayPlugin {
    const plugin = new MetaSignalsGatewayPlugin(webOrigin);
    plugin.updateConsent(consent);
    return plugin;
  }

  updateConsent({ facebook }: TrackingConsent): void {
    if (!facebook || document.getElementById(SCRIPT_ID)) return;
    const surroundings = { referrer: document.referrer, webOrigin: this.webOrigin };
    if (!allowsSignalsGateway(new URL(location.href), surroundings)) return;
    loadScript(document.head, { id: SCRIPT_ID, src: `/${SIGNALS_GATEWAY_ROOT}/init.js` }).catch(
      reportLoadFailure,
    );
  }
}

async function reportLoadFailure(): Promise<void> {
  const existing: unknown = Reflect.get(window, REPORTED_FAILURES);
  const reported = existing instanceof Set ? existing : new Set();
  if (reported.has(LOAD_FAILURE)) return;
  Reflect.set(window, REPORTED_FAILURES, reported.add(LOAD_FAILURE));

  const url = `/${SIGNALS_GATEWAY_ROOT}/diagnostics/${LOAD_FAILURE}`;
  // Whatever blocked the script is likely to block this as well.
  await Promise.allSettled([
    fetch(url, { method: "POST", credentials: "omit", referrerPolicy: "no-referrer", keepalive: true }),
  ]);
}
