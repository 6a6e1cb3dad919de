/*
 * Checks the packaging configuration against the installed electron-builder and the files in the
 * repository, without making an installer. The pairs of channel and platform come from the same
 * table that `builderConfig` reads, so a new installer is covered without a change here. The other
 * tests compare the Windows installers with the shared list of file types, measure the store's
 * pictures and try a pair that does not exist.
 */
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { validateConfiguration } from "app-builder-lib/out/util/config/config.js";
import { getTemplatePath } from "app-builder-lib/out/util/pathManager.js";
import { DebugLogger } from "builder-util";
import sharp from "sharp";
import { expect, it } from "vitest";
import { DISTRIBUTION_CHANNELS } from "#main/foundation/bootstrap/build_target.ts";
import { ROOT } from "../build/common.ts";
import { builderConfig } from "./builder_config.ts";
import { INSTALLERS } from "./channels.ts";
import { FILE_ASSOCIATIONS } from "./file_associations.ts";
import { offerToOpenDocuments } from "./msi_open_with.ts";

const targets = DISTRIBUTION_CHANNELS.flatMap((channel) =>
  (["darwin", "win32"] as const)
    .filter((platform) => INSTALLERS[channel][platform])
    .map((platform) => ({ channel, platform })),
);

it.each(targets)(
  "$channel on $platform fits the builder's schema and names files that exist",
  async (target) => {
    const config = builderConfig("staged", { ...target, server: "prod" });
    await validateConfiguration(config, new DebugLogger(false));

    const { icon, mac, mas } = config;
    const files = [icon, mac?.entitlements, mas?.entitlements, mas?.entitlementsInherit];
    // Windows has no entitlements, so missing values are skipped. Comparing the list itself makes
    // a failure show which paths are absent.
    expect(files.filter((file) => file && !existsSync(file))).toEqual([]);
  },
);

it("offers to open the same documents on Windows, without becoming their default", async () => {
  const target = { server: "prod", platform: "win32" } as const;
  const web = builderConfig("staged", { ...target, channel: "web" });
  const enterprise = builderConfig("staged", { ...target, channel: "windows-enterprise" });
  // An entry here would make the application the default for its type, so both lists must be
  // empty. The installers' own scripts make the offer, as checked below.
  expect([web.fileAssociations, enterprise.fileAssociations]).toEqual([[], []]);

  const extensions = FILE_ASSOCIATIONS.map(({ ext }) => ext);
  const script = readFileSync(String(web.nsis?.include), "utf8");
  // Picks the word in quotes after each `{ACTION}`. The order counts as well, so the script must
  // list the types as `FILE_ASSOCIATIONS` does.
  expect(script.match(/(?<=\{ACTION\} ")\w+/g)).toEqual(extensions);

  // The builder's own template is used, so an update that changes its layout shows up here.
  const template = readFileSync(join(getTemplatePath("msi"), "template.xml"), "utf8");
  const project = offerToOpenDocuments(template);
  // A key such as `Classes\.abc\OpenWithProgids` yields `abc`.
  expect(project.match(/(?<=Classes\\\.)\w+(?=\\OpenWithProgids)/g)).toEqual(extensions);
});

it("has a picture of its own for each tile of the Microsoft Store's edition", async () => {
  const sizes = { StoreLogo: 50, Square44x44Logo: 44, Square150x150Logo: 150, Wide310x150Logo: 310 };
  for (const [name, width] of Object.entries(sizes)) {
    const picture = sharp(join(ROOT, "packaging/appx", `${name}.png`));
    // The tiles are square except the wide one: for 310 the height is capped at 150, while 44
    // stays 44.
    expect(await picture.metadata(), name).toMatchObject({ width, height: Math.min(width, 150) });
  }
});

it("refuses a channel on a system that it does not exist for", () => {
  expect(() =>
    builderConfig("staged", { server: "prod", channel: "mac-app-store", platform: "win32" }),
  ).toThrow("does not exist on win32");
});
