/*
 * Runs the tools of the troubleshooting menu against one app and checks what they leave behind: an
 * archive, a report file, a tab cut off from the network and a reset profile. Dialog answers are
 * either scripted before a command or given while it runs. The reset comes last because it
 * discards the session and tabs that the other steps rely on.
 */
import { existsSync, readFileSync } from "node:fs";
import { buildSettings } from "#base/build_settings.ts";
import { content } from "#dev/service/http/reply.ts";
import { BASE_URL } from "#dev/service/service.ts";
import { chooseFromAppMenu, describeOnEachPlatform, homePage, openDesign } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { unzip } from "#e2e/unzip.ts";
import { windowsWithPrograms } from "#e2e/windows_programs.ts";

const TROUBLESHOOTING = ["Help", "Troubleshooting"] as const;

/**
 * Both platforms describe the same route in the wording of their own programs: a first hop that
 * answers and a second that does not. One expected report therefore fits both.
 */
const NETWORK_PROGRAMS = {
  darwin: {
    programs: {
      traceroute: " 1  router.home (10.0.0.1)  1.250 ms\n 2  *",
      ping: "64 bytes from 10.0.0.1: icmp_seq=0 ttl=64 time=7.000 ms",
    },
  },
  win32: windowsWithPrograms({
    "tracert.exe":
      "  1     1 ms     1 ms     1 ms  router.home [10.0.0.1]\n  2     *        *        *     Request timed out.",
    "ping.exe": "Reply from 10.0.0.1: bytes=32 time=7ms TTL=64",
  }),
};

describeOnEachPlatform((platform) => {
  test("the troubleshooting tools", async ({ launch, service }) => {
    test.slow();
    const app = await launch({
      ...NETWORK_PROGRAMS[platform],
      flags: { ENABLE_OFFLINE_MODE_MENU_ITEM: true },
    });
    const home = await homePage(app);

    await test.step("the debug archive opens, and holds no error endpoint and no untracked cookie", async () => {
      await app.setCookies([{ name: "PAUTH", value: "the-session-secret", domain: ".pelko.example" }]);
      await app.scriptDialogAnswer({ button: "Ok" });
      await chooseFromAppMenu(app, ...TROUBLESHOOTING, "Save Debug Info...");

      const path = await app.waitFor(({ shownInFolder }) => shownInFolder[0]);
      // The log is taken out by name, and the rest must then be exactly the seven snapshots, in
      // this order.
      const { "main.log": log, ...snapshots } = await unzip(path);
      expect(path).toMatch(/debug_info_\d{13}\.zip$/);
      expect(String(log)).toContain("App initialized.");
      expect(Object.keys(snapshots)).toEqual(
        ["bootstrap", "display", "flags", "gpu", "hardware", "session", "settings"].map(
          (name) => `${name}.json`,
        ),
      );
      expect(JSON.parse(String(snapshots["hardware.json"]))).toMatchObject({ platform });
      expect(String(snapshots["session.json"])).toContain("PQU");
      // Log and snapshots are joined into one text, so a single search per secret covers the whole
      // archive.
      const everything = [log, ...Object.values(snapshots)].join();
      for (const secret of [new URL(buildSettings.crashReportEndpoint).host, "PAUTH", "the-session-secret"])
        expect(everything).not.toContain(secret);
    });

    await test.step("the network diagnostics write their report", async () => {
      service.route("GET /cdn-cgi/trace", () => content("text/plain", "colo=AMS"));
      const path = test.info().outputPath("report.txt");
      await app.scriptDialogAnswer({ button: "Save" });
      await chooseFromAppMenu(app, ...TROUBLESHOOTING, "Run network diagnostics...");
      expect((await app.answerDialog({ path })).defaultPath).toContain("pelko-network-logs.txt");
      expect((await app.dialog()).message).toMatch(/in progress \(\d+%\)/);

      // The file can exist before it is complete. Its closing brace on a line of its own marks the
      // end, and parsing earlier could fail on half a document.
      await expect.poll(() => existsSync(path) && readFileSync(path, "utf8")).toMatch(/\n}$/);
      expect(JSON.parse(readFileSync(path, "utf8"))).toMatchObject({
        destIp: "www.pelko.example",
        hops: [
          { host: "router.home", times: Array(50).fill(7), stats: { loss: 0, avg: 7, stdDev: 0 } },
          null,
        ],
        cdncgiTrace: "colo=AMS",
      });
      await app.answerDialog({ button: "Cancel" });
    });

    await test.step("offline mode fails the requests of a tab until it is switched off", async () => {
      // A fetch rejects when the network fails but not on an error status, so the result does not
      // depend on what the service replies.
      const isOnline = () =>
        home.evaluate(() =>
          fetch("/_online").then(
            () => true,
            () => false,
          ),
        );
      expect(await isOnline()).toBe(true);

      await chooseFromAppMenu(app, "View", "Offline Mode (Beta)");
      await expect.poll(isOnline).toBe(false);
      await chooseFromAppMenu(app, "View", "No Throttling (Beta)");
      await expect.poll(isOnline).toBe(true);
    });

    await test.step("resetting the app data signs out and forgets settings and tabs", async () => {
      await openDesign(app, "DSpringDeck");
      await chooseFromAppMenu(app, ...TROUBLESHOOTING, "Copy Installation ID");
      expect(await app.waitFor(({ clipboardText }) => clipboardText || undefined)).toMatch(/^3f1c9a52-/);
      // The setting is switched off to have something for the reset to undo. It is read after a
      // restart, which also shows that it was stored.
      await chooseFromAppMenu(app, ...TROUBLESHOOTING, "Toggle Hardware Acceleration");
      await app.restart();
      // The first such line stems from the run before the restart, so the second is the one to
      // wait for.
      await app.waitForLog("Application home tab loaded.", 2);
      expect((await app.state()).hardwareAcceleration).toBe(false);

      await app.scriptDialogAnswer({ button: "Yes" });
      await app.relaunchBy(() => chooseFromAppMenu(app, ...TROUBLESHOOTING, "Reset App Data..."));
      expect((await app.state()).hardwareAcceleration).toBe(true);

      // The reset has signed the user out, so the page at the home address first offers to sign
      // in.
      await (await app.page(({ url }) => url === `${BASE_URL}/`))
        .getByRole("button", { name: "Continue as Mira Holt" })
        .click();
      await expect(await homePage(app)).toHaveTitle("Home");
      expect((await app.state()).contents.filter(({ url }) => url.includes("/design/"))).toEqual([]);
    });
  });
});
