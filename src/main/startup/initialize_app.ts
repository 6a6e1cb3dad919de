/*
 * Builds the running application once Electron is ready. Each stage up to the shared servers takes
 * the record returned by the one before, so their order is fixed by what they hand on. The window,
 * reactions, background work, menu bar and tray then use the finished record. A rejection here
 * reaches the catch in bootstrapApp, which reports it and exits with code 1.
 */
import { delay } from "#base/async/timers.ts";
import { startBackgroundWork } from "./after_ready/background.ts";
import { createControllers } from "./after_ready/controllers.ts";
import { installDesktopFeatures, showMenuBarAndTray } from "./after_ready/desktop_features.ts";
import { checkLaunch } from "./after_ready/launch.ts";
import { installReactions } from "./after_ready/reactions.ts";
import { startSession } from "./after_ready/session.ts";
import { createSharedServers } from "./after_ready/shared_servers.ts";
import { prepareTabs } from "./after_ready/tabs.ts";
import { connectWebServices } from "./after_ready/web_services.ts";
import { openMainWindow } from "./after_ready/windows.ts";
import type { Bootstrapped } from "./before_ready/security.ts";

/** The stages that need the shell to be ready. After them, the process only reacts to events. */
export async function initializeApp(bootstrapped: Bootstrapped): Promise<void> {
  const { logger } = bootstrapped;
  logger.info("App ready, initializing...");

  const launched = await checkLaunch(bootstrapped);
  // A false result ends initialization before a session starts or a window opens, without counting
  // as an error.
  if (!launched) return;

  const withSession = await startSession(launched);
  const withWebServices = connectWebServices(withSession);
  const withControllers = createControllers(withWebServices);
  const withTabs = prepareTabs(withControllers);
  const withFeatures = installDesktopFeatures(withTabs);
  const withServers = createSharedServers(withFeatures);

  openMainWindow(withServers);
  installReactions(withServers);
  startBackgroundWork(withServers);

  // The window's pages are sent on their way first.
  await delay(0);
  showMenuBarAndTray(withServers);

  logger.info("App initialized.");
}
