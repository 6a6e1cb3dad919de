// The first module of the process: everything after it finds the globals and folders in place.
import { mkdirSync } from "node:fs";
import { inspect } from "node:util";
import { tellLauncher } from "../control/channel.ts";
import { foldersOf } from "../control/folders.ts";
import { isMac, settings } from "../settings.ts";
import { installMovableClock } from "./clock.ts";
import { installHostRules } from "./host_rules.ts";
import { installMemoryPressureModule } from "./memory_pressure.ts";
import { extendProcessObject } from "./process_object.ts";
import { installPrograms } from "./programs.ts";

// Electron shows such an error and carries on.
function reportUncaught(error: unknown): void {
  void tellLauncher({ type: "uncaught-error", stack: inspect(error) });
}
process.on("uncaughtException", reportUncaught);
process.on("unhandledRejection", reportUncaught);
process.on("disconnect", () => process.exit(1));

const { crashDumps: _madeByTheCrashReporter, ...folders } = foldersOf(settings.home);
for (const folder of Object.values(folders)) mkdirSync(folder, { recursive: true });

extendProcessObject();
installHostRules();
installPrograms();
if (isMac) installMemoryPressureModule();
if (settings.movableClock) installMovableClock();
