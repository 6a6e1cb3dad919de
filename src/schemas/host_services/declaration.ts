// A service of the page bridge is declared once, with the functions of this file. Its capability record, the
// type of its server, its registration and its client all follow from that declaration.
import type { Observable } from "rxjs";
import * as Proto from "#base/proto/proto.ts";

/** A request or response without fields. Callers pass nothing for it, and handlers return nothing. */
export const Empty = Proto.createMessage(() => ({}));
export type Empty = Proto.Infer<typeof Empty>;

interface MethodSlot<IsOptional extends boolean> {
  /** The number of the method's field in the capability record. */
  readonly tag: number;
  /** Whether a server may lack the method. */
  readonly isOptional: IsOptional;
}

export interface UnaryMethod<Request = unknown, Response = unknown, IsOptional extends boolean = boolean>
  extends MethodSlot<IsOptional> {
  readonly kind: "unary";
  readonly request: Proto.Codec<Request>;
  readonly response: Proto.Codec<Response>;
}

interface ChannelMessages<Request, ToClient, ToServer> {
  /** What opens the channel. */
  readonly request: Proto.Codec<Request>;
  readonly toClient: Proto.Codec<ToClient>;
  readonly toServer: Proto.Codec<ToServer>;
}

export interface ChannelMethod<Request = unknown, ToClient = unknown, ToServer = unknown>
  extends MethodSlot<true>,
    ChannelMessages<Request, ToClient, ToServer> {
  readonly kind: "channel";
}

export interface UnservedMethod extends MethodSlot<true> {
  readonly kind: "unserved";
}

export type Method = UnaryMethod | ChannelMethod | UnservedMethod;
export type Methods = Readonly<Record<string, Method>>;

export interface Service<M extends Methods = Methods> {
  readonly serviceName: string;
  readonly methods: M;
  /** The format of the record that names the service and each method that a server offers. */
  readonly capabilities: Proto.Codec<CapabilityRecord<M>>;
}

export interface HostService<Key extends string = string, M extends Methods = Methods> extends Service<M> {
  /** The name and number of the service's field in `HostCapabilities`. */
  readonly key: Key;
  readonly tag: number;
}

/*#__NO_SIDE_EFFECTS__*/
export function requiredMethod<Request, Response>(
  tag: number,
  request: Proto.Codec<Request>,
  response: Proto.Codec<Response>,
): UnaryMethod<Request, Response, false> {
  return { kind: "unary", tag, isOptional: false, request, response };
}

/*#__NO_SIDE_EFFECTS__*/
export function optionalMethod<Request, Response>(
  tag: number,
  request: Proto.Codec<Request>,
  response: Proto.Codec<Response>,
): UnaryMethod<Request, Response, true> {
  return { kind: "unary", tag, isOptional: true, request, response };
}

/** A streaming method. Every one is optional, since not every peer can stream. */
/*#__NO_SIDE_EFFECTS__*/
export function optionalChannel<Request, ToClient, ToServer>(
  tag: number,
  messages: ChannelMessages<Request, ToClient, ToServer>,
): ChannelMethod<Request, ToClient, ToServer> {
  return { kind: "channel", tag, isOptional: true, ...messages };
}

/** A method that only other hosts serve: it has a field in the capability record, but no messages here. */
/*#__NO_SIDE_EFFECTS__*/
export function unservedMethod(tag: number): UnservedMethod {
  return { kind: "unserved", tag, isOptional: true };
}

/** Declares a service that `HostCapabilities` does not list, such as one that a page serves. */
/*#__NO_SIDE_EFFECTS__*/
export function declareService<M extends Methods>(serviceName: string, methods: M): Service<M> {
  const capabilities: Proto.Codec<unknown> = Proto.createMessage(() => {
    const fields: Record<string, Proto.Field> = { serviceName: Proto.requiredString(1) };
    for (const [name, { tag, isOptional }] of Object.entries(methods))
      fields[name] = isOptional ? Proto.optionalString(tag) : Proto.requiredString(tag);
    return fields;
  });
  // The fields were made from `M`, which the compiler cannot follow.
  return { serviceName, methods, capabilities: capabilities as Proto.Codec<CapabilityRecord<M>> };
}

/*#__NO_SIDE_EFFECTS__*/
export function declareHostService<const Key extends string, M extends Methods>(
  serviceName: string,
  field: { key: Key; tag: number },
  methods: M,
): HostService<Key, M> {
  return { ...declareService(serviceName, methods), ...field };
}

type Flatten<T> = { [K in keyof T]: T[K] } & {};
type RequiredNames<M extends Methods> = {
  [K in keyof M]: M[K]["isOptional"] extends false ? K : never;
}[keyof M];
/** Of the members, one per method, makes optional those whose methods are. */
type ByPresence<M extends Methods, Members> = Flatten<
  Pick<Members, RequiredNames<M> & keyof Members> & Partial<Omit<Members, RequiredNames<M>>>
>;
type Served<M extends Methods> = { [K in keyof M]: M[K] extends UnservedMethod ? never : K }[keyof M];
type IsEmpty<Message> = [keyof Message] extends [never] ? true : false;

type CapabilityRecord<M extends Methods> = { readonly serviceName: string } & ByPresence<
  M,
  { readonly [K in keyof M]: string }
>;

/** A service's capability record: per method, the name to call it by, if it is offered. */
export type Capabilities<S extends Service> = CapabilityRecord<S["methods"]>;

type Handler<M> =
  M extends UnaryMethod<infer Request, infer Response>
    ? (
        request: Request,
      ) => IsEmpty<Response> extends true ? void | Promise<void> : Response | Promise<Response>
    : M extends ChannelMethod<infer Request, infer ToClient, infer ToServer>
      ? (request: Request, inbound: Observable<ToServer>) => Observable<ToClient>
      : never;

/** What serves a service: `class ThemeServiceServer implements Server<typeof ThemeService>`. */
export type Server<S extends Service> = ByPresence<
  S["methods"],
  { [K in Served<S["methods"]>]: Handler<S["methods"][K]> }
>;

type Caller<M, Options> =
  M extends UnaryMethod<infer Request, infer Response>
    ? (
        ...args: IsEmpty<Request> extends true
          ? [request?: Request, options?: Options]
          : [request: Request, options?: Options]
      ) => IsEmpty<Response> extends true ? Promise<void> : Promise<Response>
    : M extends ChannelMethod<infer Request, infer ToClient, infer ToServer>
      ? (request: Request, outbound: Observable<ToServer>) => Observable<ToClient>
      : never;

/** One function per method, for the side that calls. `Options` is what a unary call takes after its request. */
export type Callers<S extends Service, Options> = ByPresence<
  S["methods"],
  { readonly [K in Served<S["methods"]>]: Caller<S["methods"][K], Options> }
>;
