import type { Clock } from "#base/time/clock.ts";
import { isInactiveTab } from "../host/discarding_policy.ts";
import type { TabHostsStore } from "./tab_hosts_store.ts";

/** Even when memory runs out, a tab that was used this recently keeps its page. */
const MIN_INACTIVE_MS = 600_000;

/** Discards one tab at most: first those never looked at, then the one left longest ago. */
export async function discardOldestInactiveTab(
  { clock, store }: { clock: Clock; store: TabHostsStore },
  memoryPressureCorrelationId: string,
): Promise<void> {
  const unfocusedSince = clock.now() - MIN_INACTIVE_MS;
  const oldestFirst = store.tabHosts
    .flatMap((tabHost) => tabHost.store.allSingleTabs)
    .sort((a, b) => (a.lastUnfocusedAt ?? 0) - (b.lastUnfocusedAt ?? 0));
  const reason = { type: "urgent", memoryPressureCorrelationId } as const;
  for (const tab of oldestFirst)
    if (await tab.discardUnlessObjected(reason, () => isInactiveTab(tab, unfocusedSince))) return;
}
