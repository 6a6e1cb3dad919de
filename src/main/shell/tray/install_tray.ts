/*
 * Connects the tray controller to Electron and lets the tray follow the recording handler. The
 * icon is loaded once for every tray created, and quitting ends both the reaction and the tray.
 */
import { join } from "node:path";
import { type App, BaseWindow, Menu, type NativeImage, nativeImage, Tray } from "electron";
import { reaction } from "mobx";
import type { Logger } from "#base/logger.ts";
import type { TrayConfig } from "./tray_config.ts";
import { type TrayCollaborators, TrayController } from "./tray_controller.ts";

interface Collaborators extends TrayCollaborators {
  app: App;
  config: TrayConfig;
  logger: Pick<Logger, "info">;
}

const MENU_BAR_ICON_SIZE = { width: 16, height: 16 };

/** The tray is there for recording, so it comes and goes with that. */
export function installTray(deps: Collaborators): void {
  const icon = loadIcon(deps);
  const { config } = deps;
  const controller = new TrayController({
    ...deps,
    buildMenuFromTemplate: (template) => Menu.buildFromTemplate(template),
    // A function rather than a tray, since a destroyed Electron tray cannot be shown again and
    // recording may return.
    createTray: () => new Tray(icon),
    getWindowById: (id) => BaseWindow.fromId(id),
  });

  // Only the presence of a handler is compared, so swapping one handler for another leaves the
  // tray alone. Firing immediately covers a handler that was set before installation.
  const stopFollowing = reaction(
    () => config.newRecordingActionHandler !== undefined,
    (canRecord) => (canRecord ? controller.show() : controller.destroy()),
    { fireImmediately: true },
  );
  deps.app.once("quit", () => {
    // Stops first, so that a late change of the handler cannot bring the tray back.
    stopFollowing();
    controller.destroy();
  });
  deps.logger.info("[Tray]: Installed.");
}

function loadIcon({ app, logger, platform }: Collaborators): NativeImage {
  const path = join(app.getAppPath(), "dist/tray", platform.name === "win32" ? "icon.ico" : "icon.png");
  logger.info(`[Tray]: using icon ${path}.`);
  const image = nativeImage.createFromPath(path);
  // `resize` returns a new image, so the template flag has to be set on the result and not on the
  // loaded image.
  const icon = platform.name === "darwin" ? image.resize(MENU_BAR_ICON_SIZE) : image;
  // macOS then draws it in the colours of the menu bar.
  icon.setTemplateImage(true);
  return icon;
}
