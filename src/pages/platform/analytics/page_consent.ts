/*
 * Creates the consent store and decides when targeting may be enabled in it. The store is returned
 * at once, while the host's answer is fetched in the background and applied through
 * enableTargeting, so early readers see targeting as pending. On request, a global hook also gives
 * out the current consent.
 */
import { isObject } from "#base/guards.ts";
import {
  HostPermissionState,
  TRACKING_PERMISSION,
} from "#schemas/host_services/other_hosts/host_permissions.ts";
import type { EncodedTrackingConsent } from "#services/analytics/consent/tracking_consent.ts";
import { TrackingConsentStatusStore } from "#services/analytics/consent/tracking_consent_status_store.ts";
import type { HostPermissions } from "../host/host_permissions.ts";

type Permissions = Pick<HostPermissions, "getPermissionsCapabilities" | "checkPermissionsSet">;

/** The page's one consent store. Where the host manages permissions, targeting waits for the host's word. */
export function createTrackingConsentStatusStore({
  initialConsent,
  targetingConsent,
  hostPermissions,
  enableConsentInLocalstorage = false,
}: {
  initialConsent: EncodedTrackingConsent;
  targetingConsent: EncodedTrackingConsent;
  /**
   * Leaving this out enables targeting from the start.
   */
  hostPermissions?: Permissions;
  enableConsentInLocalstorage?: boolean;
}): TrackingConsentStatusStore {
  const store = new TrackingConsentStatusStore({
    initialStatus: { consent: initialConsent, targetingConsent },
    isTargetingEnabled: !hostPermissions,
  });
  if (enableConsentInLocalstorage) exposeConsentForSynthetics(store);
  if (hostPermissions) {
    isTrackingPermitted(hostPermissions).then(
      (isPermitted) => store.enableTargeting(isPermitted),
      // A host that cannot say has not permitted it.
      () => store.enableTargeting(false),
    );
  }
  return store;
}

async function isTrackingPermitted(permissions: Permissions): Promise<boolean> {
  const { supportedPermissions } = await permissions.getPermissionsCapabilities();
  // A host that does not list the permission does not manage it, so there is nothing to ask and
  // targeting goes ahead.
  if (!supportedPermissions.includes(TRACKING_PERMISSION)) return true;
  const { state } = await permissions.checkPermissionsSet({ permissions: TRACKING_PERMISSION });
  // Any other state counts as a refusal, including a reply that carries none.
  return state === HostPermissionState.GRANTED;
}

/** The service's synthetic monitors read the consent here. */
function exposeConsentForSynthetics(store: TrackingConsentStatusStore): void {
  const existing: unknown = Reflect.get(globalThis, "__testHooks");
  // An existing hooks object is extended, not replaced, so hooks that others have put there
  // survive.
  const hooks = isObject(existing) ? existing : {};
  hooks.getTrackingConsentStatusFromStore = () => store.status.consent;
  Reflect.set(globalThis, "__testHooks", hooks);
}
