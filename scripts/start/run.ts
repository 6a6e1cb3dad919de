import type { LaunchOptions } from "#dev/driver/launch_options.ts";

/** The application, once it has been opened. */
export interface Run {
  /** Where a person should look. */
  readonly whereToLook: string;
  /** Settles with the exit code when the application has ended by itself or by `quit`. */
  readonly ended: Promise<number | null>;
  quit(): Promise<unknown>;
  /** Ends whatever is left. */
  dispose(): Promise<void>;
}

export type RunOptions = Pick<LaunchOptions, "home" | "files" | "args" | "platform" | "channel">;
