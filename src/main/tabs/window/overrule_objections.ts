import type { Event, WebContents } from "electron";

const overrule = (event: Event) => event.preventDefault();

/**
 * From now on the page goes when it is told to, and the user is not asked. Its before-unload handlers still run, but
 * their objections, which are what the shell lets us prevent here, no longer count. May be called again.
 */
export function overruleObjections(page: Pick<WebContents, "off" | "on">): void {
  page.off("will-prevent-unload", overrule);
  page.on("will-prevent-unload", overrule);
}
