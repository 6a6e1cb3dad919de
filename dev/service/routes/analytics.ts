import { json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

/** Events are kept nowhere but in the request log. */
export const analyticsRoutes = (state: ServiceState): Routes => ({
  "POST /_ajax/ae{/v2}?/(create|createBatch)": () => json({}),
  "GET /_ajax/ae/time": () => json({ A: Date.now() + state.clockSkewMs }),
});
