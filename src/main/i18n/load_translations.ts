/*
 * Picks the catalog files of a locale from the build manifest, runs them, and installs the
 * resulting bundles for the whole process. A locale that the manifest cannot serve is reported,
 * and the default locale takes its place.
 */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import type { Logger } from "#base/logger.ts";
import { checkExists, checkState } from "#base/preconditions.ts";
import { BuildManifest } from "#schemas/bootstrap/build_manifest.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { setTranslationBundlesContainer } from "#services/i18n/strings.ts";
import { TranslationMessages } from "./messages/startup.ts";
import { runCatalogs } from "./run_catalogs.ts";

interface Deps {
  appPath: string;
  defaultLocale: string;
  errorService: Pick<ErrorService, "errorException">;
  locale: string;
  logger: Logger;
  manifest: BuildManifest;
}

export function readBuildManifest(appPath: string): BuildManifest {
  return BuildManifest.deserialize(JSON.parse(readFileSync(join(appPath, "dist", "manifest.json"), "utf8")));
}

/** Makes the texts of a locale those of this process. Answers with the locale that was loaded. */
export function loadTranslations(deps: Deps): string {
  const { locale, files } = chooseCatalogs(deps);
  // Has to come before the log line below, whose text is itself a translated message.
  setTranslationBundlesContainer(runCatalogs(files.map((file) => join(deps.appPath, "dist", file))), locale);
  deps.logger.info(TranslationMessages.translationLoadedLog());
  return locale;
}

/**
 * The fallback covers only the search in the manifest. A catalog that cannot be read or run fails
 * in the caller, and so does a default locale without files.
 */
function chooseCatalogs({ locale, defaultLocale, manifest, logger, errorService }: Deps) {
  function catalogsOf(tag: string) {
    logger.info(`Loading '${tag}' locale translation...`);
    return { locale: tag, files: loadJsBundleFileNames({ locale: tag, manifest }) };
  }

  try {
    return catalogsOf(locale);
  } catch (error) {
    errorService.errorException(error, { tags: new Map([["locale", locale]]) });
    logger.info(`Failed to load '${locale}' locale, falling back to '${defaultLocale}'.`);
    return catalogsOf(defaultLocale);
  }
}

function loadJsBundleFileNames({ locale, manifest }: Pick<Deps, "locale" | "manifest">): readonly string[] {
  const { js } = checkExists(manifest.l10n.get(locale), "Localization bundles not found in manifest");
  // Without this check an empty list would count as success: no script would run, and the fallback
  // would be passed over.
  checkState(js.length > 0, "Localization bundles is empty in manifest");
  return js;
}
