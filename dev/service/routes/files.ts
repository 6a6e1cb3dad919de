/*
 * Makes up each download from its name: the body is one line of text containing it, sent as an
 * attachment whose type follows the extension.
 */
import mime from "mime-types";
import { content } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";

export const fileContents = (name: string) => `This is ${name}, from Pelko.\n`;

/** Downloads of any name, on any host. */
export const fileRoutes = (): Routes => ({
  "GET /files/:name": (_, { name = "" }) =>
    content(mime.lookup(name) || "application/octet-stream", fileContents(name), {
      "content-disposition": `attachment; filename*=UTF-8''${name}`,
    }),
});
