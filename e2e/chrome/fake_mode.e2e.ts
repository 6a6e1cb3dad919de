import { expect, test } from "@playwright/test";
import { accessibilityViolations } from "#e2e/accessibility.ts";
import { ACCEPTED_VIOLATIONS, chromeFileUrl } from "./scripted_host.ts";

test("the tab bar runs in a plain browser, by keyboard, and passes axe", async ({ page }) => {
  const alerts: string[] = [];
  page.on("dialog", (dialog) => {
    alerts.push(dialog.message());
    void dialog.dismiss();
  });
  await page.goto(chromeFileUrl("index.html").href);
  const newTab = page.getByRole("tab", { name: "Create a new tab" });
  await expect(page.getByRole("tab", { name: "Home tab" })).toHaveAttribute("aria-current", "true");
  expect(await accessibilityViolations(page, ACCEPTED_VIOLATIONS)).toEqual([]);

  for (const key of ["Tab", "Tab", "Enter"]) await page.keyboard.press(key);
  await expect(page.getByRole("dialog")).toBeAttached();
  await expect.poll(() => alerts).toEqual(["FakeAppChromeService:setDisplayAsOverlay - true"]);
  await page.keyboard.press("Escape");
  await expect(newTab).toBeFocused();
  await expect.poll(() => alerts.at(-1)).toBe("FakeAppChromeService:setDisplayAsOverlay - false");

  await page.evaluate(() => postMessage("FakeOfflineStatusStore:setOffline"));
  await expect(newTab).toBeDisabled();
});
