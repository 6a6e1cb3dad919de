/*
 * Tells a page whether a document is open in a tab, and leaves the rest of the tab service
 * unimplemented.
 */
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  HasOpenDesignTabRequest,
  HasOpenDesignTabResponse,
  TabManagementService,
} from "#schemas/host_services/tabs/tab_management.ts";

/** All that the service's pages may know about tabs. */
export class TabViewTabManagementServiceServer implements Server<typeof TabManagementService> {
  constructor(private readonly deps: { crossTabHostTabManager: Pick<TabHostManager, "getTabViewId"> }) {}

  hasOpenDesignTab({ documentId }: HasOpenDesignTabRequest): HasOpenDesignTabResponse {
    // The manager's answer is reduced to whether an id exists, so the id itself does not reach the
    // page.
    return { state: this.deps.crossTabHostTabManager.getTabViewId({ documentId }) !== undefined };
  }
}
