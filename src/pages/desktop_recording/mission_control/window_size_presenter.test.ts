/*
 * Walks WindowSizePresenter through overlapping pointer and menu use on a fake clock, counting how
 * often the host is asked to shrink the window.
 */
import { expect, it } from "vitest";
import { elapse, TestStudio } from "./testing/test_studio.ts";

it("gives the room for menus back only once neither the pointer nor a menu needs it", async () => {
  const { control, host } = new TestStudio();
  const { windowSize } = control;

  windowSize.onPointerEnter();
  windowSize.onPointerLeave();
  // Stays below the 250 ms delay, so entering again still cancels the pending restore.
  await elapse(200);
  windowSize.onPointerEnter();
  windowSize.onPickerOpen("camera");
  windowSize.onPointerLeave();
  await elapse(1000);
  // Opens before "camera" closes, so the set of open pickers is never empty in between.
  windowSize.onPickerOpen("screen");
  windowSize.onPickerClose("camera");
  await elapse(1000);
  expect(host.restoreMissionControlSize).not.toHaveBeenCalled();

  windowSize.onPickerClose("screen");
  await elapse(250);
  expect(host.restoreMissionControlSize).toHaveBeenCalledOnce();

  windowSize.onPointerEnter();
  windowSize.onPickerOpen("screen");
  // Counts as the pointer leaving too, though no leave was reported.
  windowSize.onPickerClose("screen");
  await elapse(250);
  expect(host.restoreMissionControlSize).toHaveBeenCalledTimes(2);
});
