/*
 * Adds an outside script to the page once targeting is allowed. The consent is checked at creation
 * and again at each change, so the script can come in long after the plugin.
 */
import { UrlBuilder } from "#base/url/url_builder.ts";
import type { BaiduTrackerPluginConfig } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import type { TrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import type { AnalyticsPlugin } from "#services/analytics/plugins/analytics_plugin.ts";
import { loadScript } from "../../outside_script.ts";

const SCRIPT_ID = "baidu-tracker-script-tag";

/** Adds the tracker's script, which watches the page by itself. */
export class BaiduTrackerPlugin implements AnalyticsPlugin {
  private constructor(private readonly src: string) {}

  static create(
    { config, origin }: { config: BaiduTrackerPluginConfig; origin: string },
    consent: TrackingConsent,
  ): BaiduTrackerPlugin {
    // The API key is the parameter's name, not its value.
    const plugin = new BaiduTrackerPlugin(
      origin + UrlBuilder.forPath("/hm.js").withParam(config.apiKey, true).toURI(),
    );
    plugin.updateConsent(consent);
    return plugin;
  }

  updateConsent({ targeting }: TrackingConsent): void {
    // The element marks the script as added, for later instances of the plugin too, so it is not
    // loaded twice.
    if (!targeting || document.getElementById(SCRIPT_ID)) return;
    // Without its element, the next change of consent tries again.
    loadScript(document.body, { id: SCRIPT_ID, src: this.src }).catch(() =>
      document.getElementById(SCRIPT_ID)?.remove(),
    );
  }
}
