import { readFile } from "node:fs/promises";
import { extname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { transform } from "@swc/core";
import { content, type Reply } from "./reply.ts";

const TYPES: Record<string, string> = {
  ".ts": "text/javascript; charset=utf-8",
  ".js": "text/javascript; charset=utf-8",
  ".css": "text/css; charset=utf-8",
  ".html": "text/html; charset=utf-8",
  ".svg": "image/svg+xml",
  ".woff2": "font/woff2",
};

export const packageFile = (specifier: string) => fileURLToPath(import.meta.resolve(specifier));
export const FONT_FILE = packageFile("@fontsource-variable/inter/files/inter-latin-wght-normal.woff2");

export async function readIcon(name: string): Promise<string> {
  const source = await readFile(packageFile(`lucide-static/icons/${name}.svg`), "utf8");
  return source.slice(source.indexOf("<svg"));
}

/** A file as a browser needs it: TypeScript comes as a JavaScript module. */
export async function webFile(path: string): Promise<Reply> {
  const bytes = await readFile(path);
  const extension = extname(path);
  const body = extension === ".ts" ? await stripTypes(bytes.toString()) : bytes;
  return content(TYPES[extension] ?? "application/octet-stream", body);
}

/** The file at a relative address inside a folder. Nothing for a missing file, or a path that could leave the folder. */
export async function webFileIn(folder: string, path: string): Promise<Reply | undefined> {
  if (!/^(\w+\/)*\w+\.\w+$/.test(path)) return undefined;
  try {
    return await webFile(join(folder, path));
  } catch (error) {
    if (error instanceof Error && "code" in error && error.code === "ENOENT") return undefined;
    throw error;
  }
}

async function stripTypes(source: string): Promise<string> {
  const { code } = await transform(source, {
    swcrc: false,
    jsc: { parser: { syntax: "typescript" }, target: "esnext" },
  });
  return code;
}
