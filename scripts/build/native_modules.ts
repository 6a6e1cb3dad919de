import { execFileSync } from "node:child_process";
import { copyFileSync, mkdirSync, rmSync } from "node:fs";
import { join } from "node:path";
import { DIST, ROOT } from "./common.ts";

const FLAGS = "-O2 -bundle -undefined dynamic_lookup -arch arm64 -arch x86_64 -mmacosx-version-min=12.0";

function runClang(args: readonly string[]): void {
  execFileSync("clang", args, { stdio: "inherit" });
}

/** Compiles the memory-pressure module for both architectures into one file. Only macOS has it, or can build it. */
export function buildNativeModules(folder = join(DIST, "native_modules"), compile = runClang): void {
  const fileFor = (arch: string) => join(folder, `memory_pressure_${arch}.node`);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  try {
    compile([
      ...FLAGS.split(" "),
      `-I${join(ROOT, "node_modules/node-api-headers/include")}`,
      join(ROOT, "native/memory_pressure/memory_pressure.c"),
      `-o${fileFor("arm64")}`,
    ]);
  } catch (cause) {
    const advice = "`xcode-select --install` installs the compiler.";
    throw new Error(`The memory-pressure module could not be compiled. ${advice}`, { cause });
  }
  // Electron asks for it by its own architecture, which need not be that of the Node that builds.
  copyFileSync(fileFor("arm64"), fileFor("x64"));
}
