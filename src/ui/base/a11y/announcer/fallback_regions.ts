/*
 * Speaks messages through two visually hidden live regions, one assertive and one polite, which
 * are found by their ids or else created. A message is reduced to text, its priority picks the
 * region, and two timers in turn empty and refill that region. The text therefore arrives about 70
 * ms after the call.
 */
import { startTimeout } from "#base/async/timers.ts";
import { classNamesOf } from "#ui/base/styles/style_list.ts";
import { visuallyHiddenStyle } from "#ui/base/styles/visually_hidden.ts";
import type { Announcement, AnnouncePriority } from "./announcer.ts";

const CLEAR_AFTER_MS = 50;
const WRITE_AFTER_MS = 20;
const REGION_IDS = { assertive: "pelko-a11y-fallback-assertive", polite: "pelko-a11y-fallback-polite" };

function ensureRegion(document: Document, politeness: keyof typeof REGION_IDS): HTMLElement {
  const existing = document.getElementById(REGION_IDS[politeness]);
  // The document itself records what exists, so a repeated call gets the same element instead of
  // adding a second one with the same id.
  if (existing) return existing;

  const region = document.createElement("div");
  region.id = REGION_IDS[politeness];
  region.ariaLive = politeness;
  region.ariaAtomic = "true";
  region.dataset.announcerRegion = politeness;
  region.classList.add(...classNamesOf(visuallyHiddenStyle));
  document.body.prepend(region);
  return region;
}

/** The two live regions that all announcements share. They stay for the page's life. */
export function ensureFallbackRegions(document: Document) {
  return { assertive: ensureRegion(document, "assertive"), polite: ensureRegion(document, "polite") };
}

/** Screen readers only speak a change, so the region is emptied first and a repeated text is made to differ. */
function setRegionText(region: HTMLElement, message: string): void {
  // While "Saved" stands in the region, a second "Saved" gets a no-break space, and a third, which
  // differs from that, goes in plain again. The comparison has to come before the region is
  // emptied.
  const text = region.textContent === message ? `${message}\u00A0` : message;
  startTimeout(() => {
    region.textContent = "";
    startTimeout(() => (region.textContent = text), WRITE_AFTER_MS);
  }, CLEAR_AFTER_MS);
}

export function announceInFallbackRegion(
  message: Announcement,
  document: Document,
  priority: AnnouncePriority = "medium",
): void {
  const text = typeof message === "symbol" ? message.description : message;
  // A symbol without a description is dropped like an empty string, before any region is created
  // for it.
  if (!text) return;
  const { assertive, polite } = ensureFallbackRegions(document);
  setRegionText(priority === "critical" || priority === "high" ? assertive : polite, text);
}
