import { LOCAL_PAGES_FRAGMENT } from "#base/url/local_pages.ts";

/** What may follow a design's id in its address. Anything else there is a sharing secret. */
const DESIGN_ACTIONS = new Set([
  "share",
  "acl",
  "remix",
  "view",
  "edit",
  "screen",
  "render",
  "animate",
  "watch",
  "published",
  "draft",
]);

const ALLOWED_QUERY_KEYS = new Set([
  "utm_source",
  "utm_medium",
  "utm_campaign",
  "utm_content",
  "utm_term",
  "gclid",
  "fbclid",
  "msclkid",
  "q",
  "query",
  "clickId",
  "referrer",
  "signup_referrer",
  "redirect",
  "signupRedirect",
  "origin",
  "type",
  "category",
  "schema",
  "dclid",
  "_channel_track_key",
  "callback_id",
  "channel_account_id",
  "channel_ad_id",
  "channel_adgroup_id",
  "channel_campaign_id",
  "channel_keyword",
  "channel_keyword_id",
  "channel_link_type",
  "channel_name",
  "channel_utm_campaign",
  "channel_utm_content",
  "channel_utm_medium",
  "channel_utm_source",
  "channel_utm_term",
  "hash_key",
  "sat_cf",
  "tid",
  "link_version",
  "utm_adgroup",
  "utm_keyword",
  "template",
  "media",
  "create",
  "touchpoint_label",
  "touchpoint_correlation_id",
  "cta_source",
  "pageLinkPreviewVariant",
]);

/** An address without what is private in it: unknown parameters, sharing secrets, the installation's path. */
export function sanitizeUrl(text: string): string;
export function sanitizeUrl(text: string | undefined): string | undefined;
export function sanitizeUrl(text: string | undefined): string | undefined {
  const url = text ? URL.parse(text) : null;
  if (!url) return text;
  if (!url.pathname) return "unsupported";
  url.search = sanitizeSearch(url.search);
  url.pathname = sanitizePath(url.pathname);
  return url.href;
}

/** Takes and answers a query with its "?", or the empty text. */
export function sanitizeSearch(search: string): string {
  const pairs = search.slice(1).split("&");
  const kept = pairs.filter((pair) => ALLOWED_QUERY_KEYS.has(pair.replace(/=.*/, "")));
  return kept.length > 0 ? `?${kept.join("&")}` : "";
}

export function sanitizePath(path: string): string {
  if (path.includes(LOCAL_PAGES_FRAGMENT)) return path.slice(path.lastIndexOf(LOCAL_PAGES_FRAGMENT));
  const segments = path.split("/");
  const [, root, , afterId] = segments;
  const isSecret = root === "design" && afterId !== undefined && !DESIGN_ACTIONS.has(afterId);
  return isSecret ? segments.with(3, "*****").join("/") : path;
}
