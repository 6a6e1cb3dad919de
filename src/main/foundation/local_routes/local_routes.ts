/*
 * Turns a request to open a local page into a file path and the query that the page starts from.
 * Each public getter has the factory build the page's own bootstrap, serializes it, and hands it
 * to `locate`, which picks the file by text direction and adds the base bootstrap. Nothing is
 * cached, so every call reflects the session and settings of that moment. The two address checks
 * go the other way and recognise a page by its URL.
 */
import type { JsonObject } from "#base/proto/types.ts";
import { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import { DesktopChromeV2Bootstrap } from "#schemas/bootstrap/desktop_chrome_v2_bootstrap.ts";
import { DesktopOfflineFallbackBootstrap } from "#schemas/bootstrap/desktop_offline_fallback_bootstrap.ts";
import { DesktopRecordingBootstrap } from "#schemas/bootstrap/desktop_recording_bootstrap.ts";
import { isRtl } from "#services/i18n/locales.ts";
import { platform } from "../platform.ts";
import type { SessionController } from "../session/session_controller.ts";
import { isPageUrl, LOCAL_PAGES, pageFileOf, type RendererName } from "./local_pages.ts";
import {
  type ChromePageArgs,
  type OfflinePageArgs,
  type RecordingPageArgs,
  RendererBootstrapFactory,
  type RendererBootstrapSources,
} from "./renderer_bootstrap_factory.ts";

/** The arguments of `webContents.loadFile`. */
export interface PageLocation {
  readonly path: string;
  /**
   * The bootstraps are JSON text, because a query can carry only strings.
   */
  readonly options: { readonly query: { locale: string; baseBootstrap: string; pageBootstrap: string } };
}

interface LocaleSources {
  sessionController: Pick<SessionController, "getCurrentUserProfile" | "getLocale">;
  /** The locale of the main process's own texts. */
  translationLocale: string;
}

/** Which file each local page is opened from, and with which query. */
export class LocalRoutes {
  constructor(private readonly deps: LocaleSources & { bootstrapFactory: RendererBootstrapFactory }) {}

  /** Whether the address is one of the local pages. */
  static isValidRoute(url: URL): boolean {
    // Both the left-to-right and the right-to-left file of each page match, whatever the query.
    return Object.values(LOCAL_PAGES).some((page) => isPageUrl(page, url));
  }

  isDesktopOfflineFallbackUrl(text: string): boolean {
    // `URL.parse` gives null for text that is no URL, where the constructor would throw, so any
    // text may be passed in.
    const url = URL.parse(text);
    return url !== null && isPageUrl(LOCAL_PAGES.desktop_offline_fallback, url);
  }

  getDesktopChromeFile(args: ChromePageArgs): PageLocation {
    const page = this.deps.bootstrapFactory.createDesktopChromeV2Bootstrap(args);
    // The caller chooses the locale here. The same value goes into the page's bootstrap, the
    // file's direction and the base bootstrap.
    return this.locate("desktop_chrome", args.locale, DesktopChromeV2Bootstrap.serialize(page));
  }

  getDesktopOfflineFallbackFile(args: OfflinePageArgs): PageLocation {
    const page = this.deps.bootstrapFactory.createDesktopOfflineFallbackBootstrap(args);
    return this.locate(
      "desktop_offline_fallback",
      this.userLocale,
      DesktopOfflineFallbackBootstrap.serialize(page),
    );
  }

  getDesktopRecordingFile(args: RecordingPageArgs): PageLocation {
    // Read once, so that the session, the file's direction and the query agree on one language.
    const locale = this.userLocale;
    const profile = this.deps.sessionController.getCurrentUserProfile();
    // Without a signed-in user the session stays undefined. Otherwise the locale is added last and
    // replaces one that the profile may hold.
    const page = this.deps.bootstrapFactory.createDesktopRecordingBootstrap(
      args,
      profile && { ...profile, locale },
    );
    return this.locate("desktop_recording", locale, DesktopRecordingBootstrap.serialize(page));
  }

  private get userLocale(): string {
    // The `||` also passes over an empty locale, which `??` would keep.
    return this.deps.sessionController.getLocale() || this.deps.translationLocale;
  }

  /**
   * Expects a page that is already serialized; only the base bootstrap is still serialized below.
   * For "ar-EG" the recording page's path ends in `.rtl.html`.
   */
  private locate(rendererName: RendererName, locale: string, page: JsonObject): PageLocation {
    return {
      path: pageFileOf(LOCAL_PAGES[rendererName], { rtl: isRtl(locale) }),
      options: { query: this.createQueryParamsForRenderer(rendererName, locale, page) },
    };
  }

  private createQueryParamsForRenderer(rendererName: RendererName, locale: string, page: JsonObject) {
    const base = this.deps.bootstrapFactory.createBaseBootstrap(locale, rendererName);
    return {
      locale,
      baseBootstrap: JSON.stringify(BaseBootstrap.serialize(base)),
      pageBootstrap: JSON.stringify(page),
    };
  }
}

/**
 * The factory and the routes share the same session controller, so the language and the user come
 * from one source.
 */
export function installLocalRoutes(deps: RendererBootstrapSources & LocaleSources): LocalRoutes {
  const bootstrapFactory = new RendererBootstrapFactory({ ...deps, platformName: platform.name });
  return new LocalRoutes({ ...deps, bootstrapFactory });
}
