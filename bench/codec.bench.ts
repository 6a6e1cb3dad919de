/*
 * Measures what the message schema adds to plain JSON for a list of tabs. Both sides start from
 * the same list, built before the clock runs, and `compare` times them in turns.
 */
import { TabInfo, TabList } from "#schemas/host_services/tabs/tab_info.ts";
import { compare, type Figure } from "./figure.ts";

/**
 * With 100 tabs in the list, each sample handles 20,000 tabs.
 */
const ROUND_TRIPS = 200;

/** A list of 100 tabs through the message runtime and JSON, beside the same objects through JSON alone. */
export async function measure(): Promise<Figure[]> {
  const tabs = Array.from({ length: 100 }, (_, index) =>
    TabInfo.create({
      id: crypto.randomUUID(),
      label: `Spring campaign ${index} - Presentation`,
      faviconUrl: "https://www.pelko.example/favicon.svg",
      isDiscarded: index % 3 === 0,
      isFocused: index === 7,
      isHome: index === 0,
    }),
  );
  const list = TabList.create({ tabs, enableTabCreation: true });
  // `Array.from` calls the function once for each slot, and holds the results until the sample
  // ends.
  const repeated = (roundTrip: () => unknown) => () => Array.from({ length: ROUND_TRIPS }, roundTrip);

  const times = await compare({
    ours: repeated(() => TabList.deserialize(JSON.parse(JSON.stringify(TabList.serialize(list))))),
    floor: repeated(() => JSON.parse(JSON.stringify(list))),
  });
  return [{ name: "codec", budget: 1.5, ...times }];
}
