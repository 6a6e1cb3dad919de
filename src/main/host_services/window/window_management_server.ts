/*
 * Forwards a page's request to open a window to the security controller, and returns the
 * controller's answer unchanged. It keeps no state, so which passes are outstanding is not known
 * here.
 */
import type { AppSecurityController } from "#main/shell/security/app_security_controller.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  RequestOpenWindowRequest,
  RequestOpenWindowResponse,
  WindowManagementService,
} from "#schemas/host_services/desktop/window_management.ts";

/** Gives a page the exact arguments with which one `window.open` will be let through. */
export class WindowManagementServiceServer implements Server<typeof WindowManagementService> {
  constructor(
    private readonly deps: { appSecurityController: Pick<AppSecurityController, "requestWindowOpenPass"> },
  ) {}

  /**
   * Synchronous, so an error thrown by the controller goes straight to the caller.
   */
  requestOpenWindow(preferences: RequestOpenWindowRequest): RequestOpenWindowResponse {
    return this.deps.appSecurityController.requestWindowOpenPass(preferences);
  }
}
