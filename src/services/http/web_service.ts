import type { JsonRecord } from "#base/json/type_checker.ts";
import { checkExists } from "#base/preconditions.ts";
import type { Infer, InferInit, JsonObject } from "#base/proto/proto.ts";
import type { FieldMetadata, MessageTable } from "#base/proto/table.ts";
import { FieldLabel } from "#base/proto/types.ts";
import { type ParamValue, UrlBuilder } from "#base/url/url_builder.ts";
import type { HttpService } from "./http_service.ts";
import type { HttpRequestOptions } from "./request_options.ts";

export type HttpClient = Pick<HttpService, "get" | "post" | "delete">;

interface RequestType {
  create(init: object): object;
  serialize(value: object): JsonObject;
}

type Endpoint<Field extends PropertyKey = string> = {
  /** The segments after the service's own. */
  readonly path?: readonly string[];
  /** The method's name in lower case, unless given. */
  readonly requestName?: string;
  readonly response: { deserialize(json: unknown): unknown };
} & (
  | { readonly method: "POST"; readonly request: RequestType }
  | {
      readonly method: "GET" | "DELETE";
      readonly request: RequestType & { init(): MessageTable };
      /** The fields of the request that travel, in order. */
      readonly query?: readonly Field[];
    }
);

/** Holds each endpoint's `query` to the fields of its own request. */
type QueryFields<Endpoints extends Record<string, Endpoint>> = {
  [Name in keyof Endpoints]: { readonly query?: readonly (keyof Infer<Endpoints[Name]["request"]>)[] };
};

export type WebService<Endpoints extends Record<string, Endpoint>> = {
  readonly [Name in keyof Endpoints]: (
    request: InferInit<Endpoints[Name]["request"]>,
  ) => Promise<Infer<Endpoints[Name]["response"]>>;
};

interface ServiceIdentity {
  /** The first segment of every path. */
  readonly base: string;
  readonly serviceName: string;
}

/** Declares the client of one web service as a table of its endpoints, and returns the client's factory. */
export function defineWebService<const Endpoints extends Record<string, Endpoint>>(
  { base, serviceName }: ServiceIdentity,
  endpoints: Endpoints & NoInfer<QueryFields<Endpoints>>,
): (http: HttpClient) => WebService<Endpoints> {
  return (http) => {
    const methods = Object.entries<Endpoint>(endpoints).map(([name, endpoint]) => {
      const httpOpts = { requestName: endpoint.requestName ?? name.toLowerCase(), serviceName };
      const call = async (init: object) =>
        endpoint.response.deserialize(
          await send(http, base, endpoint, endpoint.request.create(init), httpOpts),
        );
      return [name, call];
    });
    return Object.fromEntries(methods);
  };
}

function send(
  http: HttpClient,
  base: string,
  endpoint: Endpoint,
  request: object,
  httpOpts: HttpRequestOptions,
): Promise<JsonRecord> {
  const url = UrlBuilder.joinAndEncodeSegments([base, ...(endpoint.path ?? [])]);
  if (endpoint.method === "POST")
    return http.post(url.toURI(), endpoint.request.serialize(request), httpOpts);

  const { fieldMetadata } = endpoint.request.init();
  for (const name of endpoint.query ?? []) {
    const field = checkExists(fieldMetadata.find((candidate) => candidate.name === name));
    url.withParam(name, toParam(field, Reflect.get(request, name)));
  }
  return endpoint.method === "GET" ? http.get(url.toURI(), httpOpts) : http.delete(url.toURI(), httpOpts);
}

/** Enums travel in their JSON form. */
function toParam({ label, obj: enumType }: FieldMetadata, value: ParamValue): ParamValue {
  if (label === FieldLabel.REQUIRED) checkExists(value);
  if (!enumType || value == null) return value;
  return [value].flat().map((member) => String(enumType.serialize(member)));
}
