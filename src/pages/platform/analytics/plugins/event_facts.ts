// What several plugins take from an event.

import { type DeviceContext, NetworkStatus } from "#schemas/api/analytics/device_context.ts";
import type { ClientTrackEvent } from "#services/analytics/plugins/analytics_plugin.ts";

const SIGN_IN_EVENTS = ["login_success", "signup_completed"];

/** An event that signs a user in still has the context from before, and names the user in its properties. */
export function userIdOf({ event, eventContext, properties }: ClientTrackEvent): unknown {
  return SIGN_IN_EVENTS.includes(event) ? properties.user_id : eventContext.userId;
}

/** The context under the names by which outside services know it. */
export function contextPropertiesOf({ deviceContext, eventContext }: ClientTrackEvent) {
  return {
    app_name: deviceContext.app?.name,
    experience: eventContext.experience,
    country_code: eventContext.location?.countryCode,
    locale: eventContext.locale,
    brand: eventContext.brandId,
    experience_brand: eventContext.experienceBrand,
    product_variant: deviceContext.app?.variant,
  };
}

export function networkStatusOf({ network }: DeviceContext): "online" | "offline" | undefined {
  if (network?.status === NetworkStatus.ONLINE) return "online";
  return network?.status === NetworkStatus.OFFLINE ? "offline" : undefined;
}
