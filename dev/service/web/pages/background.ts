import type { Wire } from "../bridge/connection.ts";
import type { Host, Method } from "../bridge/host.ts";
import { messageOf } from "../views/parts.ts";

const RELAY_NAME = "pelko-background";
const RELAY_TIMEOUT_MS = 10_000;

/** The hidden page. It allows recording, and makes calls for the tabs to services that only it is offered. */
export async function backgroundPage(host: Host): Promise<undefined> {
  const relay = new BroadcastChannel(RELAY_NAME);
  relay.onmessage = async ({ data: { id, method, request } }) => {
    try {
      relay.postMessage({ answers: id, response: await host.call(method, request) });
    } catch (error) {
      relay.postMessage({ answers: id, error: messageOf(error) });
    }
  };
  await host.callIfOffered("RecordingControlsService.setAdminPermission", { A: true });
  return undefined;
}

export async function callFromBackground(method: Method, request: Wire): Promise<Wire> {
  const id = crypto.randomUUID();
  const relay = new BroadcastChannel(RELAY_NAME);
  const { promise, resolve, reject } = Promise.withResolvers<Wire>();
  const timer = setTimeout(() => reject(new Error("The background page isn’t running.")), RELAY_TIMEOUT_MS);
  relay.onmessage = ({ data: { answers, response, error } }) => {
    if (answers !== id) return;
    if (response) resolve(response);
    else reject(new Error(error));
  };
  relay.postMessage({ id, method, request });
  try {
    return await promise;
  } finally {
    clearTimeout(timer);
    relay.close();
  }
}
