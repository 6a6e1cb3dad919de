/*
 * Plants one secret in cookies, addresses and a search text, makes the requests that carry it
 * fail, and then searches the log, the debug archive and the error reports for it. Each step first
 * waits for its trace in the log or the reports, so the final search covers text that was really
 * written.
 */
import { failure } from "#dev/service/http/reply.ts";
import { callHost } from "#dev/service/page_host.ts";
import { ERROR_REPORTS, eventsIn } from "#dev/service/routes/error_reports.ts";
import { chooseFromAppMenu, homePage } from "#e2e/desktop.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { TabBar } from "#e2e/tab_bar.ts";
import { unzip } from "#e2e/unzip.ts";

/**
 * A single value is used throughout, so one search at the end finds a leak from whichever step.
 */
const SECRET = "hush7f3a";

test("planted secrets reach neither the log, nor the debug archive, nor the error collector", async ({
  launch,
  service,
}) => {
  test.slow();
  const app = await launch({ flags: { ENABLE_BATCH_DOWNLOAD: true } });
  const home = await homePage(app);
  const reports = () => JSON.stringify(service.requests(ERROR_REPORTS).flatMap(eventsIn));
  // The reply repeats the full address, so the secret also comes back in the error text and not
  // just in the request.
  const refuse = ({ url }: { url: URL }) => failure(404, `Nothing at ${url.href}`);
  await app.setCookies([{ name: "PAUTH", value: SECRET, domain: ".pelko.example" }]);

  await test.step("a blocked navigation", async () => {
    await home.evaluate((url) => location.assign(url), `https://outside.example/in?code=${SECRET}#${SECRET}`);
    // The awaited text stops before the query, where the secret begins.
    await app.waitForLog("Blocked navigation to 'https://outside.example/in");
  });

  await test.step("a signed download that fails", async () => {
    service.route("GET /signed.pdf", refuse);
    await callHost(home, "DownloadService.startBatchDownload", {
      A: [`https://media.pelko.example/signed.pdf?signature=${SECRET}`],
    });
    await app.waitForLog("Download of 'https://media.pelko.example/signed.pdf");
  });

  await test.step("a payment page that does not load", async () => {
    const { A: id } = await callHost(home, "ExternalPaymentService.initializeExternalPayment");
    await callHost(home, "ExternalPaymentService.processExternalPayment", {
      A: id,
      B: `https://bank.invalid/checkout?session=${SECRET}`,
    });
    await expect.poll(reports).toContain("https://bank.invalid/checkout");
    await callHost(home, "ExternalPaymentService.cancelExternalPayment", { A: id });
  });

  await test.step("a short link that is not found", async () => {
    service.route("GET /_ajax/shortlink", refuse);
    // Here the secret is part of the path, so dropping the query and fragment would not be enough
    // to hide it.
    await home.evaluate((url) => void window.open(url), `https://link.pelko.example/${SECRET}`);
    await expect.poll(reports).toContain("/_ajax/shortlink");
  });

  await test.step("a search that fails", async () => {
    const bar = await TabBar.of(app);
    await bar.click(bar.tab("Create a new tab"));
    await expect(bar.page.getByRole("link", { name: "Poster" })).toBeVisible();
    service.route("GET /_ajax/designspec/spec/search", ({ url }) =>
      failure(400, `Cannot search ${url.href}`),
    );
    await bar.page.getByRole("searchbox").fill(SECRET);
    await expect.poll(reports).toContain("HttpBadRequestError");
  });

  await app.scriptDialogAnswer({ button: "Ok" });
  await chooseFromAppMenu(app, "Help", "Troubleshooting", "Save Debug Info...");
  const archive = await unzip(await app.waitFor(({ shownInFolder }) => shownInFolder[0]));
  // This shows that the archived log covers the steps above; an empty one would pass the search
  // below.
  expect(String(archive["main.log"])).toContain("https://bank.invalid/checkout");

  for (const [place, text] of Object.entries({ ...archive, log: app.log(), collector: reports() }))
    expect(String(text).match(`.{0,200}${SECRET}`)?.[0], place).toBeUndefined();
});
