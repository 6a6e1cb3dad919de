import type { WebContents } from "electron";
import { Disposables, type Disposer } from "#base/disposables.ts";
import { checkExists } from "#base/preconditions.ts";
import { MESSAGE_BUS_CHANNEL } from "#schemas/bridge/ipc_channels.ts";
import type { MessageBus } from "#services/host_rpc/message_bus.ts";

/** What a bus needs of a page's `WebContents`. */
export interface PageContents extends Pick<WebContents, "isDestroyed" | "send"> {
  on(event: "ipc-message", listener: (event: unknown, channel: string, ...args: unknown[]) => void): unknown;
  off(event: "ipc-message", listener: (event: unknown, channel: string, ...args: unknown[]) => void): unknown;
  off(event: "destroyed", listener: () => void): unknown;
  once(event: "destroyed", listener: () => void): unknown;
}

/** The bus to a page that lives as long as its window. */
export class ElectronMessageBus implements MessageBus {
  constructor(
    private readonly webContents: PageContents,
    private readonly channel = MESSAGE_BUS_CHANNEL,
  ) {}

  setListener(listener: (message: unknown) => void): Disposer {
    const handler = (_event: unknown, channel: string, message: unknown) => {
      if (channel === this.channel) listener(message);
    };
    this.webContents.on("ipc-message", handler);
    return this.whileAlive(() => this.webContents.off("ipc-message", handler));
  }

  setDestroyListener(listener: () => void): Disposer {
    this.webContents.once("destroyed", listener);
    return this.whileAlive(() => this.webContents.off("destroyed", listener));
  }

  postMessage(message: unknown): void {
    if (!this.webContents.isDestroyed()) this.webContents.send(this.channel, message);
  }

  private whileAlive(unsubscribe: () => void): Disposer {
    return () => {
      if (!this.webContents.isDestroyed()) unsubscribe();
    };
  }
}

/** The bus to a tab, whose page is discarded and made again while its services stay. */
export class ReplaceableWebContentsMessageBus implements MessageBus {
  /** Each subscribes one listener to a page. */
  private readonly subscribers: ((bus: ElectronMessageBus) => Disposer)[] = [];
  private page: { bus: ElectronMessageBus; subscriptions: Disposables } | undefined;

  constructor(private readonly channel = MESSAGE_BUS_CHANNEL) {}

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
    const bus = new ElectronMessageBus(webContents, this.channel);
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
