/*
 * Runs the controller through whole launches with the real probe, and with scripted servers and a
 * scripted dialog. The settings store made by `install` outlives each launch, so a second launch
 * reads what the first one saved. The build's server is "staging", so CHINA shows as "staging-cn".
 */
import { expect, it } from "vitest";
import type { JsonRecord } from "#base/json/type_checker.ts";
import { createFoundationFixture } from "../testing/foundation_fixture.ts";
import { ESCAPE, scriptedDialog } from "../testing/scripted_dialog.ts";
import { createRoutesSettingsProp, Region } from "./region.ts";
import { probeRegion } from "./region_probe.ts";
import { RegionSwitchableRemoteRoutes } from "./remote_routes.ts";
import { RemoteRoutesController } from "./remote_routes_controller.ts";

type Answer = () => Promise<JsonRecord>;
const down: Answer = () => Promise.reject(new Error("down"));
/**
 * Never settles, so a launch that had to wait for this answer would hang.
 */
const silent: Answer = () => new Promise(() => {});
const says =
  (region: unknown): Answer =>
  async () => ({ region });

async function install() {
  const { dynamicConfig, errorService, logger, persistedSettingsStore } = await createFoundationFixture();
  async function launch(china: Answer, global: Answer, ...answers: Parameters<typeof scriptedDialog>) {
    const logInfo = logger.info;
    const remoteRoutes = new RegionSwitchableRemoteRoutes({
      errorService,
      routeSettings: dynamicConfig.getRouteSettings(),
    });
    const controller = new RemoteRoutesController({
      errorService,
      logInfo,
      probeRegion: () =>
        probeRegion({ cnHttpService: { get: china }, globalHttpService: { get: global }, logInfo }),
      remoteRoutes,
      routesSettings: createRoutesSettingsProp(persistedSettingsStore),
      staticServer: "staging",
    });
    await controller.loadRegionAndInitializeRoutes(scriptedDialog(...answers).dialog);
    return { controller, remoteRoutes };
  }
  return { launch, logger, persistedSettingsStore };
}

// In turn: a failed server is passed over, the first answer is taken while the other is pending,
// an unknown region leads to the dialog, and so do two failures. Escape there chooses the cancel
// button, which stands for GLOBAL.
it.each([
  {
    china: down,
    global: says("CHINA"),
    user: [],
    server: "staging-cn",
    log: "Loaded '1' region from 'Global' server",
  },
  {
    china: says("GLOBAL"),
    global: silent,
    user: [],
    server: "staging",
    log: "Loaded '2' region from 'China' server",
  },
  {
    china: says("MARS"),
    global: silent,
    user: ["China"],
    server: "staging-cn",
    log: "Unknown 'MARS' region.",
  },
  {
    china: down,
    global: down,
    user: [ESCAPE],
    server: "staging",
    log: "Failed to fetch client config (down, down).",
  },
] as const)("settles the region once: $log", async ({ china, global, user, server, log }) => {
  const { launch, logger } = await install();
  expect((await launch(china, global, ...user)).remoteRoutes.server).toBe(server);
  expect(logger.lines).toContainEqual(expect.stringContaining(log));
  // Neither server answers and no dialog answer is scripted, so only the stored region can let
  // this launch finish.
  expect((await launch(silent, silent)).remoteRoutes.server).toBe(server);
});

it("changes the region only for the next launch", async () => {
  const { launch, persistedSettingsStore } = await install();
  const { controller, remoteRoutes } = await launch(down, says("GLOBAL"));
  controller.setRegionForNextAppLaunch(Region.CHINA);

  expect([controller.getLoadedRegion(), remoteRoutes.server]).toEqual([Region.GLOBAL, "staging"]);
  // The region is stored by its name, not by its number, so the setting does not depend on the
  // enum's numbering.
  expect(persistedSettingsStore.get().routes).toEqual({ region: "CHINA" });
});
