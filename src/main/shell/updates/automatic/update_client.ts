export interface DownloadProgress {
  speedBytesPerSecond: number;
  totalBytes: number;
  transferredBytes: number;
}

export interface FeedEntry {
  version: string;
  /** Answers the path of the file, once it is complete and its checksum is right. It replaces any earlier file. */
  download(onProgress: (progress: DownloadProgress) => void): Promise<string>;
  /** Makes the download fail. */
  cancel(): void;
}

/** What the automatic updater needs of the library that reads the feed and runs installers. */
export interface UpdateClient {
  /** The newest version in the feed, if the library would offer it to this installation. */
  check(): Promise<FeedEntry | undefined>;
  /** Whether a quit installs the file that was downloaded last. */
  installOnQuit: boolean;
  /** Quits, installs that file without the installer's windows, and starts the application again. */
  quitAndInstall(): void;
}
