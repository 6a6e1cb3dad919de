// How long the tab bar takes to draw a new title for one tab among 100, against one frame. Needs `npm run build`.
import { chromium, type Page } from "@playwright/test";
import { openWithScriptedHost, tabList } from "#e2e/scripted_host.ts";
import { GuestTabManagementService } from "#schemas/host_services/tabs/tab_management.ts";
import { findChromium } from "../scripts/chromium.mjs";
import { type Figure, median } from "./figure.ts";

const TABS = 100;
const ROUNDS = 41;
const FRAME_MS = 16;
/** Wide enough for all the tabs to show their titles and close buttons. */
const VIEWPORT = { width: 10_000, height: 100 };
const FAVICON = "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg'/>";

const withTitle = (label: string) =>
  tabList(
    Array.from({ length: TABS }, (_, index) => ({
      faviconUrl: FAVICON,
      ...(index === TABS / 2 && { label }),
    })),
  );

/** From the host's next message to the end of the frame that shows the title. */
function startStopwatch(page: Page, title: string) {
  return page.evaluateHandle((title) => {
    let start = Number.NaN;
    addEventListener("host-message", () => (start = performance.now()), { capture: true, once: true });
    const elapsed = new Promise<number>((resolve) => {
      const observer = new MutationObserver(() => {
        if (!document.querySelector(`[aria-label="${title}"]`)) return;
        observer.disconnect();
        requestAnimationFrame(() => setTimeout(() => resolve(performance.now() - start)));
      });
      observer.observe(document.body, { subtree: true, attributeFilter: ["aria-label"] });
    });
    return { elapsed };
  }, title);
}

export async function measure(): Promise<Figure[]> {
  // Frames start as soon as they are asked for, so that waiting for the display is not counted as work.
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: ["--disable-frame-rate-limit", "--disable-gpu-vsync"],
  });
  try {
    const page = await browser.newPage({ viewport: VIEWPORT });
    const host = await openWithScriptedHost(page, { tabs: withTitle("Title") });
    await page.getByText("Title", { exact: true }).waitFor({ state: "attached" });

    const samples: number[] = [];
    for (let round = 0; round < ROUNDS; round++) {
      const stopwatch = await startStopwatch(page, `Title ${round}`);
      await host.guest(GuestTabManagementService).refreshTabs(withTitle(`Title ${round}`));
      samples.push(await stopwatch.evaluate(({ elapsed }) => elapsed));
    }
    return [
      { name: "one title among 100 tabs", unit: "ms", ours: median(samples), floor: FRAME_MS, budget: 1 },
    ];
  } finally {
    await browser.close();
  }
}
