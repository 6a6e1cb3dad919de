// The browser cannot be taught new schemes, so requests for them go to a loopback server of the shell.
import { world } from "./link.ts";

function viaGateway(address: string | URL): string | undefined {
  const text = String(address);
  const isCustom = world.schemes.some((scheme) => text.startsWith(`${scheme}:`));
  return isCustom ? world.schemeGateway + encodeURIComponent(text) : undefined;
}

export function redirectCustomSchemes(): void {
  const { fetch } = window;
  window.fetch = async (input, init) => {
    const url = viaGateway(input instanceof Request ? input.url : input);
    if (!url) return fetch(input, init);
    if (!(input instanceof Request)) return fetch(url, init);
    const { method, headers, signal } = input;
    return fetch(url, { method, headers, signal, body: input.body && (await input.blob()), ...init });
  };

  const { open } = XMLHttpRequest.prototype;
  XMLHttpRequest.prototype.open = function (method: string, url: string | URL, ...rest: unknown[]) {
    Reflect.apply(open, this, [method, viaGateway(url) ?? url, ...rest]);
  };
}
