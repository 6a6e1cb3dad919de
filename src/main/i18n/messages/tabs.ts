import { defineMessages } from "#services/i18n/define_messages.ts";

/** The context menu of a tab. */
export const TabGroupMenuMessages = defineMessages({
  addTabToGroupMenuItemLabel: ["WtBSvA", "Add Tab to Group"],
  /** Takes whether more than one tab will close. */
  closeTabMenuItemLabel: ["MCu6Dg", "Close {0, select, true {Tabs} other {Tab}}"],
  closeAllTabsMenuItemLabel: ["IE7Xhg", "Close All Tabs"],
  makeACopyMenuItemLabel: ["DJY26A", "Make a Copy"],
  newGroupMenuItemLabel: ["AZ12Zg", "New Group"],
  removeTabFromGroupMenuItemLabel: ["UYvkFA", "Remove Tab from Group"],
});

/** Asked before a tab with unsaved changes closes. */
export const LeaveTabDialogMessages = defineMessages({
  mainDialogMessage: ["DCS2+A", "Leave tab?"],
  detailDialogMessage: ["UoVZ/w", "Changes that you made may not be saved."],
  continueButtonLabel: ["u6UugA", "Continue"],
  cancelButtonLabel: ["DJExPg", "Cancel"],
});

export const TabTitleMessages = defineMessages({
  defaultTitle: ["Ug5swg", "New"],
});
