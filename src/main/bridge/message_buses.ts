import type { WebContents, WebFrameMain } from "electron";
import { Disposables, type Disposer } from "#base/disposables.ts";
import { checkExists } from "#base/preconditions.ts";
import { MESSAGE_BUS_CHANNEL } from "#schemas/bridge/ipc_channels.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";

/** What is asked of a frame to judge it. */
export interface PageFrame extends Pick<WebFrameMain, "isDestroyed" | "origin" | "url"> {
  readonly parent: object | null;
}

/** Whether a frame may use the bridge, by the document that it shows at this moment. */
export type FrameRule = (frame: PageFrame | null) => boolean;

type IpcListener = (
  event: { readonly senderFrame: PageFrame | null },
  channel: string,
  ...args: unknown[]
) => void;

/** What a bus needs of a page's `WebContents`. */
export interface PageContents extends Pick<WebContents, "isDestroyed" | "send"> {
  readonly mainFrame: PageFrame;
  on(event: "ipc-message", listener: IpcListener): unknown;
  on(event: "destroyed" | "render-process-gone", listener: () => void): unknown;
  off(event: "ipc-message", listener: IpcListener): unknown;
  off(event: "destroyed" | "render-process-gone", listener: () => void): unknown;
}

/** The bus to a page that lives as long as its window. While that shows what is not trusted, nothing passes either way. */
export class ElectronMessageBus implements MessageBus {
  constructor(
    private readonly webContents: PageContents,
    private readonly isTrustedFrame: FrameRule,
    private readonly channel = MESSAGE_BUS_CHANNEL,
  ) {}

  setListener(listener: (message: unknown) => void): Disposer {
    const handler: IpcListener = (event, channel, message) => {
      if (channel === this.channel && this.isTrustedFrame(event.senderFrame)) listener(message);
    };
    this.webContents.on("ipc-message", handler);
    return () => this.webContents.off("ipc-message", handler);
  }

  /** A page whose process is lost counts too: it will answer nothing that it was asked. */
  setDestroyListener(listener: () => void): Disposer {
    this.webContents.on("destroyed", listener);
    this.webContents.on("render-process-gone", listener);
    return () => {
      this.webContents.off("destroyed", listener);
      this.webContents.off("render-process-gone", listener);
    };
  }

  postMessage(message: unknown): void {
    const { webContents } = this;
    if (!webContents.isDestroyed() && this.isTrustedFrame(webContents.mainFrame))
      webContents.send(this.channel, message);
  }
}

/** The bus to a tab, whose page is discarded and made again while its services stay. */
export class ReplaceableWebContentsMessageBus implements MessageBus {
  /** Each subscribes one listener to a page. */
  private readonly subscribers: ((bus: ElectronMessageBus) => Disposer)[] = [];
  private page: { bus: ElectronMessageBus; subscriptions: Disposables } | undefined;

  constructor(
    private readonly isTrustedFrame: FrameRule,
    private readonly channel = MESSAGE_BUS_CHANNEL,
  ) {}

  setListener(listener: (message: unknown) => void): void {
    this.followPages((bus) => bus.setListener(listener));
  }

  setDestroyListener(listener: () => void): void {
    this.followPages((bus) => bus.setDestroyListener(listener));
  }

  postMessage(message: unknown): void {
    const { bus } = checkExists(this.page, "There is no `webContents` in `ReplaceableWebContentsMessageBus`");
    bus.postMessage(message);
  }

  setWebContents(webContents: PageContents): void {
    this.resetWebContents();
    const bus = new ElectronMessageBus(webContents, this.isTrustedFrame, this.channel);
    const subscriptions = new Disposables();
    subscriptions.add(...this.subscribers.map((subscribe) => subscribe(bus)));
    this.page = { bus, subscriptions };
  }

  resetWebContents(): void {
    this.page?.subscriptions.dispose();
    this.page = undefined;
  }

  private followPages(subscribe: (bus: ElectronMessageBus) => Disposer): void {
    this.subscribers.push(subscribe);
    this.page?.subscriptions.add(subscribe(this.page.bus));
  }
}
