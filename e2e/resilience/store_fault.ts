import { join } from "node:path";

export type StoreFault =
  | { kind: "full-disk" }
  /** No file or folder can be made in the user's data. */
  | { kind: "read-only" }
  /** So many reads of that store fail. */
  | { kind: "busy"; store: string; failingReads: number }
  | {
      kind: "kill";
      /** The name of its file, without the extension. */
      store: string;
      /** How many writes of that store go well first. */
      writesToSpare: number;
      /** The share of the bytes after which the process is killed. Above 1, it lives until the file is in place. */
      progress: number;
      /** Gets the file's text `before` the write, and what it would be `after` it. */
      reportPath: string;
    };

/** The environment in which the application meets the fault. */
export function environmentWith(fault: StoreFault): Record<string, string> {
  return {
    NODE_OPTIONS: `--require ${JSON.stringify(join(import.meta.dirname, "store_fault_injector.cjs"))}`,
    STORE_FAULT: JSON.stringify(fault),
  };
}
