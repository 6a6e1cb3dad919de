import { app } from "electron";
import { createLogger, type FileLogger } from "#main/foundation/logger.ts";
import { loadConfiguration } from "./before_ready/configuration.ts";
import { installReporting } from "./before_ready/reporting.ts";
import { installRouting } from "./before_ready/routing.ts";
import { installSecurity } from "./before_ready/security.ts";
import { configureShell } from "./before_ready/shell.ts";
import { initializeApp } from "./initialize_app.ts";

/**
 * Starts the main process. Start-up is a chain of stages. Each takes the record of all that has been built so
 * far, and passes it on with its own components added under the names by which other components ask for them.
 */
export function bootstrapApp(): void {
  const logger = createLogger(app);
  logger.info("Bootstrapping app...");
  try {
    runStages(logger);
  } catch (error) {
    // Errors cannot be reported yet.
    logger.error("App bootstrap erred, exiting app with non zero status code.");
    logger.error(error);
    app.exit(1);
  }
}

function runStages(logger: FileLogger): void {
  const configured = loadConfiguration(logger);
  const withReporting = installReporting(configured);
  configureShell(withReporting);
  const withRouting = installRouting(withReporting);
  const bootstrapped = installSecurity(withRouting);

  app
    .whenReady()
    .then(() => initializeApp(bootstrapped))
    .catch(async (error) => {
      logger.error("App initialization erred, exiting app with non zero status code.");
      logger.error(error);
      bootstrapped.errorService.critical(error);
      await bootstrapped.errorService.flush();
      app.exit(1);
    });
  logger.info("App bootstrapped. Waiting for app to be ready...");
}
