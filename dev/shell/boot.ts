// Runs before the application's entry, in the same script.
import "./process/set_up.ts";
import { becomeReady } from "./app/life_cycle.ts";
import { tellLauncher } from "./control/channel.ts";
import { serveLauncher } from "./control/server.ts";
import { app } from "./electron.ts";
import { session } from "./session/session.ts";

serveLauncher();
// As in Electron, Ctrl+C in the terminal is an orderly quit.
process.on("SIGINT", () => app.quit());
setImmediate(() => {
  becomeReady(() => session.defaultSession);
  void tellLauncher({ type: "ready" });
});
