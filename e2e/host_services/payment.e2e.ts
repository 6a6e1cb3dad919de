/*
 * Runs payments in a provider's window and checks how each way of ending one reaches the page that
 * asked for it. The first test presses the buttons of the features page and reads the status text,
 * while the second calls the host's payment service directly from the home page and from a design.
 * A new checkout is refused while another is open, so most steps end by waiting until the
 * provider's page is gone. The steps of a test share one application and depend on this order.
 */
import type { Page } from "@playwright/test";
import type { Application } from "#dev/driver/application.ts";
import { signedInCookies } from "#dev/service/cookies.ts";
import { USERS } from "#dev/service/data/accounts.ts";
import { html, redirect } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { homePage, openDesign } from "#e2e/desktop.ts";
import { openFeaturesPage } from "#e2e/features_page.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { expectTabs, tabBar } from "#e2e/workspace.ts";

const PROVIDER = "https://pay.example/";

/**
 * Matches by prefix, since the provider's pages have various paths. Windows of the application
 * itself do not count.
 */
const whenProviderIsGone = (app: Application) =>
  app.waitFor(({ contents }) => !contents.some(({ url }) => url.startsWith(PROVIDER)));

test("payment at a provider", async ({ app, service }) => {
  test.slow();
  const { page, press } = await openFeaturesPage(app);

  await test.step("the window stays hidden for an address that is not secure", async () => {
    const { A: id } = await callHost(page, "ExternalPaymentService.initializeExternalPayment");
    // One is an insecure web address and the other a local file; both must be refused before
    // anything is shown.
    for (const address of ["http://pay.example/checkout", "file:///etc/hosts"]) {
      await expect(
        callHost(page, "ExternalPaymentService.processExternalPayment", { A: id, B: address }),
      ).rejects.toThrow("Expected HTTPS protocol");
    }
    // The one visible window is the main window. A payment window that appeared despite the
    // refusal would make it two.
    expect((await app.state()).windows.filter(({ visible }) => visible)).toHaveLength(1);
    // No window was shown whose closing could end this payment, so the step ends it itself.
    await callHost(page, "ExternalPaymentService.cancelExternalPayment", { A: id });
  });

  await test.step("the provider's last redirect closes its window and gives the page the outcome", async () => {
    // The same first button is used for success and refusal, and the choice at the provider makes
    // the difference. The newer way shows the raw status instead of a sentence.
    for (const [button, choice, outcome] of [
      ["Pay", "Pay", /went through\.$/],
      ["Pay", "Use a declined card", /was refused\.$/],
      ["Pay the newer way", "Pay", /status=AUTHORIZED/],
    ] as const) {
      const status = await press(button);
      const provider = await app.page(PROVIDER);
      expect((await (await app.window(PROVIDER)).state()).visible).toBe(true);
      // The page may close before it can confirm the click.
      await provider
        .getByRole("link", { name: choice, exact: true })
        .evaluate((link: HTMLElement) => void setTimeout(() => link.click()));
      await expect(status).toHaveText(outcome);
      await whenProviderIsGone(app);
    }
    // Across all three rounds, the closing redirect must be caught by the host and not handed to
    // another program.
    expect((await app.state()).openedExternally).toEqual([]);
  });

  await test.step("where the line dropped after the click on Pay, or the page crashed, closing the window leaves it to the invoice", async () => {
    // The outage starts only once the provider's page is there, so it is the request after the
    // click that gets lost.
    const dropLine = async () => {
      const provider = await app.page(PROVIDER);
      service.setOutage(true);
      await provider.getByRole("link", { name: "Pay", exact: true }).click();
      // The error page proves that the request has failed. Ending the outage earlier could let the
      // payment through.
      await provider.waitForURL("chrome-error:**");
      service.setOutage(false);
    };
    const crash = async () => {
      await app.crashPage(PROVIDER);
      // The window may be closed only after the crash is known, or this would be an ordinary
      // cancellation.
      await app.waitFor(({ contents }) => contents.some(({ isCrashed }) => isCrashed));
    };
    for (const losePage of [dropLine, crash]) {
      // The status is taken before the page is lost and its text is awaited after the window
      // closes. Here the payment may have gone through, so the page must not claim that it was
      // cancelled.
      const status = await press("Pay");
      await losePage();
      await (await app.window(PROVIDER)).act("close");
      await expect(status).toHaveText("The invoice will tell whether it is paid.");
    }
  });

  await test.step("closing the window cancels, even against the provider's will, and so does closing the main window", async () => {
    const main = await app.window();
    const status = await press("Pay");
    const provider = await app.page(PROVIDER);
    // Chromium honours a beforeunload handler only after the user has interacted with the page.
    // Without this click the handler below would have no effect and the step would prove nothing.
    await provider.getByRole("heading").click();
    await provider.evaluate(() => addEventListener("beforeunload", (event) => event.preventDefault()));
    await (await app.window(PROVIDER)).press("Command+W");
    await expect(status).toHaveText("The payment was cancelled.");
    await whenProviderIsGone(app);

    await press("Pay");
    // Waits until the provider's page exists, so that closing the main window really has a payment
    // window to take along.
    await app.page(PROVIDER);
    await main.act("close");
    await whenProviderIsGone(app);
  });
});

