import { openWindow } from "../actions.ts";
import { logIn } from "../api.ts";
import type { Controls } from "./control.ts";

const NEW_TAB = "B";
const EXTERNAL = "A";
const FAILED = "B";

export const navigationControls: Controls = ({ host, visitor: { user, team }, sample }) => {
  const otherTeam = user.teams.find(({ id }) => id !== team.id) ?? team;
  const external = "ExternalNavigationService.navigateToExternalUriV2";

  async function openSettingsInOtherTeam() {
    await logIn({ brand: otherTeam.id });
    await host.call("SessionService.completeSwitchTeamAndNavigateToSettings", {
      A: otherTeam.id,
      B: "/settings",
    });
    return `You are working for ${otherTeam.name}.`;
  }

  async function openPopUp() {
    await openWindow(host, "/present");
    return "The pop-up is open.";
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
          says: ({ A: wasBlocked }) => (wasBlocked ? "It can’t open here." : "It is open in its own tab."),
        },
        {
          label: "Is it open?",
          method: "TabManagementService.hasOpenDesignTab",
          request: { A: sample.id },
          says: ({ A: isOpen }) => (isOpen ? "Yes, it has a tab." : "No, it has no tab."),
        },
        {
          label: "Home in a new tab",
          method: "BaseNavigationService.navigateToHome",
          request: { A: "/", B: NEW_TAB },
          says: "Home is open in a new tab.",
        },
        {
          label: "Move this page to a tab",
          method: "ContentNotificationService.notifyGlobalNavigationStateChanged",
          says: "This page has a tab of its own.",
        },
        {
          label: "Open a pop-up",
          method: "WindowManagementService.requestOpenWindow",
          run: openPopUp,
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
          says: "It is open in the system browser.",
        },
        {
          label: "A short link",
          method: external,
          request: { A: `${location.origin.replace("www.", "link.")}/launch`, B: EXTERNAL },
          says: (answer) =>
            answer["A?"] === FAILED ? "It leads nowhere." : "The design that it leads to is open.",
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
