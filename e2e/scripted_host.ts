import { join } from "node:path";
import { pathToFileURL } from "node:url";
import type { Page } from "@playwright/test";
import { DesktopChromeV2Bootstrap, TitleBarVariant } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import type { HostServiceServers } from "#schemas/host_services/capabilities/host_capabilities.ts";
import type { Service } from "#schemas/host_services/declaration.ts";
import { TabInfo, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";
import { KivoBridge } from "#services/host_rpc/peer/kivo_bridge.ts";
import { DIST } from "../scripts/build/common.ts";
import { REAL_BASE } from "../scripts/build/pages/default_bootstraps.ts";

export const chromeFileUrl = (file: string) =>
  pathToFileURL(join(DIST, "renderer", "desktop_chrome_v2", file));

/** The page is never a document in its own right, and each tab's close button stands beside it in the list. */
export const ACCEPTED_VIOLATIONS = { "document-title": "html", "aria-required-children": "[role=tablist]" };

/** The home tab, and one tab for each entry. The last is focused. */
export function tabList(tabs: readonly Partial<TabInfo>[]): TabList {
  const all = [{ isHome: true }, ...tabs].map((tab, index) =>
    TabInfo.create({
      id: `tab${index}`,
      label: `Design ${index}`,
      isHome: false,
      isFocused: index === tabs.length,
      ...tab,
    }),
  );
  return TabList.create({ tabs: all, enableTabCreation: true });
}

interface HostScript {
  bootstrap?: Partial<DesktopChromeV2Bootstrap>;
  file?: string;
  /** Answers for as long as the service can be reached. By default it always does. */
  onlineCheckUrl?: string;
  /** In place of the host's own. `undefined` takes a service away. */
  servers?: Partial<HostServiceServers>;
  tabs?: TabList;
}

/** Opens the tab bar in a plain browser with the caller as its host, for states that the application is slow to reach. */
export async function openWithScriptedHost(page: Page, { tabs = tabList([]), ...script }: HostScript = {}) {
  const calls: [method: string, request: unknown][] = [];
  const record = <Name extends string>(...names: Name[]) =>
    Object.fromEntries(
      names.map((name) => [name, (request: unknown) => void calls.push([name, request])]),
    ) as Record<Name, (request: unknown) => never>;

  const rendered = Promise.withResolvers<void>();
  const bridge = await playHost(page, {
    analyticsV2: record("getDeviceContext"),
    appChrome: record("setDisplayAsOverlay", "notifyTitleBarDoubleClicked"),
    appHost: { ...record("exit", "reload"), broadcastRenderComplete: () => rendered.resolve() },
    baseNavigation: record("navigateToDesignViewer", "navigateToEditor", "navigateToHome"),
    externalNavigation: record("navigateToExternalUri"),
    menuBar: record("setMenuContents", "notifyMenuBarButtonClicked"),
    tabManagement: {
      ...record("closeTab", "createTab", "focusTab", "openContextMenu", "selectTabs"),
      getTabs: () => tabs,
    },
    ...script.servers,
  });

  const bootstrap = DesktopChromeV2Bootstrap.create({
    enableDemoMode: false,
    initialIsActive: true,
    initialShowWindowControls: true,
    serverBaseUrl: "https://www.pelko.example",
    titleBarHeight: 40,
    titleBarVariant: TitleBarVariant.MAC_OS,
    windowControlsWidth: 70,
    ...script.bootstrap,
  });
  const url = chromeFileUrl(script.file ?? "index.html");
  // With analytics switched off.
  const base = {
    ...REAL_BASE,
    M: script.onlineCheckUrl ?? "data:,",
    a: { G: bootstrap.serverBaseUrl },
    b: { ...REAL_BASE.b, "A?": "H" },
  };
  url.searchParams.set("baseBootstrap", JSON.stringify(base));
  url.searchParams.set("pageBootstrap", JSON.stringify(DesktopChromeV2Bootstrap.serialize(bootstrap)));
  await page.goto(url.href);

  return {
    rendered: rendered.promise,
    guest: <S extends Service>(service: S) => createGuestClient(service, bridge),
    requestsOf: (method: string) => calls.filter(([name]) => name === method).map(([, request]) => request),
  };
}

/** Serves these services to the local page that is opened next. */
export async function playHost(page: Page, servers: HostServiceServers): Promise<KivoBridge> {
  const bridge = new KivoBridge({
    errorService: new RecordingErrorService(),
    messageBus: await relayPort(page),
  });
  registerHostServices(bridge.registry, servers);
  return bridge;
}

/** Plays the preload script. The page gets a "host-message" event just before each message reaches its port. */
async function relayPort(page: Page): Promise<MessageBus> {
  let receive: ((message: unknown) => void) | undefined;
  await page.exposeFunction("sendToHost", (message: unknown) => receive?.(message));
  await page.addInitScript(() => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = ({ data }) => Reflect.get(window, "sendToHost")(data);
    addEventListener(
      "host-message",
      (event) => event instanceof CustomEvent && port1.postMessage(event.detail),
    );
    Reflect.set(window, "ElectronBridge", {
      requestMessagePort: (nonce: string) => postMessage(nonce, "*", [port2]),
    });
  });
  return {
    setListener: (listener) => {
      receive = listener;
    },
    postMessage: (message) =>
      void page
        .evaluate((detail) => dispatchEvent(new CustomEvent("host-message", { detail })), message)
        // An answer may still be under way when its page is closed.
        .catch(() => {}),
  };
}
