import type { Application } from "#dev/driver/application.ts";
import { html } from "#dev/service/http/reply.ts";
import { test as base } from "#e2e/fixtures.ts";

export const SITE = "https://site.example";

/** Tests of the stand-in itself. Every path of `SITE` is an empty page, unless the test serves another. */
export const test = base.extend({
  appOptions: { program: "fixture", signedIn: false },
  service: async ({ service }, use) => {
    service.route(`${SITE}/*`, () => html("<body>"));
    await use(service);
  },
});

/** Opens a window on an address. */
export async function openPage(app: Application, url = `${SITE}/`) {
  const id = await app.evaluate(async (_, url) => {
    const { contents } = fixtureApp.open();
    await contents.loadURL(url);
    return contents.id;
  }, url);
  return app.page(id);
}

/** For `expect.poll`: the events that the application has heard, of those that begin with a text. */
export function heard(app: Application, prefix = "") {
  return async () => (await app.evaluate(() => fixtureApp.heard)).filter((line) => line.startsWith(prefix));
}

export function forget(app: Application) {
  return app.evaluate(() => fixtureApp.heard.splice(0));
}
