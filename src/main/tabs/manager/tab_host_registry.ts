import { action } from "mobx";
import { EventEmitterBase } from "#base/event_emitter.ts";
import { makeObservable } from "#base/observable/make_observable.ts";
import { checkState } from "#base/preconditions.ts";
import type { Span } from "#services/telemetry/tracing/span.ts";
import type { Tracer } from "#services/telemetry/tracing/tracer.ts";
import type { TabHost } from "../host/tab_host.ts";
import type { TabHostType, TabsClosedEvent } from "../host/tab_host_types.ts";
import type { TabView } from "../tab_view/tab_view.ts";
import type { WindowState } from "../window/window_state.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

export interface TabHostArgs {
  id: string;
  type: TabHostType;
  initialWindowState: WindowState;
  /** Tabs that a secondary window adopts. */
  initialTabs?: readonly TabView[];
  parentSpan: Span;
}

export type CreateTabHost = (args: TabHostArgs) => TabHost;

export interface TabHostRegistryDeps {
  generateTabHostId(): string;
  logInfo(text: string): void;
  store: TabHostsStore;
  tracer: Tracer;
}

/** Opens windows, and keeps the store's list of them and of which has focus up to date. */
export class TabHostRegistry extends EventEmitterBase<{
  "tabs-closed": [tabHost: TabHost, event: TabsClosedEvent];
  /** Something that is saved of the windows and their tabs may be different now. */
  changed: [];
  /** Every window is still open. The listener closes the others. */
  "main-window-closing": [];
  /** The system is about to end the process. Each window says so. */
  "session-end": [];
}> {
  private factory: CreateTabHost | undefined;

  constructor(private readonly deps: TabHostRegistryDeps) {
    super();
    makeObservable<this, "setFocused" | "unregister">(this, {
      createTabHost: action,
      setFocused: action,
      unregister: action,
    });
  }

  setCreateTabHost(factory: CreateTabHost): void {
    this.factory = factory;
  }

  /** The window gets a new id unless it is given a saved one that is free. */
  createTabHost({ id: savedId, ...args }: Omit<TabHostArgs, "id"> & { id?: string }): TabHost {
    const { generateTabHostId, store, tracer } = this.deps;
    const { factory } = this;
    checkState(
      factory !== undefined,
      "Cannot create a new 'TabHost', expected 'createTabHost' to have already been set, but it is not.",
    );
    const id = savedId === undefined || store.find(savedId) ? generateTabHostId() : savedId;
    const tabHost = tracer.runSync("create_tab_host_impl", args.parentSpan, () => factory({ ...args, id }));

    const subscriptions = [
      tabHost.window.on("focus", () => this.setFocused(tabHost, true)),
      tabHost.window.on("blur", () => this.setFocused(tabHost, false)),
      tabHost.window.on("session-end", () => this.emit("session-end")),
      tabHost.window.on("bounds-changed", () => this.emit("changed")),
      tabHost.on("changed", () => this.emit("changed")),
      tabHost.on("tabs-closed", (event) => this.emit("tabs-closed", tabHost, event)),
    ];
    tabHost.once("destroy", () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      this.unregister(tabHost);
    });

    store.tabHosts = [...store.tabHosts, tabHost];
    // The window is already showing, so its first "focus" may have come and gone.
    this.setFocused(tabHost, tabHost.window.isFocused());
    return tabHost;
  }

  private setFocused({ id }: TabHost, isFocused: boolean): void {
    const { store } = this.deps;
    if (isFocused) store.focusedTabHostId = id;
    else if (store.focusedTabHostId === id) store.focusedTabHostId = undefined;
  }

  private unregister(tabHost: TabHost): void {
    const { logInfo, store } = this.deps;
    const index = store.tabHosts.indexOf(tabHost);
    checkState(index >= 0, "Could not find tabHost index at {}", index);
    this.setFocused(tabHost, false);

    if (tabHost.type === "main") {
      logInfo(`Main TabHost (id: ${tabHost.id}) destroyed, closing all windows.`);
      this.emit("main-window-closing");
    } else {
      logInfo(`Secondary TabHost (id: ${tabHost.id}) destroyed.`);
    }
    store.tabHosts = store.tabHosts.filter((other) => other !== tabHost);
    this.emit("changed");
  }
}
