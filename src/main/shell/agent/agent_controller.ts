import { get } from "node:http";
import { homedir } from "node:os";
import type { Logger } from "#base/logger.ts";
import { checkExists } from "#base/preconditions.ts";
import type { Platform } from "#main/foundation/platform.ts";
import { AGENT_EXIT_PATH } from "#schemas/agent/agent_config.ts";
import { writeLaunchAgentPlist } from "./launch_agent.ts";

const AGENT_PORT = 24_642;
/** The agent's own launches wait for the exit request, and whatever listens on the port may never answer. */
const EXIT_REQUEST_TIMEOUT_MS = 2000;

interface AgentBootstrap {
  appBundleIdentifier?: string;
  enableAvailabilityCheckAgentBeyondAppLifecycle: boolean;
}

export function createAgentController({
  bootstrap,
  logger,
  platform,
}: {
  bootstrap: AgentBootstrap;
  logger: Logger;
  platform: Pick<Platform, "name">;
}): AgentController {
  const hook = startupHookFor(platform.name, bootstrap);
  return new AgentController({
    agentPort: AGENT_PORT,
    logger,
    registerAgentStartupHook: bootstrap.enableAvailabilityCheckAgentBeyondAppLifecycle ? hook : undefined,
  });
}

function startupHookFor(platformName: Platform["name"], bootstrap: AgentBootstrap): () => Promise<void> {
  if (platformName === "win32") return async () => {};
  if (platformName !== "darwin") throw new TypeError(`Invalid OS [${platformName}]`);
  const appBundleIdentifier = checkExists(bootstrap.appBundleIdentifier);
  return () => writeLaunchAgentPlist({ appBundleIdentifier, appHomePath: homedir() });
}

/** The agent is switched off in this version: all that is left to do is to stop one that still runs. */
export class AgentController {
  /** Present where the agent must not outlive the application. */
  readonly killRunningAgentOnQuit?: () => Promise<void>;

  constructor(
    private readonly deps: {
      agentPort: number;
      logger: Logger;
      registerAgentStartupHook: (() => Promise<void>) | undefined;
    },
  ) {
    if (!deps.registerAgentStartupHook) this.killRunningAgentOnQuit = () => this.killRunningAgent();
  }

  async initializeAgent(): Promise<void> {
    this.log("Maybe kill running agent.");
    await this.killRunningAgent();
    this.log("Agent disabled.");
  }

  /** Never fails: on most machines no agent runs, and the request is refused. */
  async killRunningAgent(): Promise<void> {
    try {
      await this.sendExitRequest();
      this.log("Exit request sent.");
    } catch (error) {
      this.log("Exit request failed.");
      this.deps.logger.error(error);
    }
  }

  private sendExitRequest(): Promise<void> {
    return new Promise((resolve, reject) => {
      const signal = AbortSignal.timeout(EXIT_REQUEST_TIMEOUT_MS);
      get(
        { host: "localhost", port: this.deps.agentPort, path: AGENT_EXIT_PATH, agent: false, signal },
        (response) => {
          response.destroy();
          if (response.statusCode === 200) resolve();
          else reject(new Error(`Non-success HTTP agent exit statusCode: ${response.statusCode}`));
        },
      ).on("error", reject);
    });
  }

  private log(text: string): void {
    this.deps.logger.info(`[AgentController]: ${text}`);
  }
}
