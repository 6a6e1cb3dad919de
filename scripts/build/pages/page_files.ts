import { join } from "node:path";
import { titleBarBackground } from "#pages/desktop_chrome_v2/skeleton/title_bar_gradient.ts";
import { PSEUDO_LOCALE, SOURCE_LOCALE } from "#services/i18n/locales.ts";
import { ROOT } from "../common.ts";
import {
  CHROME_PAGE,
  fakeBase,
  OFFLINE_PAGE,
  REAL_BASE,
  RECORDING_PAGES,
  uiSection,
} from "./default_bootstraps.ts";

/** One document of a page. The application opens only the "dynamic_locale" ones; the rest run on sample data. */
export interface PageFile {
  readonly name: string;
  readonly direction: "ltr" | "rtl";
  /** The locale that the file shows unless its address names another. */
  readonly defaultLocale: string;
  readonly choosesLocale: boolean;
  /** For automated tests over HTTP: no delays or animations, batched chunks and integrity digests. */
  readonly isIntegration: boolean;
  readonly bootstrap: { readonly base: object; readonly page: object; readonly ui: object };
}

export interface Page {
  /** Also the name of its folder. */
  readonly name: string;
  readonly entry: string;
  /** Markup that stands in the root element until the first render. */
  readonly placeholder?: string;
  readonly files: readonly PageFile[];
  /** Files whose texts go into its catalogs, so that their translations are kept, although it loads none of them. */
  readonly reservedMessages?: readonly string[];
}

interface Variant {
  /** Follows "index." in the file name. The plain files have none, and show English only. */
  kind?: string;
  page: object;
  base?: object;
  isIntegration?: boolean;
  defaultLocale?: string;
}

/** The left-to-right and the right-to-left file of a variant. */
export function inBothDirections({
  kind,
  page,
  isIntegration = false,
  base = fakeBase(isIntegration),
  defaultLocale = SOURCE_LOCALE,
}: Variant): PageFile[] {
  return (["ltr", "rtl"] as const).map((direction) => ({
    name: [
      "index",
      kind,
      isIntegration && "integration",
      direction === "rtl" && direction,
      defaultLocale !== SOURCE_LOCALE && defaultLocale,
      "html",
    ]
      .filter(Boolean)
      .join("."),
    direction,
    defaultLocale,
    choosesLocale: kind !== undefined,
    isIntegration,
    bootstrap: { base, page, ui: uiSection({ direction, isIntegration }) },
  }));
}

function withIntegrationTwins(kind: keyof typeof RECORDING_PAGES): Variant[] {
  const variant = { kind, page: RECORDING_PAGES[kind] };
  return [
    variant,
    { ...variant, isIntegration: true },
    { ...variant, isIntegration: true, defaultLocale: PSEUDO_LOCALE },
  ];
}

const reservedMessages = (...files: string[]) =>
  ["platform/reserved_messages.ts", ...files].map((file) => join(ROOT, "src/pages", file));

/**
 * By it the window can be moved before its tab bar has started, and the bar does not flash. It is as high as the
 * higher of the systems' bars: the tab covers the rest. The high-contrast bar, "N" in the page's bootstrap, has
 * no gradient, and under forced colours none has.
 */
const TITLE_BAR_PLACEHOLDER = `<div style="height:44px;app-region:drag;background:${titleBarBackground(true)}"></div>
<script>if(JSON.parse(new URLSearchParams(location.search).get("pageBootstrap"))?.N)root.firstChild.style.background="none"</script>`;

export const PAGES: readonly Page[] = [
  {
    name: "desktop_chrome_v2",
    entry: "./src/pages/desktop_chrome_v2/entry.tsx",
    reservedMessages: reservedMessages(
      "platform/reserved_list_messages.ts",
      "desktop_chrome_v2/reserved_messages.ts",
    ),
    placeholder: TITLE_BAR_PLACEHOLDER,
    files: [{ page: CHROME_PAGE }, { kind: "dynamic_locale", page: CHROME_PAGE }].flatMap(inBothDirections),
  },
  {
    name: "desktop_offline_fallback",
    entry: "./src/pages/desktop_offline_fallback/entry.tsx",
    reservedMessages: reservedMessages(),
    files: [
      { page: OFFLINE_PAGE },
      // The basic-auth login window opens this file without a bootstrap of its own.
      { kind: "dynamic_locale", page: OFFLINE_PAGE, base: REAL_BASE },
    ].flatMap(inBothDirections),
  },
  {
    name: "desktop_recording",
    entry: "./src/pages/desktop_recording/entry.tsx",
    reservedMessages: reservedMessages(
      "platform/reserved_list_messages.ts",
      "desktop_recording/reserved_messages.ts",
    ),
    files: [
      { page: RECORDING_PAGES.harness },
      { kind: "dynamic_locale", page: RECORDING_PAGES.harness },
      { kind: "display_media_picker", page: RECORDING_PAGES.display_media_picker },
      ...withIntegrationTwins("mission_control"),
      ...withIntegrationTwins("overlay"),
      ...withIntegrationTwins("talking_head"),
    ].flatMap(inBothDirections),
  },
];
