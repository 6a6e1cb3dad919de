import { defineMessages } from "#services/i18n/define_messages.ts";

/** Those with an id share their translations with the native menu. */
export const MenuBarMessages = defineMessages({
  appMenu: "App menu",
  closeTab: "Close Tab",
  edit: ["G0F6qA", "Edit"],
  file: "File",
  help: ["2P2BkQ", "Pelko Help"],
  home: ["+H1ZGQ", "Home"],
  reload: "Reload",
  selectNextTab: "Select Next Tab",
  selectPreviousTab: "Select Previous Tab",
  view: ["m/vnvA", "View"],
  window: ["TSdHXA", "Window"],
});
