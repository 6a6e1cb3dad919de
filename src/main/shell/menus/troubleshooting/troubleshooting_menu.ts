/*
 * Builds the menu entries for troubleshooting and carries out what a click on them asks. The plain
 * entries share one click handler, which passes the window to a tool and sends a rejected promise
 * to the error service. The hardware acceleration checkbox has a synchronous handler of its own
 * that catches what the store throws. The settings store holds the lasting state, and the checkbox
 * only mirrors it.
 */
import type { BaseWindow, MenuItem } from "electron";
import type { Dialog } from "#main/foundation/dialog.ts";
import { type AppSettingsStore, HardwareAccelerationTrigger } from "#main/foundation/stores/app_settings.ts";
import { HelpMenuMessages as Messages } from "#main/i18n/messages/menus.ts";
import type { NetworkDiagnosticsFlow } from "#main/shell/diagnostics/network_diagnostics_flow.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { HardwareAccelerationToggledEvent } from "#services/analytics/events/shell_events.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { MenuItemTemplate } from "../menu_items.ts";

/**
 * A tool has to report failure by rejecting. The click handler catches on the returned promise, so
 * an error thrown before there is a promise would get past it.
 */
type Tool = (window: BaseWindow | undefined) => Promise<void>;

/** The tools that support asks users to run. */
export class TroubleshootingMenu {
  constructor(
    private readonly deps: {
      analyticsService: Pick<AnalyticsClient, "track">;
      appPersistedSettingsStore: Pick<AppSettingsStore, "get" | "set">;
      collectAndShowDebugInfo: () => Promise<void>;
      copyToClipboard: (text: string) => Promise<void>;
      dialog: Pick<Dialog, "showModalMessageBoxSync">;
      errorService: Pick<ErrorService, "errorException">;
      networkDiagnosticsFlow: Pick<NetworkDiagnosticsFlow, "run">;
      /**
       * Passed on as a bare function and called without its owner, so it must not rely on its own
       * "this".
       */
      confirmAndResetAppData: Tool;
    },
  ) {}

  /**
   * The checkbox state is read once per call, so items built earlier do not follow a setting that
   * is changed elsewhere.
   */
  buildItems(): MenuItemTemplate[] {
    const { appPersistedSettingsStore, confirmAndResetAppData, networkDiagnosticsFlow } = this.deps;
    return [
      {
        label: Messages.toggleHardwareAccelerationMenuItemLabel(),
        type: "checkbox",
        checked: !appPersistedSettingsStore.get().disableHardwareAcceleration,
        click: (item) => this.toggleHardwareAcceleration(item),
      },
      this.buildToolItem(Messages.copyInstallationIdMenuItemLabel(), () => this.copyInstallationId()),
      this.buildToolItem(Messages.saveDebugInfoMenuItemLabel(), (window) => this.saveDebugInfo(window)),
      this.buildToolItem(Messages.networkDiagnosticsMenuItemLabel(), (window) =>
        networkDiagnosticsFlow.run(window),
      ),
      this.buildToolItem(Messages.resetAppDataMenuItemLabel(), confirmAndResetAppData),
    ];
  }

  private buildToolItem(label: string, tool: Tool): MenuItemTemplate {
    return {
      label,
      click: (_item, window) => tool(window).catch((error) => this.deps.errorService.errorException(error)),
    };
  }

  /** It takes effect at the next launch. */
  private toggleHardwareAcceleration(item: MenuItem): void {
    const { analyticsService, appPersistedSettingsStore, errorService } = this.deps;
    // Electron flips a checkbox before it calls the click handler, so the old state is taken from
    // the store and not from the item. If disableHardwareAcceleration is false, wasEnabled is
    // true: true gets stored and the box ends up unchecked.
    const wasEnabled = !appPersistedSettingsStore.get().disableHardwareAcceleration;
    analyticsService.track(HardwareAccelerationToggledEvent, { isEnabled: !wasEnabled });
    try {
      appPersistedSettingsStore.set({
        disableHardwareAcceleration: wasEnabled,
        disableHardwareAccelerationTrigger: HardwareAccelerationTrigger.TROUBLESHOOTING_MENU_ITEM,
      });
      item.checked = !wasEnabled;
    } catch (error) {
      // Nothing was stored, so this takes back the flip that the click made.
      item.checked = wasEnabled;
      errorService.errorException(error);
    }
  }

  private async copyInstallationId(): Promise<void> {
    const { installationId } = this.deps.appPersistedSettingsStore.get();
    // Without an installation id the clipboard keeps what it had.
    if (installationId) await this.deps.copyToClipboard(installationId);
  }

  private async saveDebugInfo(window: BaseWindow | undefined): Promise<void> {
    this.deps.dialog.showModalMessageBoxSync(window, {
      type: "info",
      message: Messages.saveDebugInfoDialogMessage(),
      detail: Messages.saveDebugInfoDialogDetail(),
      buttons: [{ label: "Ok", value: true }],
    });
    await this.deps.collectAndShowDebugInfo();
  }
}
