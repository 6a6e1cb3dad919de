import type { TabView } from "../tab_view/tab_view.ts";

/** The tabs that would go if it were done now. While the user thinks, tabs come, go and are edited. */
type GetTabs = () => readonly TabView[];

/** Calls `leave` once the user has agreed for each tab whose page objects. One "Cancel" keeps them all. */
export async function withConsentToLeave(getTabs: GetTabs, leave: () => void): Promise<void> {
  const probed = new Set<TabView>();
  const hasConsent = await askUntilNoneObjects(getTabs, probed);
  const going = new Set(hasConsent ? getTabs() : []);
  if (going.size > 0) leave();
  for (const tab of probed) if (!going.has(tab)) tab.resumeAfterUnloadProbe();
}

async function askUntilNoneObjects(getTabs: GetTabs, probed: Set<TabView>): Promise<boolean> {
  const givenUp = new Set<TabView>();
  for (;;) {
    const tabs = getTabs().filter((tab) => !givenUp.has(tab));
    for (const tab of tabs) probed.add(tab);
    const objections = await Promise.all(tabs.map((tab) => tab.checkPageWillPreventUnload()));
    const objecting = tabs.filter((_, index) => objections[index]);
    if (objecting.length === 0 && getTabs().every((tab) => probed.has(tab))) return true;

    for (const tab of objecting) {
      if (!getTabs().includes(tab)) continue;
      if (await tab.promptPageUnloadConfirmationDialog()) givenUp.add(tab);
      else if (getTabs().includes(tab)) return false;
    }
  }
}
