import type { Application } from "#dev/driver/application.ts";
import { callHost } from "#dev/service/page_host.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { openFeaturesPage } from "./features_page.ts";

const PROVIDER = "https://pay.example/";

const whenProviderIsGone = (app: Application) =>
  app.waitFor(({ contents }) => !contents.some(({ url }) => url.startsWith(PROVIDER)));

test("payment at a provider", async ({ app }) => {
  test.slow();
  const { page, press } = await openFeaturesPage(app);

  await test.step("the window stays hidden for an address that is not secure", async () => {
    const { A: id } = await callHost(page, "ExternalPaymentService.initializeExternalPayment");
    for (const address of ["http://pay.example/checkout", "file:///etc/hosts"]) {
      await expect(
        callHost(page, "ExternalPaymentService.processExternalPayment", { A: id, B: address }),
      ).rejects.toThrow("Expected HTTPS protocol");
    }
    expect((await app.state()).windows.filter(({ visible }) => visible)).toHaveLength(1);
    await callHost(page, "ExternalPaymentService.cancelExternalPayment", { A: id });
  });

  await test.step("the provider's last redirect closes its window and gives the page the outcome", async () => {
    for (const [button, choice, outcome] of [
      ["Pay", "Pay", "Paid"],
      ["Pay", "Use a declined card", "Refused"],
      ["Pay the newer way", "Pay", "status=AUTHORIZED"],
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
    expect((await app.state()).openedExternally).toEqual([]);
  });

  await test.step("closing the window cancels, even against the provider's will, and so does closing the main window", async () => {
    const main = await app.window();
    const status = await press("Pay");
    const provider = await app.page(PROVIDER);
    await provider.getByRole("heading").click();
    await provider.evaluate(() => addEventListener("beforeunload", (event) => event.preventDefault()));
    await (await app.window(PROVIDER)).press("Command+W");
    await expect(status).toHaveText("Cancelled");
    await whenProviderIsGone(app);

    await press("Pay");
    await app.page(PROVIDER);
    await main.act("close");
    await whenProviderIsGone(app);
  });
});
