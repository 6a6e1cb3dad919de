/*
 * Runs the delayed removal of campaign parameters on fake timers, against a stub of the history.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { stripCampaignParametersSoon } from "./campaign.ts";

it.each([
  ["https://a.example/?utm_source=news&q=1&utm_name=spring#top", ["https://a.example/?q=1#top"]],
  ["https://a.example/?q=1", []],
])("the campaign is stripped from %s, once trackers have had their time", (href, replacements) => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // The state must be passed on untouched, since replaceState would otherwise overwrite what the
  // page keeps there.
  const history = { state: { scroll: 3 }, replaceState: vi.fn() };

  stripCampaignParametersSoon({ history, location: { href } });
  expect(history.replaceState).not.toHaveBeenCalled();
  vi.runAllTimers();

  // An address without a campaign expects no call at all.
  expect(history.replaceState.mock.calls).toEqual(
    replacements.map((url) => [history.state, "", new URL(url)]),
  );
});
