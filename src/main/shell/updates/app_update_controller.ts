import type { DeeplinkRoute } from "#main/foundation/routes/remote_routes.ts";
import type { AppUpdateService } from "#schemas/host_services/app/app_update.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

/** An updater that pages control. It serves them as it is, and offers only the methods that it has. */
export interface AppUpdateController extends Server<typeof AppUpdateService> {
  /** Where the user was when they installed the update that has just started. */
  getLaunchRedirect?(): DeeplinkRoute | undefined;
}
