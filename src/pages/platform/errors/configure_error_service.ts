import { buildSettings } from "#base/build_settings.ts";
import { LOCAL_PAGES_FRAGMENT } from "#base/url/local_pages.ts";
import type { ErrorFilter, ErrorService } from "#services/errors/error_service.ts";

interface UserInfo {
  user: { id: string; locale?: string };
  brand: { id: string };
}

/** Gives the client of a recording page its user and its filters. */
export function configureErrorService(userInfo: UserInfo | undefined, errorService: ErrorService): void {
  if (userInfo) {
    const { brand, user } = userInfo;
    errorService.setContext({
      user: { id: user.id },
      locale: user.locale,
      extraContext: new Map([["isAnonymousUser", false]]),
    });
    errorService.setTag("brandId", brand.id);
  }
  errorService.setFilters([allButFirst("mutable is not connected"), isFromOutsideScript, isFromSavedPage]);
}

function allButFirst(text: string): ErrorFilter {
  let count = 0;
  return ({ message }) => message === text && count++ > 0;
}

const isFromOutsideScript: ErrorFilter = ({ filename }) =>
  [buildSettings.errorReporting.outsideScriptHost, "gis_client_library", "gtag/js"].some(
    (source) => source && filename?.includes(source),
  );

/** A copy of a page that someone saved to disk. The application's own pages are files too, and are spared. */
const isFromSavedPage: ErrorFilter = ({ location }) =>
  location?.href.startsWith("file://") === true && !location.href.includes(LOCAL_PAGES_FRAGMENT);
