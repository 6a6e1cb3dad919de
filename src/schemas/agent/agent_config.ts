import * as Proto from "#base/proto/proto.ts";

/** The availability agent's only input, given as JSON on its command line. */
export const AgentConfig = Proto.createMessage(() => ({
  /** The origins whose pings are answered, exactly as a browser sends them. */
  allowedOrigins: Proto.repeatedString(1),
  port: Proto.requiredInt32(2),
}));
export type AgentConfig = Proto.Infer<typeof AgentConfig>;

export const AGENT_EXIT_PATH = "/exit";
