/*
 * Defines the labels, tooltips and dialog texts of the application's menus, grouped by the menu
 * that shows them. Each entry pairs a short id with its English text. Where two entries in this
 * module share an id, as those for "About Pelko" and "Quit Pelko" do, their texts are the same
 * too, and should be changed together. Texts with `select` take a truth value and those with
 * `plural` take a count: true gives "Close Tabs", and 3 gives "Move Tabs to New Window". A count
 * passed to a `select` would fall to `other` and read "Close Tab", without an error.
 */
import { defineMessages } from "#services/i18n/define_messages.ts";

/** The menu titles, and items of the file, tab, view and help menus. */
export const AppMenuMessages = defineMessages({
  fileMenuTitle: ["mUCgzA", "File"],
  editMenuTitle: ["G0F6qA", "Edit"],
  helpMenuTitle: ["9g21Yg", "Help"],
  viewMenuTitle: ["m/vnvA", "View"],
  tabMenuTitle: ["Qxz59g", "Tab"],
  developMenuTitle: ["FJzA/g", "Develop"],
  windowMenuTitle: ["TSdHXA", "Window"],
  pelkoHelpMenuItemLabel: ["2P2BkQ", "Pelko Help"],
  /** Takes whether more than one tab will close. */
  closeTabMenuItemLabel: ["MCu6Dg", "Close {0, select, true {Tabs} other {Tab}}"],
  selectNextTabMenuItemLabel: ["VC2AiA", "Select Next Tab"],
  selectPreviousTabMenuItemLabel: ["fyEB4g", "Select Previous Tab"],
  homeMenuItemLabel: ["+H1ZGQ", "Home"],
  downloadsMenuItemLabel: ["kOBt4w", "Downloads"],
});

/** The menu named after the application, with its question about relaunching in another region. */
export const AppNameMenuMessages = defineMessages({
  accountRegionMenuItemTooltip: [
    "K2cDgA",
    "This is the region you were in when you created your account, and is where your data’s stored",
  ],
  accountRegionPreferenceLabel: ["8nxU6g", "Account region"],
  chinaRegionMenuItemLabel: ["W5oR5w", "China"],
  globalRegionMenuItemLabel: ["HJf33g", "Global"],
  hideOthersMenuItemLabel: ["La1+rw", "Hide Others"],
  preferencesMenuItemLabel: ["+x8tDw", "Preferences"],
  relaunchConfirmationDialogCancelButtonLabel: ["TMFkeQ", "Cancel"],
  relaunchConfirmationDialogContinueButtonLabel: ["60zgcw", "Continue"],
  relaunchConfirmationDialogDetailMessage: [
    "yFtpMQ",
    "To finish setting your region, we need to restart the app. Press continue to close the app, and then relaunch it when you’re ready.",
  ],
  relaunchConfirmationDialogMessage: ["NbFztw", "Relaunch Pelko to apply changes"],
  servicesMenuItemLabel: ["4BvTew", "Services"],
  unhideMenuItemLabel: ["Hga4gA", "Show All"],
});

/**
 * No text here takes an argument. Each toggle spells out in full which part of the application its
 * tools belong to, because the seven labels differ in nothing else. The four for recording are
 * separate entries and not one text with a placeholder, so a translator sees whole phrases and can
 * fit the grammar around each name.
 */
export const DevelopMenuMessages = defineMessages({
  openKivoServicesPageLabel: ["CLVO0g", "↯ Open Kivo Services Page ↯"],
  toggleContentDeveloperToolsLabel: ["1myU+Q", "Toggle Content Developer Tools"],
  toggleFocusedPageDeveloperToolsLabel: ["HdpLGg", "Toggle Focused Page Developer Tools"],
  toggleTitleBarDeveloperToolsLabel: ["3RLETg", "Toggle Title Bar Developer Tools"],
  toggleRecordingMissionControlDeveloperToolsLabel: [
    "ZABYVg",
    "Toggle Recording Mission Control Developer Tools",
  ],
  toggleRecordingOverlayDeveloperToolsLabel: ["yDx4KA", "Toggle Recording Overlay Developer Tools"],
  toggleRecordingPermissionsPromptDeveloperToolsLabel: [
    "hzLgSg",
    "Toggle Recording Permissions Prompt Developer Tools",
  ],
  toggleRecordingTalkingHeadDeveloperToolsLabel: ["oiiQJQ", "Toggle Recording Talking Head Developer Tools"],
});

/**
 * "Check spelling" and "Spell check" are two entries with ids of their own, so a translation may
 * word them quite differently. Do not use one in place of the other because they look alike in
 * English. The remaining labels name the usual editing commands and take no argument.
 */
export const EditMenuMessages = defineMessages({
  checkSpellingMenuItemLabel: ["1QpFEQ", "Check spelling"],
  copyMenuItemLabel: ["0HnWoA", "Copy"],
  cutMenuItemLabel: ["K7KV2g", "Cut"],
  deleteMenuItemLabel: ["kTbJWA", "Delete"],
  pasteAndMatchStyleMenuItemLabel: ["yD1oIQ", "Paste and Match Style"],
  pasteMenuItemLabel: ["XK71Bw", "Paste"],
  redoMenuItemLabel: ["0iEV8g", "Redo"],
  selectAllMenuItemLabel: ["lvAstA", "Select All"],
  spellCheckMenuItemLabel: ["FwMMtA", "Spell check"],
  undoMenuItemLabel: ["XSqaMg", "Undo"],
});

