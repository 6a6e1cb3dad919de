// Runs before the application's entry, in the same script.
import "./process/set_up.ts";
import { app } from "./app/app.ts";
import { becomeReady } from "./app/life_cycle.ts";
import { tellLauncher } from "./control/channel.ts";
import { serveLauncher } from "./control/server.ts";
import { session } from "./session/session.ts";

serveLauncher();
// As in Electron, Ctrl+C in the terminal is an orderly quit.
for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => app.quit());
setImmediate(() => {
  becomeReady(() => session.defaultSession);
  void tellLauncher({ type: "ready" });
});
