/*
 * Starts the agent as a process of its own, configured by one JSON argument, and exits with the
 * agent's status.
 */
import { checkExists } from "#base/preconditions.ts";
import { AgentConfig } from "#schemas/agent/agent_config.ts";
import { availabilityCheckAgent } from "./availability_check_agent.ts";

const configText = checkExists(process.argv[2], "Expected one argument: the agent's configuration as JSON.");
availabilityCheckAgent(AgentConfig.deserialize(JSON.parse(configText)), (status) => process.exit(status));
