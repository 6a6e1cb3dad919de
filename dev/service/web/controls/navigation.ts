import { openWindow } from "../actions.ts";
import { logIn } from "../api.ts";
import type { Controls } from "./control.ts";

const NEW_TAB = "B";
const EXTERNAL = "A";

export const navigationControls: Controls = ({ host, visitor: { user, team }, sample }) => {
  const otherTeam = user.teams.find(({ id }) => id !== team.id) ?? team;
  const external = "ExternalNavigationService.navigateToExternalUriV2";

  async function openSettingsInOtherTeam() {
    await logIn({ brand: otherTeam.id });
    return host.call("SessionService.completeSwitchTeamAndNavigateToSettings", {
      A: otherTeam.id,
      B: "/settings",
    });
  }

  return [
    {
      title: "Tabs and windows",
      detail: "Go somewhere inside the application.",
      icon: "app-window",
      controls: [
        {
          label: "Open a design",
          method: "BaseNavigationService.navigateToEditor",
          request: { A: `/design/${sample.id}/edit`, B: sample.id },
        },
        {
          label: "Is it open?",
          method: "TabManagementService.hasOpenDesignTab",
          run: async () =>
            (await host.call("TabManagementService.hasOpenDesignTab", { A: sample.id })).A ? "Yes" : "No",
        },
        {
          label: "Home in a new tab",
          method: "BaseNavigationService.navigateToHome",
          request: { A: "/", B: NEW_TAB },
        },
        {
          label: "Move this page to a tab",
          method: "ContentNotificationService.notifyGlobalNavigationStateChanged",
        },
        {
          label: "Open a pop-up",
          method: "WindowManagementService.requestOpenWindow",
          run: () => openWindow(host, "/present"),
        },
      ],
    },
    {
      title: "Links",
      detail: "The application decides where each one opens.",
      icon: "navigation",
      controls: [
        {
          label: "Another site",
          method: external,
          request: { A: "https://elsewhere.example/", B: EXTERNAL },
        },
        {
          label: "A short link",
          method: external,
          request: { A: `${location.origin.replace("www.", "link.")}/launch`, B: EXTERNAL },
        },
        {
          label: `Settings of ${otherTeam.name}`,
          method: "SessionService.completeSwitchTeamAndNavigateToSettings",
          run: openSettingsInOtherTeam,
        },
      ],
    },
  ];
};
