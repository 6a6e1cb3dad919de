// The host's processes, as each system tells of them.
import { execFileSync } from "node:child_process";

export const IS_WINDOWS_HOST = process.platform === "win32";

/** How a process ends that is killed. Windows has no signals, and gives it an exit code. */
export const KILLED = IS_WINDOWS_HOST ? { code: 1, signal: null } : { code: null, signal: "SIGKILL" };

/** Both print a line for each process: its id, its parent's, its state and its command line. */
const [LISTER, ...LISTER_ARGS] = IS_WINDOWS_HOST
  ? ([
      "powershell",
      "-NoProfile",
      "-Command",
      "Get-CimInstance Win32_Process | % { $_.ProcessId, $_.ParentProcessId, 'R', $_.CommandLine -join ' ' }",
    ] as const)
  : (["ps", "-A", "-ww", "-o", "pid=,ppid=,stat=,args="] as const);

export function livingProcesses() {
  const table = execFileSync(LISTER, LISTER_ARGS, { encoding: "utf8", maxBuffer: Infinity });
  return [...table.matchAll(/^ *(\d+) +(\d+) +(\S+) +(.*)/gm)]
    .filter(([, , , state]) => !state?.startsWith("Z"))
    .map(([, pid, parent, , commandLine = ""]) => ({
      pid: Number(pid),
      parent: Number(parent),
      commandLine,
    }));
}
