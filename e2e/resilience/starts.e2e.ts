import { readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs } from "#e2e/tabs/workspace.ts";
import { DISTRIBUTION_CHANNELS } from "#main/foundation/bootstrap/build_target.ts";
import { stageApplication } from "../../scripts/package/stage.ts";

for (const platform of ["darwin", "win32"] as const) {
  for (const channel of DISTRIBUTION_CHANNELS) {
    test(`the channel ${channel} starts as ${platform}`, async ({ launch }) => {
      const app = await launch({ channel, platform });
      await app.waitForLog("Application home tab loaded.");
      await expectTabs(app, "[Home]");
    });
  }

  test(`it starts as ${platform} while the service is down`, async ({ launch, service }) => {
    service.setOutage(true);
    const app = await launch({ platform });
    await expectTabs(app, "[Home]");
    await expect((await app.page("desktop_offline_fallback")).getByRole("heading")).toBeVisible();
  });

  test(`what is staged for the ${platform} installer starts`, async ({ launch }) => {
    const folder = test.info().outputPath("staged");
    await stageApplication(folder, { server: "prod-cn", channel: "web", platform });
    const packageFields = JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));

    const app = await launch({ platform, dist: join(folder, "dist"), packageFields });
    await app.waitForLog("Package info server 'prod-cn' and distribution channel 'web' loaded.");
    await expectTabs(app, "[Home]");
  });
}
