// The pages on which marketing scripts may run. Others show what is private, or are framed by other sites.

export const SIGNALS_GATEWAY_ROOT = "kq7xm2vd";

const LOCALE_PREFIX = /^[a-z]{2,3}(_[a-z0-9]{2,})?$/;
const ROOTS_WITHOUT_SIGNALS = ["settings", "design", "popout", SIGNALS_GATEWAY_ROOT];

export function allowsTagManager(page: URL): boolean {
  return segmentsOf(page)[0] !== "settings" && !page.searchParams.has("embed");
}

export function allowsSignalsGateway(
  page: URL,
  { referrer, webOrigin }: { referrer: string; webOrigin: string },
): boolean {
  const [first = "", second = ""] = segmentsOf(page);
  return (
    page.origin === webOrigin &&
    !ROOTS_WITHOUT_SIGNALS.includes(LOCALE_PREFIX.test(first) ? second : first) &&
    ![...page.searchParams.keys()].some(
      (name) => name === "embed" || name.toLowerCase() === "brandaccesstoken",
    ) &&
    !referrer.includes("/settings")
  );
}

function segmentsOf({ pathname }: URL): string[] {
  return pathname.split("/").filter(Boolean);
}
