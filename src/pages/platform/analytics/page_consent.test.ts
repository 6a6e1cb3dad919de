/*
 * Covers the two jobs of createTrackingConsentStatusStore: holding targeting back until the host
 * has answered, and exposing the consent to monitors on request. The permission cases share one
 * test body and differ in what the fake host supports and replies.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import {
  HostPermissionState,
  TRACKING_PERMISSION,
} from "#schemas/host_services/other_hosts/host_permissions.ts";
import { settle } from "#services/host_rpc/testing/observe.ts";
import { createTrackingConsentStatusStore } from "./page_consent.ts";

/**
 * These values tell the outcomes apart: the store encodes [5] with targeting enabled and [1]
 * without it.
 */
const STATUS = { initialConsent: [5], targetingConsent: [4, 1] };

it.each([
  { host: "grants it", supported: [TRACKING_PERMISSION], state: HostPermissionState.GRANTED, consent: [5] },
  { host: "denies it", supported: [TRACKING_PERMISSION], state: HostPermissionState.DENIED, consent: [1] },
  { host: "fails to answer", supported: [TRACKING_PERMISSION], state: undefined, consent: [1] },
  { host: "knows no such permission", supported: [], state: undefined, consent: [5] },
])("targeting waits for a host that $host", async ({ supported, state, consent }) => {
  const store = createTrackingConsentStatusStore({
    ...STATUS,
    hostPermissions: {
      getPermissionsCapabilities: async () => ({ supportedPermissions: supported }),
      // In the last case this would reject if it were called, so ending at [5] shows that the host
      // is not asked about a permission it does not list.
      checkPermissionsSet: async () => (state ? { type: "RESULT", state } : Promise.reject(new Error())),
    },
  });
  expect([store.encodedTrackingConsent, store.pendingTargetingTrackersExist]).toEqual([[1], true]);

  await settle();
  expect(store.encodedTrackingConsent).toEqual(consent);
});

it("shows monitors the current consent only when asked to", () => {
  const hooks: { getTrackingConsentStatusFromStore?(): unknown } = {};
  vi.stubGlobal("__testHooks", hooks);
  onTestFinished(() => void vi.unstubAllGlobals());
  createTrackingConsentStatusStore(STATUS);
  expect(hooks).toEqual({});

  const store = createTrackingConsentStatusStore({ ...STATUS, enableConsentInLocalstorage: true });
  // Set after creation, so a hook that had captured the initial consent would fail.
  store.setStatus({ ...store.status, consent: [7] });
  expect(hooks.getTrackingConsentStatusFromStore?.()).toEqual([7]);
});
