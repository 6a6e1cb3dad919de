import { USERS } from "../data/accounts.ts";
import { promptPage } from "../document.ts";
import type { Routes } from "../http/router.ts";

/** The pages that the application opens in the system browser. Each ends in a link back to the application. */
export const browserFlowRoutes = (): Routes => ({
  "GET /sso/start": () =>
    promptPage(
      "Single sign-on",
      "Choose who is signing in to Pelko.",
      Object.fromEntries(
        Object.values(USERS).map(({ id, name }) => [`Continue as ${name}`, `pelko://sso?token=${id}`]),
      ),
    ),
  "GET /oauth/authorize": () =>
    promptPage("Connect your photo library", "Pelko would like to see your photos.", {
      Allow: "pelko://oauth?code=granted",
      Deny: "pelko://oauth?error=access_denied",
    }),
  "GET /apps/configure": () =>
    promptPage("Set up Chart Maker", "Chart Maker would like to link to your Pelko account.", {
      Link: "pelko://external-app-config?success=true&state=linked&scope=charts&linking_token=chart-maker",
      Refuse: "pelko://external-app-config?success=false&errors=refused",
    }),
});
