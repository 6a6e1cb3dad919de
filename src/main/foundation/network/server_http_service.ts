import { net } from "electron";
import { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import { createHttpService, type HttpService } from "#services/http/http_service.ts";
import { NetEngine } from "./net_engine.ts";

/** The main process's client of one server. It can send only once the application is ready. */
export function createServerHttpService({
  baseUrl,
  clientAppName,
}: {
  baseUrl: string;
  clientAppName: string;
}): HttpService {
  return createHttpService({
    config: HttpClientConfig.create({ app: clientAppName, serverRoot: baseUrl }),
    engine: new NetEngine({ net }),
  });
}
