import { defineMessages } from "#services/i18n/define_messages.ts";

/** The file types of save dialogs. */
export const FileFilterMessages = defineMessages({
  /** Takes the kind and its pattern, as "PNG" and "*.png". */
  fileFilterLabel: ["U3zm4w", "{0} Files ({1})"],
});

/** What tells the user that a file could not be saved where they chose. */
export const FailedSaveMessages = defineMessages({
  /** Takes the file's name. */
  failedSaveMessage: "Pelko couldn’t save “{0}”",
  failedSaveDetail:
    "The disk may be full or read-only, or the connection may have dropped. Try again, or choose another place.",
  okButtonLabel: "OK",
});

/** The prompts that grant a page access to a file or folder. */
export const FileSystemAccessMessages = defineMessages({
  viewFolderMessage: ["9v6D0Q", "Let Pelko view files in “{0}”?"],
  editFolderMessage: ["9sQ3Nw", "Let Pelko edit files in “{0}”?"],
  viewFileMessage: ["brt/pw", "Let Pelko view “{0}”?"],
  editFileMessage: ["hxAT8g", "Let Pelko save changes to “{0}”?"],
  /** Takes the full path. */
  accessDetail: ["VrYXNg", "{0}\nPelko keeps this access until you quit the app."],
  allowButtonLabel: ["EbuCfQ", "Allow"],
  cancelButtonLabel: ["082CQg", "Cancel"],
  restrictedFolderMessage: ["F3w0dQ", "Pelko can’t open “{0}”"],
  restrictedFolderDetail: [
    "2mMevg",
    "It holds system files or other apps’ files. Choose a folder inside it, or another folder.",
  ],
  chooseAnotherFolderButtonLabel: ["kNlDDQ", "Choose another folder"],
});

export const UntitledDesignMessages = defineMessages({
  untitledDesign: ["C8zU6Q", "Untitled design"],
});
