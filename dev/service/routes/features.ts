import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";
import { analyticsRoutes } from "./analytics.ts";
import { assetRoutes } from "./assets.ts";
import { browserFlowRoutes } from "./browser_flows.ts";
import { consentRoutes } from "./consent.ts";
import { csrfRoutes } from "./csrf.ts";
import { designSpecRoutes } from "./design_specs.ts";
import { designRoutes } from "./designs.ts";
import { environmentRoutes } from "./environment.ts";
import { errorReportRoutes } from "./error_reports.ts";
import { fileRoutes } from "./files.ts";
import { localPageRoutes } from "./local_pages.ts";
import { marketingRoutes } from "./marketing.ts";
import { pageRoutes } from "./pages.ts";
import { paymentRoutes } from "./payments.ts";
import { sessionRoutes } from "./session.ts";
import { shortlinkRoutes } from "./shortlinks.ts";
import { traceRoutes } from "./traces.ts";
import { updateRoutes } from "./updates.ts";

/** The routes of each feature, in the order in which they are tried. */
export const FEATURES: readonly ((state: ServiceState) => Routes)[] = [
  csrfRoutes,
  environmentRoutes,
  analyticsRoutes,
  marketingRoutes,
  traceRoutes,
  consentRoutes,
  shortlinkRoutes,
  sessionRoutes,
  assetRoutes,
  () => localPageRoutes(),
  designSpecRoutes,
  fileRoutes,
  browserFlowRoutes,
  paymentRoutes,
  updateRoutes,
  errorReportRoutes,
  designRoutes,
  pageRoutes,
];
