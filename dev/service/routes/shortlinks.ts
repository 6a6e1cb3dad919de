/*
 * Resolves a short link by its last segment, so "a/b/launch" looks up "launch"; a target that is a
 * path resolves against the request's own address.
 */
import { failure, json } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";

export const shortlinkRoutes = (state: ServiceState): Routes => ({
  "GET /_ajax/shortlink": ({ url }) => {
    const slug = url.searchParams.get("shortlinkUrl")?.split("/").at(-1) ?? "";
    const target = state.shortlinks[slug];
    return target ? json({ A: new URL(target, url).href, B: "A" }) : failure(404, "No such short link.");
  },
});
