import { net } from "electron";
import { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import { createHttpService, type HttpService } from "#services/http/http_service.ts";
import type { RequestSpanSources } from "#services/http/request_spans.ts";
import { NetEngine } from "./net_engine.ts";

/** The main process's client of one server. It can send only once the application is ready. */
export function createServerHttpService({
  baseUrl,
  clientAppName,
  startHttpRequestSpan,
}: {
  baseUrl: string;
  clientAppName: string;
} & Pick<RequestSpanSources, "startHttpRequestSpan">): HttpService {
  return createHttpService({
    config: HttpClientConfig.create({
      app: clientAppName,
      serverRoot: baseUrl,
      enableTelemetrySdkTracing: true,
    }),
    engine: new NetEngine({ net }),
    startHttpRequestSpan,
  });
}
