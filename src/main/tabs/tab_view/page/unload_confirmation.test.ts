/*
 * Checks how a tab learns whether its page objects to being left, and how it asks the user. The
 * probe must go unnoticed: no dialog, no navigation event and no change of address. A navigation
 * by the page itself does raise the question.
 */
import { afterEach, expect, it, vi } from "vitest";
import { ESCAPE } from "#main/foundation/testing/scripted_dialog.ts";
import { createRenderedTab, DESIGN_URL, OTHER_DESIGN_URL } from "../testing/tab_harness.ts";

afterEach(() => vi.useRealTimers());

it.each([true, false])("probes a page without leaving a trace (unsaved changes: %s)", async (hasChanges) => {
  const { host, page, tab } = await createRenderedTab();
  const onNavigation = vi.fn();
  tab.on("did-start-navigate", onNavigation);
  tab.on("will-navigate", onNavigation);
  page().hasUnsavedChanges = hasChanges;

  // The second call finds the first probe still waiting and shares its result.
  const answers = await Promise.all([tab.checkPageWillPreventUnload(), tab.checkPageWillPreventUnload()]);

  expect(answers).toEqual([hasChanges, hasChanges]);
  expect([tab.getUrl(), tab.isContentRendered, host.dialogs]).toEqual([DESIGN_URL, true, []]);
  expect(onNavigation).not.toHaveBeenCalled();
});

it("takes five seconds of silence as no objection to a close", async () => {
  const { page, tab } = await createRenderedTab();
  vi.useFakeTimers();
  page().hasUnsavedChanges = true;
  page().isHung = true;
  const onAnswer = vi.fn();
  void tab.checkPageWillPreventUnload().then(onAnswer);

  // One millisecond short of the limit nothing may be decided yet.
  await vi.advanceTimersByTimeAsync(4999);
  expect(onAnswer).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(onAnswer).toHaveBeenCalledWith(false);
});

it("asks before the page leaves of its own accord, and takes Escape as staying", async () => {
  // The scripted answers are used in order: Escape for the first link, "Continue" for the second.
  const { page } = await createRenderedTab({}, ESCAPE, "Continue");
  page().hasUnsavedChanges = true;
  const addressAfterLink = () => {
    page().navigate(OTHER_DESIGN_URL);
    page().finishLoad();
    return page().getURL();
  };
  // The elements are evaluated left to right, so the refused attempt comes first and leaves the
  // page on its design.
  expect([addressAfterLink(), addressAfterLink()]).toEqual([DESIGN_URL, OTHER_DESIGN_URL]);
});
