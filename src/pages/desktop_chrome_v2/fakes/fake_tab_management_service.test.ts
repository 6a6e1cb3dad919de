/*
 * Drives the fake tab service through a run of calls and compares the lists its listener receives.
 * In the recorded text "*" marks a focused tab and "+" a selected one.
 */
import { expect, test } from "vitest";
import { fakeLatency } from "#pages/platform/fakes/fake_latency.ts";
import { FakeTabManagementService } from "./fake_tab_management_service.ts";

test("keeps a list with one focused tab, whose ids are never reused", async () => {
  const fake = new FakeTabManagementService(fakeLatency(0));
  const lists: string[] = [];
  fake.tabsChangedListener = (tabs) =>
    lists.push(
      tabs.map((tab) => `${tab.label}${tab.isFocused ? "*" : ""}${tab.isSelected ? "+" : ""}`).join(" "),
    );

  await fake.closeTab({ tabId: "tab0" });
  await fake.createTab({ contentUrl: undefined });
  await fake.closeTab({ tabId: "tab1" });
  await fake.createTab({ contentUrl: undefined });
  // A move does not notify the listener, so six calls give five lists; the new order first shows
  // in the list from selectTabs.
  await fake.moveTab({ fromIndex: 1, toIndex: 0 });
  await fake.selectTabs({ tabIds: ["tab0", "tab2"] });
  expect(lists).toEqual(["tab0*", "tab0 tab1*", "tab0*", "tab0 tab2*", "tab2*+ tab0"]);
});
