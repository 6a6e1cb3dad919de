import os from "node:os";

/** The machine that the application runs on. Nothing else asks `process` or `os` for these. */
export interface Platform {
  /** "darwin" for macOS, "win32" for Windows. */
  readonly name: NodeJS.Platform;
  /** The release of the operating system. On macOS it is the kernel's, such as "21.4.0". */
  readonly release: string;
  readonly arch: string;
  readonly totalMemoryBytes: number;
}

export const platform: Platform = {
  name: process.platform,
  release: os.release(),
  arch: process.arch,
  totalMemoryBytes: os.totalmem(),
};
