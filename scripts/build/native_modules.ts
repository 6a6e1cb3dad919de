import { execFileSync } from "node:child_process";
import { mkdirSync } from "node:fs";
import { join } from "node:path";
import { DIST, ROOT } from "./common.ts";

/** Compiles the memory-pressure module for both architectures into one file. Only macOS has it, or can build it. */
export function buildNativeModules(): void {
  if (process.platform !== "darwin") return;
  const folder = join(DIST, "native_modules");
  mkdirSync(folder, { recursive: true });
  execFileSync(
    "clang",
    [
      ..."-O2 -bundle -undefined dynamic_lookup -arch arm64 -arch x86_64 -mmacosx-version-min=12.0".split(
        " ",
      ),
      `-I${join(ROOT, "node_modules/node-api-headers/include")}`,
      join(ROOT, "native/memory_pressure/memory_pressure.c"),
      `-o${join(folder, `memory_pressure_${process.arch}.node`)}`,
    ],
    { stdio: "inherit" },
  );
}
