/*
 * Races two requests for the same client configuration and reads the region from the body that
 * arrives first. The body decides, not the server that sent it, so the global server may well
 * answer CHINA. A bad body from the winner rejects at once, without waiting for the other server.
 */
import { toError } from "#base/guards.ts";
import type { JsonRecord } from "#base/json/type_checker.ts";
import { checkExists } from "#base/preconditions.ts";
import type { HttpService } from "#services/http/http_service.ts";
import { Region } from "./region.ts";

type Client = Pick<HttpService, "get">;

/** Asks both regions' servers where the user is, since either may be unreachable. The first answer decides. */
export async function probeRegion(deps: {
  cnHttpService: Client;
  globalHttpService: Client;
  logInfo: (message: string) => void;
}): Promise<Region> {
  const failures: string[] = [];
  async function ask(label: string, httpService: Client) {
    try {
      return { label, body: await httpService.get("/clientconfig/ios") };
    } catch (error) {
      // Noted before the rethrow, so that the list holds both messages by the time the combined
      // error is built.
      failures.push(toError(error).message);
      throw error;
    }
  }

  // Promise.any passes over one rejection while the other request is pending, where Promise.race
  // would fail with it.
  const { label, body } = await Promise.any([
    ask("China", deps.cnHttpService),
    ask("Global", deps.globalHttpService),
  ]).catch((cause) => {
    throw new Error(`Failed to fetch client config (${failures.join(", ")}).`, { cause });
  });
  const region = readRegion(body);
  deps.logInfo(`Loaded '${region}' region from '${label}' server`);
  return region;
}

function readRegion(body: JsonRecord): Region {
  const name = checkExists(body.region, "Expected 'region' field to be set but it is not.");
  if (typeof name !== "string") {
    throw new TypeError(`Expected 'region' to be 'string' but found '${typeof name}' instead.`);
  }
  // Also keeps out "1" and "2", which the numeric enum's reverse mapping would turn into names
  // instead of regions.
  if (name !== "CHINA" && name !== "GLOBAL") throw new TypeError(`Unknown '${name}' region.`);
  return Region[name];
}
