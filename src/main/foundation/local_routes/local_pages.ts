/** The pages that ship with the application: each one's folder, and its entry among the error services. */
export const LOCAL_PAGES = {
  desktop_chrome: { folder: "desktop_chrome_v2", errorService: "desktopChrome" },
  desktop_offline_fallback: { folder: "desktop_offline_fallback", errorService: "desktopOfflineFallback" },
  desktop_recording: { folder: "desktop_recording", errorService: "desktopRecording" },
} as const;

export type RendererName = keyof typeof LOCAL_PAGES;
export type LocalPage = (typeof LOCAL_PAGES)[RendererName];

/** Relative to the application folder. */
export function pageFileOf({ folder }: LocalPage, { rtl }: { rtl: boolean }): string {
  return `dist/renderer/${folder}/index.dynamic_locale${rtl ? ".rtl" : ""}.html`;
}

export function isPageUrl(page: LocalPage, url: URL): boolean {
  return (
    url.protocol === "file:" && [false, true].some((rtl) => url.pathname.endsWith(pageFileOf(page, { rtl })))
  );
}
