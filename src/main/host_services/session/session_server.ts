/*
 * Serves requests from pages to sign out, switch team or user, and refresh, by handing them to the
 * tab manager. `signOut` and `switchTeam` start a change by way of a logout or login address. The
 * `completeSwitch` calls let the tabs follow once the browser session has changed, and may then
 * navigate or reopen the asking tab. Navigation waits for the switch to resolve, so a failed
 * switch leads nowhere.
 */
import { UrlBuilder } from "#base/url/url_builder.ts";
import type { TabHostManager } from "#main/tabs/manager/tab_host_manager.ts";
import type { TabView } from "#main/tabs/tab_view/tab_view.ts";
import {
  type SessionService,
  SwitchTeamRedirect,
  type SwitchTeamRequest,
} from "#schemas/host_services/auth/session.ts";
import type { Server } from "#schemas/host_services/declaration.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { GlobalBaseNavigationServiceServer } from "../navigation/base_navigation_servers.ts";
import { getNavigationUrl } from "../navigation/navigation_url.ts";

/**
 * Comes out as `/?_showInviteeOnboarding=1`, and is encoded once more when it becomes the
 * `redirect` parameter of the switch address.
 */
const ONBOARDING_PATH = UrlBuilder.forPath("/", { _showInviteeOnboarding: 1 }).toURI();

export interface SessionServerDeps {
  crossTabHostTabManager: Pick<
    TabHostManager,
    | "completeSignOut"
    | "completeSwitchBrand"
    | "completeSwitchUser"
    | "reloadTabViews"
    | "signOut"
    | "switchBrand"
  >;
  errorService: Pick<ErrorService, "errorException">;
  flagsController: { refreshFlags(): Promise<unknown> };
  /** The asking tab may not survive a switch, so where it wanted to go opens in the main window. */
  globalBaseNavigationServer: GlobalBaseNavigationServiceServer;
  remoteRoutes: { baseUrl: string };
  tabView: Pick<TabView, "getUrl" | "id" | "isClosed" | "isHome" | "reload">;
}

/** Keeps the windows in step with who is signed in, and in which team. There is no way to an invoice to offer. */
export function createSessionServer({
  crossTabHostTabManager: manager,
  errorService,
  flagsController,
  globalBaseNavigationServer: navigation,
  remoteRoutes,
  tabView,
}: SessionServerDeps): Server<typeof SessionService> {
  // Throws for a path that leads to another origin. It runs while the manager's arguments are
  // built, so the manager is not called then.
  const toUrl = (path: string) => getNavigationUrl({ baseUrl: remoteRoutes.baseUrl, path });
  const completeSwitchTeam = ({ teamId }: { teamId: string }) =>
    manager.completeSwitchBrand({ brandId: teamId });
  // The id goes along so that the manager can refuse when a different user is signed in.
  const completeSwitchUser = ({ userId }: { userId: string }) => manager.completeSwitchUser({ userId });

  // Builds a handler in two steps, first the switch and then the destination. The request carries
  // the fields of both, such as `{ teamId, path }` for the editor, so the same object is passed to
  // each.
  const after =
    <Account>(completeSwitch: (account: Account) => Promise<void>) =>
    <Destination>(navigate: (destination: Destination) => unknown) =>
    async (request: Account & Destination) => {
      await completeSwitch(request);
      navigate(request);
    };
  const inTeam = after(completeSwitchTeam);
  const asUser = after(completeSwitchUser);

  /** A switch closes every editor tab, so the asking one is opened anew, unless nothing was switched. */
  async function reopenAfter(completeSwitch: () => Promise<void>): Promise<void> {
    // Read before the switch, which may close the tab. Home needs no reopening, so it gives no
    // path.
    const path = tabView.isHome ? "" : tabView.getUrl();
    await completeSwitch();
    if (!path) return;
    // A closed tab tells that the switch really happened. If the team was already the active one,
    // the tab is still there and is reloaded in place.
    if (tabView.isClosed) navigation.navigateToEditor({ path });
    else void tabView.reload();
  }

  // `after` calls its destination as a bare function, so `this` has to be fixed beforehand.
  const toDesignViewer = navigation.navigateToDesignViewer.bind(navigation);
  const toEditor = navigation.navigateToEditor.bind(navigation);

  return {
    signOut: ({ allSessions }) =>
      manager.signOut(toUrl(UrlBuilder.forPath("/logout", { allSessions }).toURI())),
    completeSignOut: ({ loginPath = "" }) => manager.completeSignOut(toUrl(loginPath)),

    async switchTeam(request) {
      const { brandId } = request;
      const path = UrlBuilder.forPath("/login/switch", {
        brand: brandId,
        redirect: getRedirectPath(request),
      }).toURI();
      // RESULT is answered once the manager is done. A failure rejects the call instead.
      await manager.switchBrand({ brandId, switchBrandUrl: toUrl(path) });
      return { type: "RESULT" };
    },

    completeRefresh() {
      manager.reloadTabViews({ exclude: [tabView.id] });
      // Nobody waits for the flags, so a failure goes to the error service and not to the page.
      flagsController.refreshFlags().catch((error) => errorService.errorException(error));
    },

    completeSwitchTeam,
    completeSwitchTeamAndNavigateToCart: inTeam(navigation.navigateToCart),
    completeSwitchTeamAndNavigateToCheckout: inTeam(navigation.navigateToCheckout),
    completeSwitchTeamAndNavigateToDesignViewer: inTeam(toDesignViewer),
    completeSwitchTeamAndNavigateToEditor: inTeam(toEditor),
    completeSwitchTeamAndNavigateToHelp: inTeam(navigation.navigateToLoggedInHelp),
    completeSwitchTeamAndNavigateToHome: inTeam(navigation.navigateToHome),
    completeSwitchTeamAndNavigateToSettings: inTeam(navigation.navigateToSettings),
    completeSwitchTeamAndReload: (request) => reopenAfter(() => completeSwitchTeam(request)),

    completeSwitchUserAndNavigateToDesignViewer: asUser(toDesignViewer),
    completeSwitchUserAndNavigateToEditor: asUser(toEditor),
    completeSwitchUserAndNavigateToHome: asUser(navigation.navigateToHome),
    completeSwitchUserAndNavigateToSettings: asUser(navigation.navigateToSettings),
    completeSwitchUserAndReload: (request) => reopenAfter(() => completeSwitchUser(request)),
  };
}

/** A request for access to a design has no page of its own to land on. */
function getRedirectPath({ redirect, redirect2 }: SwitchTeamRequest): string | undefined {
  // Either field can ask for onboarding, even if the other asks for something else. Otherwise the
  // result is undefined and the address gets no `redirect`.
  const wantsOnboarding =
    redirect2?.type === "HOME_INVITE_ONBOARDING" || redirect === SwitchTeamRedirect.HOME_INVITEE_ONBOARDING;
  return wantsOnboarding ? ONBOARDING_PATH : undefined;
}
