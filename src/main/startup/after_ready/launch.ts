import { maybeMoveToApplicationsFolder } from "#main/foundation/bootstrap/applications_folder.ts";
import { initLocale } from "#main/foundation/session/init_locale.ts";
import { createAgentController } from "#main/shell/agent/agent_controller.ts";
import { KILL_AGENT_SWITCH, START_AGENT_SWITCH } from "#main/shell/agent/launch_agent.ts";
import type { Bootstrapped } from "../before_ready/security.ts";

export type Launched = NonNullable<Awaited<ReturnType<typeof checkLaunch>>>;

/** Decides whether this process goes on at all. It gives nothing when the process is quitting instead. */
export async function checkLaunch(context: Bootstrapped) {
  const { app, appBootstrap, logger } = context;
  function quit(reason: string): undefined {
    logger.info(reason);
    app.quit();
  }

  // Even a launch that goes no further may have to ask something, in the user's language.
  const { defaultLocale, enableDemoMode } = appBootstrap;
  const { loadedLocale: translationLocale, trackLocaleChange } = initLocale({
    ...context,
    defaultLocale,
    enableDemoMode,
  });

  const agentController = createAgentController({ ...context, bootstrap: appBootstrap.agent });

  // A launch that only sees to the agent must also work while the application is running.
  const startsAgent = process.argv.includes(START_AGENT_SWITCH);
  const killsAgent = process.argv.includes(KILL_AGENT_SWITCH);
  const needsLock = appBootstrap.enableSingleInstanceLock && !startsAgent && !killsAgent;
  if (needsLock && !app.requestSingleInstanceLock())
    return quit("Quit app due to the lack of single instance lock");
  if (appBootstrap.enableMacCheckAppLocation && maybeMoveToApplicationsFolder(context)) return undefined;

  if (killsAgent) {
    await agentController.killRunningAgent();
    return quit("Quit app after killing availability check agent.");
  }
  // The first window does not depend on the agent, whose port may be slow to answer.
  const agentInitialized = agentController.initializeAgent();
  if (startsAgent) {
    await agentInitialized;
    return quit("Quit app after availability check agent initialization.");
  }

  return { ...context, agentController, trackLocaleChange, translationLocale };
}
