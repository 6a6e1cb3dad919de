/*
 * Clicks through the controls on two pages and checks that the application's own message formats
 * accept what each one sends. A page's message goes through its bridge to an exposed function in
 * the test process, then to a host peer whose methods all refuse. The refusal travels back the
 * same way and shows up in the card's status.
 */
import { expect, type Page } from "@playwright/test";
import { signedInCookies } from "#dev/service/cookies.ts";
import { member } from "#dev/service/http/request.ts";
import { test } from "#e2e/service_in_browser.ts";
import { HOST_SERVICES } from "#schemas/host_services/capabilities/host_capabilities.ts";
import { registerHostServices } from "#services/host_rpc/host_services.ts";
import { createPeer, MemoryMessageBus } from "#services/host_rpc/testing/connected_peers.ts";

/** Connects a page to our own bridge, where every method exists and fails once it has read its request. */
async function attachHost(page: Page): Promise<void> {
  const host = createPeer();
  const refuse = () => Promise.reject(new Error("understood"));
  const servers = HOST_SERVICES.map(({ key, methods }) => [
    key,
    Object.fromEntries(Object.keys(methods).map((name) => [name, refuse])),
  ]);
  registerHostServices(host.registry, Object.fromEntries(servers));

  // Resolvers wait here under the request's field a, which the answer repeats, so answers may
  // arrive in any order.
  const answers = new Map<unknown, (answer: unknown) => void>();
  // What the host sends comes out at this peer, whose listener hands it to the waiting request.
  host.bus.peer = new MemoryMessageBus();
  host.bus.peer.setListener((answer) => answers.get(member(answer, "a"))?.(answer));
  await page.exposeFunction("askHost", (request: unknown) => {
    host.bus.receive(request);
    return new Promise((resolve) => answers.set(member(request, "a"), resolve));
  });
  await page.addInitScript(() => {
    const requestMessagePort = (token: string) => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = async ({ data }) => port1.postMessage(await Reflect.get(window, "askHost")(data));
      postMessage(token, origin, [port2]);
    };
    Object.assign(window, { ElectronBridge: { requestMessagePort, onPageBuildIdentityReady() {} } });
  });
}

test("the application's formats can read what each control sends", async ({ page }) => {
  await page.context().addCookies(signedInCookies());
  const background = await page.context().newPage();
  // Both bridges must be attached before either page navigates, since init scripts apply to later
  // loads only.
  await Promise.all([attachHost(page), attachHost(background)]);
  await background.goto("/_desktop-background-service");
  await expect(background.getByText("understood")).toBeVisible();
  await page.goto("/settings/desktop");
  await expect(page.getByRole("button", { name: "Export as PNG" })).toBeVisible();

  for (const card of await page.getByRole("region").all()) {
    for (const button of await card.getByRole("button").all()) {
      // A dispatched event skips Playwright's own checks, so the test itself waits until the
      // button is enabled.
      await expect(button).toBeEnabled();
      await button.dispatchEvent("click");
      // This text comes from the method itself, so seeing it means that the request was read. The
      // button's label tells which control failed.
      await expect(card.getByRole("status"), await button.innerText()).toHaveText(/understood/);
    }
  }
});
