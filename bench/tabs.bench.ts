// The main process's own work on tabs: real manager, tab hosts, tabs and bridges, over pages without a browser.
import { setImmediate as nextTurn } from "node:timers/promises";
import { checkExists, checkState } from "#base/preconditions.ts";
import { InMemoryStore, type StoreContent } from "#main/foundation/stores/store.ts";
import { createTabsFixture, startTabs, type TabsFixture } from "#main/tabs/testing/tabs_fixture.ts";
import { type Figure, median, time } from "./figure.ts";

const FRAME_MS = 16;
const MEGABYTE = 2 ** 20;
/**
 * An hour, far longer than the benchmark needs, so that no tab is discarded for inactivity while
 * it is being timed.
 */
const OPTIONS = { inactiveTabDiscardingTimeoutMs: 3_600_000 };

const namesOf = (count: number) => Array.from({ length: count }, (_, index) => String(index));

async function measureSwitch(): Promise<Figure> {
  const { main } = await startTabs(namesOf(100), OPTIONS);
  const samples: number[] = [];
  for (let round = 0; round < 200; round++) samples.push(await time(() => main.focus.focusNextTabView()));
  main.window.close();
  return { name: "tabs: switch among 100", unit: "ms", ours: median(samples), floor: FRAME_MS, budget: 1 };
}

/**
 * Makes the saved state that `timeRestore` starts from. The home tab takes the focus first, so no
 * editor tab holds it when the discarding begins, and the state is saved only once they have all
 * been through it.
 */
async function saveDiscardedTabs(count: number): Promise<StoreContent> {
  const { disk, main, manager } = await startTabs(namesOf(count));
  manager.focusHomeTabView();
  for (const tab of main.store.editorTabs) await tab.discardUnlessObjected({ type: "proactive" }, () => true);
  manager.saveAppState();
  return disk.store;
}

/** From the home tab's first render until the tabs are back. */
async function timeRestore(saved: StoreContent, count: number): Promise<number> {
  const f = await createTabsFixture({
    ...OPTIONS,
    disk: Object.assign(new InMemoryStore(), { store: saved }),
  });
  // Kept as a promise, since the restoring waits for the home tab's render, which is signalled
  // inside the timed work below.
  const started = f.manager.createMainTabHostOrRestore();
  // Lets work that is already queued run before the clock starts.
  await nextTurn();
  const ms = await time(() => {
    f.tab("home").notifyRenderComplete();
    return started;
  });
  // The home tab counts as well, so 200 saved tabs must give 201. A restore that lost some would
  // otherwise pass for a fast one.
  checkState(f.store.tabCount === count + 1, "Restored {} tabs", f.store.tabCount - 1);
  f.store.mainTabHost.window.close();
  return ms;
}

async function measureRestore(): Promise<Figure> {
  const [many, few] = [await saveDiscardedTabs(200), await saveDiscardedTabs(20)];
  const ours: number[] = [];
  const floor: number[] = [];
  for (let round = 0; round < 31; round++) {
    ours.push(await timeRestore(many, 200));
    // The mean of ten, or only the long run would ever meet a collection or a busy moment of the machine.
    let total = 0;
    for (let run = 0; run < 10; run++) total += await timeRestore(few, 20);
    floor.push(total / 10);
  }
  // Ten times as many tabs would give a ratio of about 10 if the time grew in proportion. The
  // budget of 12 leaves some room above that, but fails quadratic growth.
  return {
    name: "tabs: restore 200 vs 20",
    unit: "ms",
    ours: median(ours),
    floor: median(floor),
    budget: 12,
  };
}

/**
 * Gives weak references, so that the caller can count the closed tabs that are still in memory
 * without keeping them there itself.
 */
async function openAndClose(f: TabsFixture, count: number): Promise<WeakRef<object>[]> {
  await f.open(...namesOf(count));
  const tabs = f.main.store.editorTabs;
  for (const { id } of tabs) await f.main.closeTabView({ tabViewId: id });
  return tabs.map((tab) => new WeakRef(tab));
}

async function takeStock(f: TabsFixture) {
  // What the fixture's recorders keep is not the application's.
  f.analyticsService.events.length = 0;
  f.logger.lines.length = 0;
  // A weak reference holds its target until the current job ends, so the turn must pass before the
  // collection, or closed tabs would look like survivors.
  await nextTurn();
  checkExists(globalThis.gc, "Run with --expose-gc")();

  const window = f.windowOf("home");
  const listeners =
    f.theme.listenerCount("updated") +
    f.session.listenerCount("will-download") +
    window.listenerCount("restore-focus") +
    window.listenerCount("leave-full-screen");
  // Counts the pending timeouts of the whole process, so one that a closed tab left behind shows
  // up here.
  const timers = process.getActiveResourcesInfo().filter((resource) => resource === "Timeout").length;
  return {
    heapBytes: process.memoryUsage().heapUsed,
    objects: f.pages.size + window.views.size + listeners + timers,
  };
}

async function measureLeftovers(): Promise<Figure[]> {
  const f = await startTabs([], OPTIONS);
  // A warm-up, so that whatever is created once on first use is already in the stock taken before
  // the 200 tabs.
  await openAndClose(f, 5);
  const before = await takeStock(f);
  const closed = await openAndClose(f, 200);
  const after = await takeStock(f);
  // Read after `takeStock` has forced a collection. With 12 objects before and after, a single
  // survivor makes 13 against 12, which is over the budget of 1.
  const survivors = closed.filter((tab) => tab.deref()).length;
  return [
    {
      name: "tabs: left after 200",
      unit: "objects",
      ours: after.objects + survivors,
      floor: before.objects,
      budget: 1,
    },
    {
      name: "tabs: heap after 200",
      unit: "MB",
      ours: (after.heapBytes - before.heapBytes) / MEGABYTE,
      floor: 5,
      budget: 1,
    },
  ];
}

export async function measure(): Promise<Figure[]> {
  return [await measureSwitch(), await measureRestore(), ...(await measureLeftovers())];
}
