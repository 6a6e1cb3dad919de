/*
 * Creates, shows and saves designs in the map that the service state holds. Creating stores the
 * design under a new id and redirects to its editor address, where the second route looks it up.
 * An id that isn't stored gets a blank design for that answer only; it enters the map once
 * something is saved under it.
 */
import { randomBytes } from "node:crypto";
import { readAccount } from "../cookies.ts";
import { DESIGN_TYPES } from "../data/design_types.ts";
import { blankDesign } from "../data/designs.ts";
import { page, whenSignedIn } from "../document.ts";
import { failure, json, redirect } from "../http/reply.ts";
import type { Routes } from "../http/router.ts";
import type { ServiceState } from "../state.ts";
import type { Design } from "../web/design.ts";

const PIXELS_PER_UNIT: Record<string, number> = { px: 1, in: 96, cm: 96 / 2.54, mm: 96 / 25.4 };

function createDesign(query: URLSearchParams): Design {
  // Five bytes make ten hex digits, the length that the editor route's pattern demands after the
  // D.
  const blank = blankDesign(`D${randomBytes(5).toString("hex")}`);
  const type = query.has("videoKey")
    ? DESIGN_TYPES.video
    : Object.values(DESIGN_TYPES).find(({ doctype }) => doctype === query.get("type"));
  const scale = PIXELS_PER_UNIT[query.get("units") ?? "px"] ?? 1;
  // With units=cm, a width of 21 becomes 21 * 96 / 2.54, rounded to 794. A missing parameter gives
  // 0 and a malformed one NaN, both falsy, so the size falls through to the video's, then the
  // type's or the blank design's.
  const pixels = (key: string) => Math.round(Number(query.get(key)) * scale);
  return {
    ...blank,
    title: query.get("title") ?? blank.title,
    kind: type?.name ?? "Custom size",
    width: pixels("width") || pixels("videoWidth") || (type ?? blank).width,
    height: pixels("height") || pixels("videoHeight") || (type ?? blank).height,
  };
}

/** Any well-formed id opens a design, so that a test can have as many different tabs as it likes. */
export const designRoutes = ({ designs }: ServiceState): Routes => ({
  "GET /design{/editor/shell}?": (request) =>
    whenSignedIn(request, ({ team }) => {
      const query = request.url.searchParams;
      const design = createDesign(query);
      designs.set(design.id, { ...design, teamId: team.id });
      const videoKey = query.get("videoKey");
      return redirect(`/design/${design.id}/edit${videoKey ? `?${new URLSearchParams({ videoKey })}` : ""}`);
    }),
  "GET /design/:id(D[\\w\\-]{10}){/*}?": (request, { id = "" }) =>
    whenSignedIn(request, (visitor) => {
      const design = designs.get(id) ?? blankDesign(id);
      const type = Object.values(DESIGN_TYPES).find(({ name }) => name === design.kind);
      return page(request, design.title, { page: "editor", visitor, design }, type?.icon);
    }),
  "POST /_ajax/designs/:id": (request, { id = "" }) => {
    const teamId = readAccount(request)?.team.id;
    if (!teamId) return failure(401);
    // Later sources win: the body changes just the fields it names, and the edit time is set last.
    designs.set(
      id,
      Object.assign({ teamId }, blankDesign(id), designs.get(id), request.json, { edited: "just now" }),
    );
    return json({});
  },
});
