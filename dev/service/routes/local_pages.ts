import { globSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { content, failure } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import { webFile } from "../http/web_files.ts";

const BUILT_PAGES = join(import.meta.dirname, "../../../dist/renderer");

/**
 * Serves the built local pages, whose integration files need HTTP for their integrity digests, and the batches
 * of chunks that those ask for.
 */
export function localPageRoutes(folder = BUILT_PAGES): Routes {
  function find(page: string, file: string): string[] {
    const matches = /^\w[\w.-]*$/.test(file) ? globSync(`${page}/${file}`, { cwd: folder }) : [];
    return matches.map((match) => join(folder, match));
  }

  return {
    "GET /local/:page(\\w+)/:file": (_, { page = "", file = "" }) => {
      const [path] = find(page, file);
      return path ? webFile(path) : failure(404);
    },

    "GET /chunk-batch/:batch": (_, { batch = "" }) => {
      const parts: string[] = [];
      for (const file of batch.split("+")) {
        // Names are content hashes, so any page's copy of the file will do.
        const [path] = find("*", file);
        if (!path) return failure(404);
        // One line precedes each file. A page counts on that when it maps its stack frames back.
        parts.push(`/* ${file} */`, readFileSync(path, "utf8"));
      }
      return content(
        batch.endsWith(".css") ? "text/css" : "text/javascript; charset=utf-8",
        parts.join("\n"),
      );
    },
  };
}
