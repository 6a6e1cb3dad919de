/*
 * Hands the page `fixture`, whose port passes messages through `ipcRenderer` to the main process
 * and back, and whose other method tries a `require` on the page's behalf.
 */
import { contextBridge, ipcRenderer } from "electron";

declare const __non_webpack_require__: (id: string) => unknown;

// Set on the preload's own global object, which context isolation keeps apart from the page's.
Object.assign(globalThis, { preloadSecret: "kept from the page" });

contextBridge.exposeInMainWorld("fixture", {
  /** Hands the page a port on which the main process echoes. */
  connect(token: string) {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = ({ data }) => ipcRenderer.send("echo", data);
    ipcRenderer.on("echo", (_event, data) => port1.postMessage(data));
    window.postMessage(token, location.origin, [port2]);
  },
  requireModule(id: string) {
    __non_webpack_require__(id);
  },
});
