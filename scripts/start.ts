// Builds the application and opens it against the local service.
import { mkdirSync } from "node:fs";
import { join, resolve } from "node:path";
import { setTimeout } from "node:timers/promises";
import { messageOf } from "#base/guards.ts";
import { nameSources } from "#dev/driver/source_positions.ts";
import { SHOWCASE_FLAGS } from "#dev/service/data/flags.ts";
import { describeErrors, ERROR_REPORTS } from "#dev/service/routes/error_reports.ts";
import { startService } from "#dev/service/service.ts";
import { takeLock } from "#dev/shell/process/pid_lock.ts";
import { DISTRIBUTION_CHANNELS } from "#main/foundation/bootstrap/build_target.ts";
import { OUT } from "./build/common.ts";
import { buildBundles } from "./build_bundles.ts";
import { parseOptions } from "./parse_options.ts";
import { runInElectron } from "./start/electron.ts";
import { runInStandIn } from "./start/stand_in.ts";

const USAGE = `npm start -- [options] [-- arguments for the application]
  --stand-in      use the stand-in shell on macOS and Windows too
  --windows       the stand-in presents Windows instead of macOS
  --channel=NAME  the distribution channel that the stand-in presents (default: web)
  --home=FOLDER   where the application keeps its data (default: out/home)
  --verbose       print the application's log as it is written
  --no-build      use the last build
  --no-open       don't open the stand-in's viewer in a browser`;
/**
 * How long an interrupted run waits for an orderly quit before `dispose` ends it.
 */
const QUIT_PATIENCE_MS = 5000;
const BUNDLES = ["main", "preload", "agent", "renderer", "service_pages"];
const STAND_IN_BUNDLES = ["shell-main", "shell-worlds"];

async function main(): Promise<number> {
  // `allowNegative` is what makes `--no-build` and `--no-open` work on options that default to
  // true. Positionals are handed on to the application as its arguments.
  const { values, positionals } = parseOptions(
    {
      allowNegative: true,
      allowPositionals: true,
      options: {
        "stand-in": { type: "boolean", default: !["darwin", "win32"].includes(process.platform) },
        windows: { type: "boolean" },
        channel: { type: "string", default: "web" },
        home: { type: "string", default: join(OUT, "home") },
        build: { type: "boolean", default: true },
        open: { type: "boolean", default: true },
        verbose: { type: "boolean", default: false },
        help: { type: "boolean" },
      },
    },
    "`npm start -- --help`",
  );
  if (values.help) {
    console.log(USAGE);
    return 0;
  }
  if (!DISTRIBUTION_CHANNELS.some((channel) => channel === values.channel))
    throw new Error(`--channel must be one of: ${DISTRIBUTION_CHANNELS.join(", ")}.`);

  const home = resolve(values.home);
  // The folder has to exist before the lock file can be put into it. The lock comes before the
  // build, so a second launcher on the same data stops without building anything.
  mkdirSync(home, { recursive: true });
  if (!takeLock(join(home, "launcher.lock"))) {
    throw new Error(
      `Pelko already runs on the data in ${home}. For a second one, run \`npm start -- --home=FOLDER\`.`,
    );
  }
  if (values.build) buildBundles(...BUNDLES, ...(values["stand-in"] ? STAND_IN_BUNDLES : []));

  // These handlers replace the default action, which would end the launcher at once. A signal that
  // comes while the service or the application is still starting is remembered by the promise and
  // acted on once `stopped` is set up. Further signals change nothing, since the promise is
  // already settled.
  const interrupted = new Promise<void>((resolve) => {
    for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, () => resolve());
  });
  const service = await startService({ flags: SHOWCASE_FLAGS });
  service.route(ERROR_REPORTS, (request) => {
    for (const error of describeErrors(request)) console.error(nameSources(error));
    return undefined;
  });
  // Fetched flags count only from the next start, so the first one gets them ready-made.
  const options = {
    home,
    args: positionals,
    verbose: values.verbose,
    files: { "flags.json": service.storedFlags() },
  };
  const run = values["stand-in"]
    ? await runInStandIn(
        service,
        { ...options, platform: values.windows ? "win32" : "darwin", channel: values.channel },
        values.open,
      )
    : await runInElectron(service, options);
  console.log(`\nPelko is running. ${run.whereToLook}\nIts data is in ${home}. Press Ctrl+C to stop.\n`);

  // An orderly end saves the open tabs. An application that doesn't get there in time is ended by force.
  const stopped = interrupted.then(() => Promise.race([run.quit(), setTimeout(QUIT_PATIENCE_MS)]));
  // Without a signal, `run.ended` decides. After one, the quit competes with the timer, which
  // gives undefined when it wins. That, like the null of a process ended by a signal, becomes exit
  // code 0 below.
  const code = await Promise.race([run.ended, stopped]);
  // An application that outlasted the 5000 ms is ended here, before the service that it talks to
  // closes.
  await run.dispose();
  await service.close();
  console.log("Pelko has ended.");
  return code ?? 0;
}

try {
  // The exit is explicit because the losing timer stays pending: after a quit that takes 1 second,
  // it would hold the process open for 4 more.
  process.exit(await main());
} catch (error) {
  console.error(messageOf(error) ?? error);
  process.exit(1);
}
