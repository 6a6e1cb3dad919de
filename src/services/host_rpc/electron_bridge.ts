/** What the preload script gives every page, as the global `ElectronBridge`. */
export interface ElectronBridge {
  /** Has a window message posted whose data is the token, and which carries the page's end of the bridge. */
  requestMessagePort(token: unknown): void;
  /** Tells the host which build of the web service the page belongs to. */
  onPageBuildIdentityReady(identity: unknown): void;
}

export enum ConnectionState {
  READY,
  REQUESTING_CONNECTION,
  CONNECTED,
  FAILED,
}