/** The closing and quitting items of the file menu. */
export const WindowCloseMenuMessages = defineMessages({
  closeWindow: ["NGMocw", "Close Window"],
  closeAllWindows: ["Lb9FPA", "Close All Windows"],
  quitMenuItemLabel: ["jL6i0g", "Quit Pelko"],
});

/** The help menu and the dialogs that its troubleshooting items open. */
export const HelpMenuMessages = defineMessages({
  aboutMenuItemLabel: ["ABdZjQ", "About Pelko"],
  copyInstallationIdMenuItemLabel: ["WpebCg", "Copy Installation ID"],
  networkDiagnosticsMenuItemLabel: ["492gCw", "Run network diagnostics..."],
  resetAppDataConfirmationDialogAppExitDescription: [
    "B5lgIQ",
    "This action will sign you out of your account, reset the app to its original state, and close it. Rest assured that your designs will not be lost! Please relaunch the app when you’re ready.",
  ],
  resetAppDataConfirmationDialogCancelButtonLabel: ["ML9LIg", "Cancel"],
  resetAppDataConfirmationDialogConfirmButtonLabel: ["byXU2g", "Yes"],
  resetAppDataConfirmationDialogDescription: [
    "S4hRng",
    "This action will sign you out of your account, reset the app to its original state, and restart it. Rest assured that your designs will not be lost!",
  ],
  resetAppDataConfirmationDialogQuestion: ["Cklp8A", "Are you sure?"],
  resetAppDataConfirmationDialogTitle: ["jSgW7w", "Reset App Data"],
  resetAppDataMenuItemLabel: ["odLC6Q", "Reset App Data..."],
  saveDebugInfoDialogDetail: [
    "yhsXCw",
    "This will generate debugging data on your device for Pelko support and troubleshooting purposes. This may contain private information, so only provide this to Pelko support if requested.",
  ],
  saveDebugInfoDialogMessage: ["RBI+VA", "Save Debug Info..."],
  saveDebugInfoMenuItemLabel: ["TGs2kA", "Save Debug Info..."],
  troubleshootingMenuItemLabel: ["5nqbgg", "Troubleshooting"],
  toggleHardwareAccelerationMenuItemLabel: ["4ckaLQ", "Toggle Hardware Acceleration"],
});

/**
 * "Make Larger", "Make Smaller" and "Reset to Default" do not say what they change, so they make
 * sense only close to "Interface Scale". The "(Beta)" of the three network modes is part of the
 * text and not added by code, so dropping it means changing the message and its translations.
 */
export const ViewMenuMessages = defineMessages({
  interfaceScaleLabel: ["2SLPjw", "Interface Scale"],
  makeLargerItemLabel: ["+5/GrA", "Make Larger"],
  makeSmallerItemLabel: ["g5m7gQ", "Make Smaller"],
  offlineModeMenuItemLabel: ["/QJZXg", "Offline Mode (Beta)"],
  fourGModeMenuItemLabel: ["FzsHUg", "4G Network Mode (Beta)"],
  noThrottlingMenuItemLabel: ["YyToWQ", "No Throttling (Beta)"],
  resetToDefaultItemLabel: ["3OUMUg", "Reset to Default"],
  toggleFullScreenMenuItemLabel: ["jlLnqw", "Toggle Full Screen"],
});

/**
 * Holds a single label. The title of the window menu is in `AppMenuMessages`, and the labels for
 * closing windows are in `WindowCloseMenuMessages`, so look there before adding an entry here.
 */
export const WindowMenuMessages = defineMessages({
  minimizeMenuItemLabel: ["Fp6rQA", "Minimize"],
});

/** Items that several menus share. */
export const MenuItemMessages = defineMessages({
  aboutMenuItemLabel: ["ABdZjQ", "About Pelko"],
  closeOtherTabsMenuItemLabel: ["2BZtdw", "Close Other Tabs"],
  closeTabsToTheLeftMenuItemLabel: ["jPGbmQ", "Close Tabs to the Left"],
  closeTabsToTheRightMenuItemLabel: ["/yhMPQ", "Close Tabs to the Right"],
  hideMenuItemLabel: ["Jzk51A", "Hide Pelko"],
  moveToNewWindowMenuItemLabel: ["T6A8bg", "Move {0, plural, one {Tab} other {Tabs}} to New Window"],
  moveToMainWindowMenuItemLabel: ["R9NZdQ", "Move {0, plural, one {Tab} other {Tabs}} to Main Window"],
  newScreenRecordingMenuItemLabel: ["VYwXbw", "New Screen Recording..."],
  newTabMenuItemLabel: ["060XUA", "New Tab..."],
  quitMenuItemLabel: ["jL6i0g", "Quit Pelko"],
  reopenLastClosedTabsMenuItemLabel: ["loNFRg", "Reopen Last Closed {0, plural, one {Tab} other {Tabs}}"],
  /** Takes whether more than one tab will reload. */
  reloadTabMenuItemLabel: ["h7X14g", "Reload {0, select, true {Tabs} other {Tab}}"],
});

/** The context menu of pages. */
export const SpellCheckMenuMessages = defineMessages({
  emojiPanelMenuItemLabel: ["c+cIMA", "Emoji"],
  addToPersonalDictionaryMenuItemLabel: ["HJxEWA", "Add to personal dictionary"],
});

/**
 * The tooltip is only the product's name, yet it has an id like the other entries, so code reads
 * it in the same way as a translated text.
 */
export const TrayMessages = defineMessages({
  tooltip: ["B3tcBQ", "Pelko"],
});
