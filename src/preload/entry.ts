// Runs in every page before its own scripts, in a world of its own. It is the page's only way to the host.
import { contextBridge, ipcRenderer } from "electron";
import { MESSAGE_BUS_CHANNEL, PAGE_BUILD_IDENTITY_CHANNEL } from "#schemas/bridge/ipc_channels.ts";
import type { ElectronBridge } from "#services/host_rpc/electron_bridge.ts";
import { PreloadConnectionHandler } from "./connection_handler.ts";

const connectionHandler = new PreloadConnectionHandler({
  window,
  hostBus: {
    setListener: (listener) =>
      ipcRenderer.on(MESSAGE_BUS_CHANNEL, (_event, message: unknown) => listener(message)),
    postMessage: (message) => ipcRenderer.send(MESSAGE_BUS_CHANNEL, message),
  },
});

contextBridge.exposeInMainWorld("ElectronBridge", {
  requestMessagePort: (token) => connectionHandler.handleRequestMessagePort(token),
  onPageBuildIdentityReady: (identity) => ipcRenderer.send(PAGE_BUILD_IDENTITY_CHANNEL, identity),
} satisfies ElectronBridge);
