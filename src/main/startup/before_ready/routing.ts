import { installRemoteRoutes } from "#main/foundation/routes/install_remote_routes.ts";
import type { WithReporting } from "./reporting.ts";

export type Bootstrapped = ReturnType<typeof installRouting>;

/** What receives and directs links, documents and commands. They may arrive before the shell is ready. */
export function installRouting(context: WithReporting) {
  const { remoteRoutes, remoteRoutesController } = installRemoteRoutes(context);

  return { ...context, remoteRoutes, remoteRoutesController };
}