/** Starts a payment that would go on without its window. */
async function openCheckout(page: Page, path = "checkout") {
  // The context from the first call is spread into the second, which ties the address to this
  // payment. Callers can use the returned context to ask for the outcome later.
  const context = await callHost(page, "ExternalPaymentService.initializeExternalPayment", { D: true });
  await callHost(page, "ExternalPaymentService.processExternalPayment", { ...context, B: PROVIDER + path });
  return context;
}

test("an interrupted payment never blocks the next", async ({ app, service }) => {
  test.slow();
  const home = await homePage(app);
  async function closeCheckout() {
    await (await app.window(PROVIDER)).act("close");
    await whenProviderIsGone(app);
  }

  await test.step("a checkout outlives its tab, and ends with its window", async () => {
    // The design's tab starts the checkout and is then closed, so the refusal below shows that the
    // checkout lives on without the page that started it.
    await openCheckout(await openDesign(app, "DSpringDeck"));
    await expectTabs(app, "Home, [Spring launch]");
    await (await tabBar(app)).close("Spring launch");
    await expectTabs(app, "[Home]");
    await expect(openCheckout(home)).rejects.toThrow("Only one browsing context");
    await closeCheckout();
  });

  await test.step("one whose page was reloaded makes way", async () => {
    // Nobody asks for the outcome of this checkout before the reload. The next step opens another
    // from the same page, which works only if this one is no longer in the way.
    await openCheckout(home);
    await closeCheckout();
    await home.reload();
  });

  await test.step("an outcome may come by a script or in a frame, and one that cannot be read leaves it to the invoice", async () => {
    // Serves the frame below: its relative address, bank, resolves against the provider's address
    // and ends in the same redirect as the script.
    service.route(`GET ${PROVIDER}bank`, () => redirect("pelko://external-payment?status=AUTHORIZED"));
    const script = `location = "pelko://external-payment?status=AUTHORIZED"`;
    // The first two carry the status AUTHORIZED and differ only in how they get there. The third
    // carries PAID, which is not understood and so gives the other result.
    for (const [path, reply, outcome] of [
      ["scripted", html(`<script>${script}</script>`), { "A?": "B" }],
      ["framed", html(`<iframe src="bank"></iframe>`), { "A?": "B" }],
      ["odd", redirect("pelko://external-payment?status=PAID"), { "A?": "C", B: true }],
    ] as const) {
      // The route must exist before the checkout opens, because the window requests the path at
      // once.
      service.route(`GET ${PROVIDER}${path}`, () => reply);
      const context = await openCheckout(home, path);
      await expect
        .poll(() => callHost(home, "ExternalPaymentService.getExternalPaymentStatus", context))
        .toEqual(outcome);
      // The next round would be refused while this window is still open.
      await whenProviderIsGone(app);
    }
  });

  await test.step("a checkout stays in front of the tabs that links show", async () => {
    await openCheckout(home);
    // This checkout is not closed at the end of the step, because the next step needs it open.
    const checkout = await app.window(PROVIDER);
    for (const [path, tabs] of [
      ["/design/DSpringDeck/edit", "Home, [Spring launch]"],
      ["/", "[Home], Spring launch"],
    ] as const) {
      // The first link adds the design's tab and the second returns to the home tab. Both change
      // what the main window shows, yet the focus must stay with the checkout.
      await app.openLink(`pelko://url${path}`);
      await expectTabs(app, tabs);
      expect((await checkout.state()).focused).toBe(true);
    }
  });

  await test.step("the next user does not find the checkout open", async () => {
    await app.setCookies(signedInCookies({ user: USERS.theo }));
    await whenProviderIsGone(app);
  });
});
