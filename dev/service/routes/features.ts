import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";
import { analyticsRoutes } from "./analytics.ts";
import { consentRoutes } from "./consent.ts";
import { csrfRoutes } from "./csrf.ts";
import { environmentRoutes } from "./environment.ts";
import { sessionRoutes } from "./session.ts";
import { shortlinkRoutes } from "./shortlinks.ts";

/** The routes of each feature, in the order in which they are tried. */
export const FEATURES: readonly ((state: ServiceState) => Routes)[] = [
  csrfRoutes,
  environmentRoutes,
  analyticsRoutes,
  consentRoutes,
  shortlinkRoutes,
  sessionRoutes,
];
