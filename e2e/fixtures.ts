import { mkdtempSync } from "node:fs";
import { rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { test as base, expect } from "@playwright/test";
import { Application } from "#dev/driver/application.ts";
import type { LaunchOptions } from "#dev/driver/launch_options.ts";
import { nameSources } from "#dev/driver/source_positions.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import type { Flags } from "#dev/service/data/flags.ts";
import { describeErrors, ERROR_REPORTS } from "#dev/service/routes/error_reports.ts";
import { type Service, startService } from "#dev/service/service.ts";
import type { ServiceOptions } from "#dev/service/state.ts";

export { expect };

export interface AppOptions extends Omit<LaunchOptions, "home" | "service"> {
  /** Switched on in the service and in the stored flags, so that they count from the first start. */
  readonly flags?: Flags;
  /** Whether it starts with the cookies of the service's first user. It does by default. */
  readonly signedIn?: boolean;
}

interface Fixtures {
  serviceOptions: ServiceOptions;
  /** For `test.use`: what `app` is started with, and what `launch` starts from. */
  appOptions: AppOptions;
  service: Service;
  /** Starts the application on a new home folder, and answers when the platform is ready. */
  launch(options?: AppOptions): Promise<Application>;
  app: Application;
}

export const test = base.extend<Fixtures>({
  serviceOptions: [{}, { option: true }],
  appOptions: [{}, { option: true }],

  service: async ({ serviceOptions }, use) => {
    const service = await startService(serviceOptions);
    await use(service);
    await service.close();
  },

  launch: async ({ service, appOptions }, use, testInfo) => {
    const launched: Application[] = [];
    await use(async (overrides) => {
      const { flags, signedIn = true, files, ...options } = { ...appOptions, ...overrides };
      Object.assign(service.state.flags, flags);
      const app = new Application({
        home: mkdtempSync(join(tmpdir(), "pelko-home-")),
        service,
        movableClock: true,
        cookies: signedIn ? signedInCookies() : [],
        files: { "flags.json": service.storedFlags(), ...files },
        ...options,
      });
      launched.push(app);
      await app.start();
      return app;
    });

    const uncaughtErrors = launched.flatMap((app) => app.uncaughtErrors.map(nameSources));
    const hasFailed = testInfo.status !== testInfo.expectedStatus || uncaughtErrors.length > 0;
    for (const app of launched) {
      await app.kill();
      if (hasFailed) console.log(nameSources(`The application printed:\n${app.output.slice(-6000)}`));
      await rm(app.folders.home, { recursive: true, force: true, maxRetries: 10 });
    }
    if (hasFailed)
      for (const error of service.requests(ERROR_REPORTS).flatMap(describeErrors))
        console.log(nameSources(error));
    expect(uncaughtErrors, "uncaught errors of the main process").toEqual([]);
  },

  app: async ({ launch }, use) => use(await launch()),
});
