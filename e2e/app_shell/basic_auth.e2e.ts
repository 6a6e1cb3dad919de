/*
 * Puts the staging home page behind Basic authentication and checks how the application gets past
 * it: with credentials from the environment, or with those typed into its login window.
 * protectHome must run before the launch, because home is requested at startup. The tests then
 * wait for the home tab's log line or for the process to end.
 */
import type { Application } from "#dev/driver/application.ts";
import type { WindowDriver } from "#dev/driver/window_driver.ts";
import type { Service } from "#dev/service/service.ts";
import { describeOnEachPlatform } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";

const HOME = "https://www.pelko-staging.example/";
const [USERNAME, PASSWORD] = ["staging-tester", "open sesame 42"];
/**
 * The Basic scheme sends the name and password in this form. It is easily turned back into the
 * password, so the log must not contain it either.
 */
const TOKEN = btoa(`${USERNAME}:${PASSWORD}`);
const LOGIN_WINDOW = "domainName=www.pelko-staging.example";

function protectHome(service: Service): void {
  // With the right header the handler returns no reply of its own; otherwise the 401 and its
  // www-authenticate header make the browser ask for credentials.
  service.route(`GET ${HOME}`, ({ headers }) =>
    headers.authorization === `Basic ${TOKEN}`
      ? undefined
      : { status: 401, headers: { "www-authenticate": 'Basic realm="Pelko"' }, body: "Who goes there?" },
  );
}

/** Playwright cannot attach to the browser while a load waits for credentials, so the main process looks. */
async function loginPageText(app: Application): Promise<unknown> {
  const { id } = await app.waitFor(({ contents }) => contents.find(({ url }) => url.includes(LOGIN_WINDOW)));
  // The id stands for the contents, which are looked up again in the main process. If they are
  // gone by then, the result is undefined and the caller's poll goes on.
  return app.evaluate(
    ({ webContents }, id) => webContents.fromId(id)?.executeJavaScript("document.body?.innerText"),
    id,
  );
}

async function type(window: WindowDriver, text: string): Promise<void> {
  // Keys are pressed one after another, as the order makes the text. A space has to be named:
  // "open sesame 42" takes 14 presses, two of them "Space".
  for (const character of text) await window.press(character === " " ? "Space" : character);
}

describeOnEachPlatform(() => {
  test("after wrong credentials from the environment, those of the login window load the page and appear in no log", async ({
    launch,
    service,
  }) => {
    protectHome(service);
    const app = await launch({
      server: "staging",
      env: { BASIC_AUTH_USERNAME: USERNAME, BASIC_AUTH_PASSWORD: "stale password" },
    });

    const login = await app.window(LOGIN_WINDOW);
    expect((await login.state()).alwaysOnTop).toBe(true);
    await expect.poll(() => loginPageText(app)).toContain("Login to ‘www.pelko-staging.example’:");
    await type(login, USERNAME);
    // Half a login must not be sent, or the window would close here.
    await login.press("Enter");
    await login.press("Tab");
    await type(login, PASSWORD);
    await login.press("Enter");

    await app.waitForLog("Application home tab loaded.");
    await app.waitFor(({ contents }) => !contents.some(({ url }) => url.includes(LOGIN_WINDOW)));
    // The rejected password from the environment counts as a secret too. Both the log and the
    // process's output are searched.
    for (const secret of [USERNAME, PASSWORD, TOKEN, "stale password"])
      expect(app.log() + app.output).not.toContain(secret);
  });
});

test("right credentials from the environment need no window", async ({ launch, service }) => {
  protectHome(service);
  const app = await launch({
    server: "staging",
    env: { BASIC_AUTH_USERNAME: USERNAME, BASIC_AUTH_PASSWORD: PASSWORD },
  });
  await app.waitForLog("Application home tab loaded.");
});

test("closing the login window ends the application", async ({ launch, service }) => {
  protectHome(service);
  const app = await launch({ server: "staging" });
  // Closing the window ends the application, which may cut off the reply to this call, so a
  // rejection is let pass. The window is awaited outside that protection, and the test still fails
  // if it does not appear.
  await Promise.allSettled([(await app.window(LOGIN_WINDOW)).act("close")]);
  expect((await app.process.ended).code).toBe(0);
});
