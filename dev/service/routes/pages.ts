/*
 * Maps page addresses to documents. The home and settings routes go through whenSignedIn, whose
 * callback receives the visitor, while the others answer without it. The map of designs is shared
 * with the service's state and read on each request, so an added or removed design shows on the
 * next load.
 */
import { blankDesign } from "../data/designs.ts";
import { page, promptPage, SHOWCASE, whenSignedIn } from "../document.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

/** Parts of the service that links can lead to. Here they all look like the home page. */
const HOME_SECTIONS =
  "login|account|brand|cart|checkout|discover|folder|help|photos|projects|search|teams|templates";

export const pageRoutes = ({ designs }: ServiceState): Routes => ({
  // The empty alternative matches "/" itself, and the optional tail lets "/folder/abc" match as
  // well as "/folder".
  [`GET /(|(?:${HOME_SECTIONS})(?:/.*)?)`]: (request) =>
    whenSignedIn(request, (visitor) => {
      const own = [...designs.values()].filter(({ teamId }) => teamId === visitor.team.id);
      return page(request, "Home", { page: "home", visitor, designs: own });
    }),
  "GET /settings{/:section}*": (request, { section }) =>
    whenSignedIn(request, (visitor) => {
      // Keeps the sample defined when SHOWCASE is empty.
      const sample = SHOWCASE[0] ?? blankDesign("DSample0001");
      return section === "desktop"
        ? page(request, "Desktop features", { page: "features", visitor, sample })
        : page(request, "Settings", { page: "settings", visitor, sample });
    }),
  "GET /present": () =>
    promptPage("Presenter notes", "This window was opened with a pass from the application."),
  "GET /_apple-retail": (request) => page(request, "Welcome", { page: "demo", showcase: SHOWCASE }),
  "GET /_desktop-background-service": (request) => page(request, "Background", { page: "background" }),
  "GET /local-renderer": (request) => page(request, "Renderer", { page: "renderer" }),
});
