// The small services through which a page tells its own tab something, or asks it.
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import type { DemoService } from "#schemas/host_services/app/demo.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type {
  GetLoadIdResponse,
  PerformanceService,
} from "#schemas/host_services/diagnostics/performance.ts";
import type {
  ContentNotificationService,
  NotifyGlobalNavigationStateChangedRequest,
} from "#schemas/host_services/tabs/content_notification.ts";

export class ContentNotificationServiceServer implements Server<typeof ContentNotificationService> {
  constructor(private readonly deps: { tabView: Pick<TabView, "emit"> }) {}

  // Pages report their editing sessions to every host. This one has no use for them.
  notifyEditingSessionHasOpened(): void {}
  notifyEditingSessionWillClose(): void {}

  notifyGlobalNavigationStateChanged({ isOpen }: NotifyGlobalNavigationStateChangedRequest): void {
    this.deps.tabView.emit("content-global-navigation-state-changed", isOpen);
  }
}

export class DemoServiceServer implements Server<typeof DemoService> {
  constructor(private readonly deps: { tabView: Pick<TabView, "requestToDisplayOnScreen"> }) {}

  notifyDemoStarted(): void {
    this.deps.tabView.requestToDisplayOnScreen({ requestFullWindow: false });
  }
}

export class PerformanceServiceServer implements Server<typeof PerformanceService> {
  constructor(private readonly deps: { tabView: Pick<TabView, "navigationCorrelationId"> }) {}

  getLoadId(): GetLoadIdResponse {
    return { id: this.deps.tabView.navigationCorrelationId };
  }
}
