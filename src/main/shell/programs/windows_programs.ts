import { win32 } from "node:path";

const PATHS_IN_SYSTEM32 = {
  ping: "ping.exe",
  powershell: "WindowsPowerShell\\v1.0\\powershell.exe",
  tracert: "tracert.exe",
};

export type WindowsProgram = keyof typeof PATHS_IN_SYSTEM32;

/**
 * The whole path of a program that comes with Windows. A bare name is first looked for in the working folder,
 * which after "Open with" is the document's, where anybody may have put a program of that name.
 */
export function windowsProgramPath(program: WindowsProgram): string {
  return win32.join(process.env.SystemRoot || "C:\\Windows", "System32", PATHS_IN_SYSTEM32[program]);
}

/** For a library that has the command interpreter start a program by its bare name. */
export function keepWorkingFolderOutOfProgramSearch(): void {
  process.env.NoDefaultCurrentDirectoryInExePath = "1";
}
