import { glob, readFile } from "node:fs/promises";
import { extname, join } from "node:path";
import { contentType } from "mime-types";
import { content, failure, type Reply } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";

const BUILT_PAGES = join(import.meta.dirname, "../../../dist/renderer");
const PLAIN_NAME = /^\w[\w.-]*$/;

/**
 * Serves the built local pages, whose integration files need HTTP for their integrity digests, and the batches
 * of chunks that those ask for.
 */
export function localPageRoutes(folder = BUILT_PAGES): Routes {
  /** File names are content hashes, so it does not matter in which page's folder one is found. */
  async function readBuilt(page: string, file: string): Promise<Buffer | undefined> {
    if (!PLAIN_NAME.test(file)) return undefined;
    for await (const path of glob(`${page}/${file}`, { cwd: folder })) return readFile(join(folder, path));
    return undefined;
  }

  return {
    "GET /local/:page(\\w+)/:file": async (_, { page = "", file = "" }) => send(file, await readBuilt(page, file)),

    // Each file follows one line that names it, which is how a page maps its stack frames back.
    "GET /chunk-batch/:batch": async (_, { batch = "" }) => {
      const parts: string[] = [];
      for (const file of batch.split("+")) {
        const body = await readBuilt("*", file);
        if (!body) return send(file, undefined);
        parts.push(`/* ${file} */`, body.toString());
      }
      return send(batch, parts.join("\n"));
    },
  };
}

function send(name: string, body: Reply["body"]): Reply {
  if (body === undefined) return failure(404, `No such file: ${name}`);
  return content(contentType(extname(name)) || "application/octet-stream", body);
}
