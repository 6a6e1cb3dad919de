import { defineMessages } from "#services/i18n/define_messages.ts";

export const MenuBarMessages = defineMessages({
  appMenu: "App menu",
  closeTab: "Close Tab",
  edit: "Edit",
  file: "File",
  help: "Pelko Help",
  home: "Home",
  reload: "Reload",
  selectNextTab: "Select Next Tab",
  selectPreviousTab: "Select Previous Tab",
  view: "View",
  window: "Window",
});
