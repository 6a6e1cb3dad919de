/*
 * Turns the table of design types into the specs that the client lists. Search by name and lookup
 * by size each pass a filter to one helper, which applies the limit and builds the items. Nothing
 * is stored here: a session token is newly made, or handed back as the client sent it.
 */
import { randomUUID } from "node:crypto";
import { DESIGN_TYPES, type DesignType } from "../data/design_types.ts";
import { json } from "../http/reply.ts";
import { member } from "../http/request.ts";
import type { Routes } from "../http/router.ts";

function findSpecs(url: URL, matches: (type: DesignType) => boolean) {
  const types: DesignType[] = Object.values(DESIGN_TYPES);
  // The limit comes after the filter, so it counts matches, 100 at most if the address gives none.
  return types
    .filter(matches)
    .slice(0, Number(url.searchParams.get("limit") ?? 100))
    .map(({ doctype, name, icon, width, height, isNew }) => ({
      A: `spec-${doctype}`,
      B: name,
      C: `${width} × ${height} px`,
      D: `${url.origin}/images/favicons/${icon}.svg`,
      F: doctype,
      G: { width, height, units: "PIXELS" },
      H: `t${doctype.slice(1)}`,
      J: name,
      L: isNew ? Date.now() : undefined,
    }));
}

/** What the tab bar's create-design menu lists, searches and suggests. */
export const designSpecRoutes = (): Routes => ({
  "GET /_ajax/designspec/spec/search": ({ url }) => {
    const query = url.searchParams.get("query")?.trim().toLowerCase() ?? "";
    const results = findSpecs(url, ({ name }) => name.toLowerCase().includes(query));
    return json({ results, sessionToken: randomUUID() });
  },
  "GET /_ajax/designspec/spec": ({ url }) => {
    // An absent parameter reads as null and so restricts nothing. One that is present must equal
    // the value as text: "1080" fits 1080, "1080.0" does not.
    const fits = (key: string, value: string | number) =>
      [null, String(value)].includes(url.searchParams.get(key));
    const designSpecs = findSpecs(
      url,
      ({ width, height }) => fits("width", width) && fits("height", height) && fits("units", "PIXELS"),
    );
    return json({ designSpecs });
  },
  "POST /_ajax/designspec/spec/search/record/(query|usage)": (request) =>
    json({ sessionToken: member(request.json, "sessionToken") ?? randomUUID() }),
  "GET /_ajax/usage/struct": () => json({}),
});
