/*
 * Joins a ChromeRelay to a page in the same process and checks what arrives there before and after
 * the page has rendered. State such as the tabs or the focus is held back and sent once by
 * `notifyRenderComplete`, whereas a request to open a menu is dropped. The second test leaves the
 * page without services, to tell a failing call from a page that has gone.
 */
import { expect, it, vi } from "vitest";
import { RemoteThemeSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import { GuestAppChromeService } from "#schemas/host_services/app/app_chrome.ts";
import { TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { registerGuestService } from "#services/host_rpc/service_definition.ts";
import { connectPeers } from "#services/host_rpc/testing/connected_peers.ts";
import { ChromeRelay } from "./chrome_relay.ts";

const stops = [{ color: "#7d2ae8", positionPercent: 40 }];
/**
 * `enableTabCreation` only serves to tell two refreshes apart. `as const` keeps `version` the
 * literal 1, by which the forms of a refresh are distinguished.
 */
const refreshOf = (enableTabCreation: boolean) =>
  ({ version: 1, req: TabList.create({ enableTabCreation }) }) as const;

function setUp() {
  const { host, page } = connectPeers();
  const relay = new ChromeRelay({
    baseWindow: { isDestroyed: () => false },
    dynamicConfig: { getThemeSettings: () => RemoteThemeSettings.create({ titleBarGradient: stops }) },
    errorService: host.errors,
    rpcClient: host.bridge,
  });
  return { host, page, relay };
}

it("holds the last change of each kind until the page has rendered, and drops the rest", async () => {
  const { page, relay } = setUp();
  const [refreshTabs, other] = [vi.fn(), vi.fn()];
  const chrome = {
    setHighColorContrast: vi.fn(),
    setIsActive: vi.fn(),
    setTitleBarGradient: vi.fn(),
    setWindowControlsSpacingVisibility: vi.fn(),
  };
  registerGuestService(page.registry, GuestTabManagementService, { refreshTabs, openCreateTabMenu: other });
  registerGuestService(page.registry, GuestAppChromeService, chrome);

  await relay.refreshTabBarUi(refreshOf(false));
  await relay.refreshTabBarUi(refreshOf(true));
  await Promise.all([relay.refreshTitleBarGradient(), relay.setIsActive(true), relay.openCreateTabMenu()]);
  // Overrides the `true` sent just before, so the page should hear only `false`.
  await Promise.all([
    relay.setIsActive(false),
    relay.setShowWindowControls(false),
    relay.setHighColorContrast(true),
  ]);
  // This one has to fail rather than be dropped, so the caller learns that no prompt was shown.
  await expect(relay.showAppStoreReviewPrompt({ storeUrl: "x" })).rejects.toThrow(
    "The guest page is unavailable.",
  );
  await relay.notifyRenderComplete();
  // Must send nothing more: the lists of calls below are compared whole, so a repeat would fail
  // them.
  await relay.notifyRenderComplete();

  expect(refreshTabs.mock.calls).toEqual([[refreshOf(true).req]]);
  expect(chrome.setTitleBarGradient.mock.calls).toEqual([[{ stops }]]);
  expect(chrome.setIsActive.mock.calls).toEqual([[{ state: false }]]);
  expect(chrome.setWindowControlsSpacingVisibility.mock.calls).toEqual([[{ state: false }]]);
  expect(chrome.setHighColorContrast.mock.calls).toEqual([[{ state: true }]]);
  expect(other).not.toHaveBeenCalled();
});

it("reports a missing tab service, passes other failures on, and ignores a page that has gone", async () => {
  const { host, relay } = setUp();
  // Without this the changes would be held, and no call would meet the missing services.
  await relay.notifyRenderComplete();

  await relay.refreshTabBarUi(refreshOf(true));
  expect(host.errors.messages).toEqual([expect.stringContaining("SERVICE_NOT_FOUND")]);
  await expect(relay.setIsActive(true)).rejects.toThrow("SERVICE_NOT_FOUND");

  // The same call was rejected above while the page was there. Here the page goes before the
  // answer is awaited, and the call resolves instead.
  const call = relay.setIsActive(true);
  host.bus.destroyPeer();
  await expect(call).resolves.toBeUndefined();
});
