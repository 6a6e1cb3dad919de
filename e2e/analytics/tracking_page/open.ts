/*
 * Serves a small page from the test service, builds its bootstrap and starts analytics in it. The
 * routes come first, then the navigation, then a call to the startTracking function that the
 * page's script has put on window. What the caller gets is a handle to the controls returned by
 * that function, through which a test changes the context, tracks events and reads errors.
 */
import type { Page } from "@playwright/test";
import type { buildSettings } from "#base/build_settings.ts";
import type { InferInit } from "#base/proto/proto.ts";
import { html } from "#dev/service/http/reply.ts";
import { webFileIn } from "#dev/service/http/web_files.ts";
import { BASE_URL, type Service } from "#dev/service/service.ts";
import { ProductAnalyticsBootstrap } from "#schemas/bootstrap/analytics_service_bootstrap.ts";
import { RealBaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { REAL_BASE } from "../../../scripts/build/pages/default_bootstraps.ts";
import { TRACKING_PAGE_FOLDER } from "../../../scripts/build/tracking_page.ts";
import type { StartTracking } from "./page.ts";

export const USER_ID = "UMira000001";

export interface TrackingPageOptions {
  analytics?: Partial<InferInit<typeof ProductAnalyticsBootstrap>>;
  base?: Partial<RealBaseBootstrap>;
  flags?: Record<string, boolean>;
  marketingSettings?: typeof buildSettings.marketing;
  /**
   * Added to the address as it is, so it has to bring its own question mark.
   */
  search?: string;
}

export type TrackingPage = Awaited<ReturnType<typeof openTrackingPage>>;

/** Unlike the application's pages, this one may use the database. */
export async function openTrackingPage(page: Page, service: Service, options: TrackingPageOptions = {}) {
  const { analytics, flags = {}, marketingSettings, search = "" } = options;
  service.route("GET /tracking/:file", (_, { file = "" }) => webFileIn(TRACKING_PAGE_FOLDER, file));
  // The inline script sets the flags before index.js runs, so they are there when its modules are
  // evaluated.
  service.route("GET /tracking", () =>
    html(`<body><script>flags = ${JSON.stringify(flags)}</script><script src="/tracking/index.js"></script>`),
  );
  await page.goto(`${BASE_URL}/tracking${search}`);

  // Later spreads win, and they replace whole fields: passing eventProperties in analytics drops
  // the five defaults, and an analyticsService in base would replace the one built here.
  const base = RealBaseBootstrap.serialize({
    ...RealBaseBootstrap.deserialize(REAL_BASE),
    analyticsService: ProductAnalyticsBootstrap.create({
      eventProperties: {
        brandId: "BFernhill01",
        deviceId: "device-1",
        experience: "DESKTOP_APP",
        locale: "en",
        userId: USER_ID,
      },
      ...analytics,
    }),
    ...options.base,
  });
  // A handle keeps the controls in the page, since their functions could not be copied out to the
  // test.
  return page.evaluateHandle(
    ({ json, marketingSettings }) => {
      const start: StartTracking = Reflect.get(window, "startTracking");
      return start(JSON.parse(json), marketingSettings);
    },
    { json: JSON.stringify(base), marketingSettings },
  );
}
