import type { LaunchOptions } from "#dev/driver/launch_options.ts";

/** The application, once it has been opened. */
export interface Run {
  /** Where a person should look. */
  readonly whereToLook: string;
  /** Settles with the exit code when the run is over without a call of `quit`. */
  readonly ended: Promise<number | null>;
  /** Asks for an orderly end, and gives the exit code. */
  quit(): Promise<number | null>;
  /** Ends whatever is left. */
  dispose(): Promise<void>;
}

export interface RunOptions extends Pick<LaunchOptions, "home" | "files" | "args" | "platform" | "channel"> {
  /** Whether the application's log is printed, where it would bury the launcher's own few lines. */
  readonly verbose: boolean;
}
