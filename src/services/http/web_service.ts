import { isObject } from "#base/guards.ts";
import type { JsonRecord } from "#base/json/type_checker.ts";
import { checkArgument, checkExists } from "#base/preconditions.ts";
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

/** A message, as against a union: its fields can be looked up by name. */
interface MessageRequestType extends RequestType {
  init(): MessageTable;
}

/** A fixed text, or a field of the request. Nothing is sent unless the field's value has the format. */
type PathSegment<Field extends PropertyKey> = string | { readonly field: Field; readonly format: RegExp };

type Endpoint<Field extends PropertyKey = string> = {
  /** The segments after the service's own. */
  readonly path?: readonly PathSegment<Field>[];
  /** The method's name in lower case, unless given. */
  readonly requestName?: string;
  readonly response: { deserialize(json: unknown): unknown };
} & (
  | { readonly method: "POST"; readonly request: RequestType; readonly body?: undefined }
  | {
      readonly method: "POST";
      readonly request: MessageRequestType;
      /** The field of the request that travels, where the rest is only an envelope. */
      readonly body: Field;
    }
  | {
      readonly method: "GET" | "DELETE";
      readonly request: MessageRequestType;
      /** The fields of the request that travel, in order. */
      readonly query?: readonly Field[];
    }
);

/** Holds the fields that each endpoint names to those of its own request. */
type OwnFields<Endpoints extends Record<string, Endpoint>> = {
  [Name in keyof Endpoints]: Endpoint<keyof Infer<Endpoints[Name]["request"]>>;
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
  endpoints: Endpoints & NoInfer<OwnFields<Endpoints>>,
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
  const segments = (endpoint.path ?? []).map((segment) => toSegment(segment, request));
  const url = UrlBuilder.joinAndEncodeSegments([base, ...segments]);
  if (endpoint.method === "POST") {
    const json = endpoint.request.serialize(request);
    const body =
      endpoint.body !== undefined ? json[fieldOf(endpoint.request, endpoint.body).key.primary] : json;
    checkArgument(isObject(body));
    return http.post(url.toURI(), body, httpOpts);
  }

  for (const name of endpoint.query ?? []) {
    url.withParam(name, toParam(fieldOf(endpoint.request, name), Reflect.get(request, name)));
  }
  return endpoint.method === "GET" ? http.get(url.toURI(), httpOpts) : http.delete(url.toURI(), httpOpts);
}

function fieldOf(request: MessageRequestType, name: string): FieldMetadata {
  return checkExists(request.init().fieldMetadata.find((field) => field.name === name));
}

function toSegment(segment: PathSegment<string>, request: object): string {
  if (typeof segment === "string") return segment;
  const value: unknown = Reflect.get(request, segment.field);
  checkArgument(typeof value === "string" && segment.format.test(value));
  return value;
}

/** Enums travel in their JSON form. */
function toParam({ label, obj: enumType }: FieldMetadata, value: ParamValue): ParamValue {
  if (label === FieldLabel.REQUIRED) checkExists(value);
  if (!enumType || value == null) return value;
  return [value].flat().map((member) => String(enumType.serialize(member)));
}
