/*
 * Checks how a screen's size is read, judged small and observed, using a fake window whose screen
 * is 600 by 1024.
 */
import { autorun } from "mobx";
import { expect, it } from "vitest";
import { hasSmallScreenDimension, readScreenSize, ScreenSize } from "./screen_size.ts";

const viewOf = (userAgent: string, orientation?: number) =>
  Object.assign(new EventTarget(), {
    screen: { width: 600, height: 1024 },
    navigator: { userAgent },
    orientation,
  });

it("turns the screen only for an iOS device on its side", () => {
  expect(readScreenSize(viewOf("iPad", -90))).toEqual({ width: 1024, height: 600 });
  expect(readScreenSize(viewOf("Windows", 90))).toEqual({ width: 600, height: 1024 });
});

// The smaller side decides: 500 is under the limit of 600, but 0 stands for an unknown size.
it("takes an unknown side for no small one", () => {
  expect(hasSmallScreenDimension({ width: 1024, height: 500 })).toBe(true);
  expect(hasSmallScreenDimension({ width: 0, height: 500 })).toBe(false);
});

// A width of 600 is just not small, so the first resize adds nothing; 599 is, and adds true.
it("wakes its observers when the screen changes, and not for every resized window", () => {
  const view = viewOf("Windows");
  const screenSize = new ScreenSize(view);
  const seen: boolean[] = [];
  const stop = autorun(() => seen.push(screenSize.isSmall));
  view.dispatchEvent(new Event("resize"));
  view.screen.width = 599;
  view.dispatchEvent(new Event("resize"));
  stop();
  expect(seen).toEqual([false, true]);
});
