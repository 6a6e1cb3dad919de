// The rules for saved arrangements, which are values: each change makes new ones.
import type { ActiveUserProfile } from "#main/foundation/session/cookie_values.ts";
import type { AppStateV4, BrandAppState } from "./app_state.ts";

export type Arrangements = AppStateV4["userAppStates"];

export function findArrangement(
  all: Arrangements,
  { userId, brandId }: ActiveUserProfile,
): BrandAppState | undefined {
  return all.get(userId)?.brandAppStates.get(brandId);
}

/** Without an arrangement, takes the team's out. */
export function withArrangement(
  all: Arrangements,
  { userId, brandId }: ActiveUserProfile,
  arrangement: BrandAppState | undefined,
): Arrangements {
  const brandAppStates = new Map(all.get(userId)?.brandAppStates);
  if (arrangement) brandAppStates.set(brandId, arrangement);
  else brandAppStates.delete(brandId);
  return new Map(all).set(userId, { brandAppStates });
}

export function withoutUser(all: Arrangements, userId: string): Arrangements {
  return new Map([...all].filter(([id]) => id !== userId));
}

/** A team that is in both keeps the tabs of both. */
export function mergeByTeam(older: Arrangements, newer: Arrangements): Arrangements {
  let merged = older;
  for (const [userId, { brandAppStates }] of newer) {
    for (const [brandId, arrangement] of brandAppStates) {
      const team = { userId, brandId };
      const earlier = findArrangement(older, team);
      merged = withArrangement(merged, team, earlier ? withTabsOf(earlier, arrangement) : arrangement);
    }
  }
  return merged;
}

/** Adds the tabs of `other` to the main window. */
export function withTabsOf(arrangement: BrandAppState, other: BrandAppState): BrandAppState {
  const [main, ...secondary] = arrangement.tabHosts;
  if (!main) return other;
  const tabs = [...main.tabs, ...other.tabHosts.flatMap((record) => record.tabs)];
  return {
    closedTabHostHistory: [...arrangement.closedTabHostHistory, ...other.closedTabHostHistory],
    tabHosts: [{ ...main, tabs }, ...secondary],
  };
}
