import { tryDecodeUriComponent } from "#base/url/percent_encoding.ts";
import type { Campaign } from "#schemas/api/analytics/event_context.ts";

const PARAMETERS = [
  ["source", "utm_source"],
  ["medium", "utm_medium"],
  ["content", "utm_content"],
  ["name", "utm_campaign"],
  ["term", "utm_term"],
  ["adgroup", "utm_adgroup"],
  ["keyword", "utm_keyword"],
] as const;
/** Stands in for "utm_campaign". */
const NAME_PARAMETER = "utm_name";
const STRIP_DELAY_MS = 250;

/** The campaign that led to the page: from its own query, or else from the address that it will redirect to. */
export function parseCampaign(search: string): Campaign | undefined {
  const query = new URLSearchParams(search);
  return readCampaign(query) ?? readCampaign(queryOfRedirect(query.get("redirect") ?? ""));
}

export function writeCampaign(query: URLSearchParams, campaign: Campaign): void {
  for (const [field, parameter] of PARAMETERS) {
    const value = campaign[field];
    if (value) query.set(parameter, value);
  }
}

/** Keeps the campaign out of bookmarks and shared links, once every tracker has had time to read it. */
export function stripCampaignParametersSoon({
  history,
  location,
}: {
  history: Pick<History, "replaceState" | "state">;
  location: Pick<Location, "href">;
}): void {
  setTimeout(() => {
    const url = new URL(location.href);
    const present = [...PARAMETERS.map(([, name]) => name), NAME_PARAMETER].filter((name) =>
      url.searchParams.has(name),
    );
    for (const name of present) url.searchParams.delete(name);
    if (present.length > 0) history.replaceState(history.state, "", url);
  }, STRIP_DELAY_MS);
}

function readCampaign(query: URLSearchParams): Campaign | undefined {
  const fields = PARAMETERS.flatMap(([field, parameter]) => {
    const value = query.get(parameter) ?? (field === "name" ? query.get(NAME_PARAMETER) : null);
    return value ? [[field, value]] : [];
  });
  return fields.length > 0 ? Object.fromEntries(fields) : undefined;
}

function queryOfRedirect(redirect: string): URLSearchParams {
  // The address may have been encoded twice.
  const target = tryDecodeUriComponent(redirect) ?? redirect;
  return new URLSearchParams(/^https?:\/\//.test(target) ? URL.parse(target)?.search : target.split("?")[1]);
}
