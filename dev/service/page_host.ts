// For tests: reach the host from any page of the service, with raw wire JSON.
import type { JSHandle, Page } from "playwright-core";
import type { Channel, Wire } from "./web/bridge/connection.ts";
import type { Host, Method } from "./web/bridge/host.ts";

/** Waits until the page is drawn and connected. */
async function hostOf(page: Page): Promise<JSHandle<Host>> {
  // Hidden pages get no animation frames, by which Playwright polls otherwise.
  await page.waitForFunction(() => globalThis.pelkoHost !== undefined, undefined, { polling: 25 });
  return page.evaluateHandle(
    () => globalThis.pelkoHost ?? Promise.reject(new Error("The page has navigated.")),
  );
}

/** Rejects with the error's type and message, as in "METHOD_NOT_FOUND: ...". */
export async function callHost(page: Page, method: Method, request: Wire = {}): Promise<Wire> {
  return (await hostOf(page)).evaluate((host, call) => host.call(call.method, call.request), {
    method,
    request,
  });
}

export async function hostCapabilities(page: Page): Promise<Wire> {
  return (await hostOf(page)).evaluate((host) => host.capabilities);
}

export async function hostOffers(page: Page, method: Method): Promise<boolean> {
  return (await hostOf(page)).evaluate((host, name) => host.offers(name), method);
}

export async function openHostChannel(page: Page, method: Method, request: Wire = {}) {
  const handle: JSHandle<Channel> = await (await hostOf(page)).evaluateHandle(
    (host, call) => host.openChannel(call.method, call.request),
    { method, request },
  );
  return {
    received: () => handle.evaluate((channel) => channel.received),
    ended: () => handle.evaluate((channel) => channel.ended),
    send: (payload: Wire) => handle.evaluate((channel, wire) => channel.send(wire), payload),
    complete: () => handle.evaluate((channel) => channel.complete()),
  };
}
