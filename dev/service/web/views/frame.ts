/*
 * Puts a page's content beside a side bar with navigation, a team switcher and the user's footer.
 * Everything is built anew from the arguments and nothing is kept between calls. Clicks are
 * passed, with the host, to the shared actions.
 */
import { signOut, switchTeam } from "../actions.ts";
import type { Host } from "../bridge/host.ts";
import { type Child, h } from "../dom.ts";
import type { IconName } from "../icon_names.ts";
import type { Visitor } from "../page_data.ts";
import { avatar, brand, icon, twoLines } from "./parts.ts";

/**
 * The labels double as keys: `place` is compared with them and not with the path, so the two must
 * change together. A place that matches none leaves every link unmarked.
 */
const PLACES: [label: string, path: string, IconName][] = [
  ["Home", "/", "house"],
  ["Desktop features", "/settings/desktop", "monitor"],
  ["Settings", "/settings", "settings"],
];

/** The side bar around the pages of the home tab. */
export function frame(
  host: Host,
  { user, team: current }: Visitor,
  place: string,
  ...content: Child[]
): HTMLElement {
  const links = PLACES.map(([label, href, name]) =>
    h("a.item", { href, ariaCurrent: label === place ? "page" : null }, icon(name), label),
  );
  const teams = user.teams.map((team) => {
    const isCurrent = team.id === current.id;
    // For the current team `isCurrent ||` stops before the switch, so pressing it does nothing.
    return h(
      "button.item.team",
      { ariaPressed: String(isCurrent), onclick: () => isCurrent || switchTeam(host, team.id) },
      avatar(team),
      team.name,
      isCurrent && icon("check"),
    );
  });
  const leave = h(
    "button.icon-button",
    { ariaLabel: "Sign out", title: "Sign out", onclick: () => signOut(host) },
    icon("log-out"),
  );
  return h(
    "div.frame",
    {},
    h(
      "aside",
      {},
      brand(),
      h("nav", {}, ...links),
      h("h2", {}, "Teams"),
      ...teams,
      h("footer", {}, avatar(user), twoLines(user.name, user.email), leave),
    ),
    h("main", {}, ...content),
  );
}
