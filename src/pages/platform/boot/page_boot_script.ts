// Inlined at the top of every page file, where it runs before anything else. Keep it small: it imports nothing.
import type {} from "#services/i18n/registry.ts";

/** The style sheets and catalogs of each locale. */
export type PageLocaleManifest = Record<string, { css: string[]; js: string[] }>;

/** What the build writes into one page file. */
export interface PageBootSettings {
  batchChunks: boolean;
  bootstrap: object;
  flags: object;
  defaultLocale: string;
  /** Absent from the plain files, which show their default locale whatever the address says. */
  locales?: PageLocaleManifest;
}

const PUBLIC_PATH = "";

export function bootPage({ batchChunks, bootstrap, flags, defaultLocale, locales }: PageBootSettings): void {
  if (batchChunks) Object.assign(globalThis, { __batch_chunks__: true });
  Object.assign(globalThis, { __pelko_public_path__: PUBLIC_PATH, bootstrap, flags });
  if (locales) loadPageLocale(defaultLocale, locales);
  else globalThis.cmsg ??= { locale: defaultLocale, strings: {} };
}

function loadPageLocale(defaultLocale: string, locales: PageLocaleManifest): void {
  const locale = choosePageLocale(location.search, defaultLocale, locales);
  const { css = [], js = [] } = locales[locale] ?? {};
  globalThis.cmsg = { locale, strings: {} };
  document.documentElement.lang = locale;
  // Written while the document is parsed, they are in place before anything that follows in the file.
  for (const file of css) document.write(`<link rel="stylesheet" href="${PUBLIC_PATH}${file}">`);
  for (const file of js) document.write(`<script src="${PUBLIC_PATH}${file}"></script>`);
}

/** The locale in the address comes raw from a cookie, so it may well be one that has no catalog. */
export function choosePageLocale(query: string, defaultLocale: string, locales: PageLocaleManifest): string {
  const asked = /[?&]locale=([\w-]+)/.exec(query)?.[1];
  return asked !== undefined && Object.hasOwn(locales, asked) ? asked : defaultLocale;
}
