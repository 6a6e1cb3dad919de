import { flagsOnTheWire } from "../data/flags.ts";
import { content, json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

/** What the application asks about its surroundings. */
export const environmentRoutes = (state: ServiceState): Routes => ({
  "/_online": () => content("text/plain", "online"),
  "GET /_ajax/clientconfig/ios": () => json({ region: state.region }),
  "GET /_ajax/desktop/config": () => json({ A: state.config }),
  "GET /_ajax/env/analytics": () => json({ experiments: state.experiments, experience: "DESKTOP_APP" }),
  "GET /_ajax/env/v3/flags": ({ url }) =>
    json(url.searchParams.get("projection") === "DESKTOP" ? { B: flagsOnTheWire(state.flags) } : {}),
});
