/*
 * Checks request and response calls from both ends of a bridge. Most cases use one peer and play
 * the other side by hand: they feed raw messages in through `bus.receive` and compare what lands
 * in `bus.posted`, which pins down the wire form. Served calls need a `settle` before the answer
 * shows, while protocol messages such as complaints are answered synchronously. Connected pairs
 * serve where both bridges must take part.
 */
import { NEVER } from "rxjs";
import { describe, expect, it, vi } from "vitest";
import { ExecErrorType, ExecErrorType2 } from "#schemas/bridge/envelopes.ts";
import { LegacyExecResult } from "#schemas/bridge/legacy_exec.ts";
import { type EchoMessage, EchoService } from "#schemas/host_services/diagnostics/echo.ts";
import { NoopSpan, NoopTracer } from "#services/telemetry/tracing/noop.ts";
import { createGuestClient } from "../client.ts";
import { isBridgeGone } from "../errors.ts";
import { registerGuestService } from "../service_definition.ts";
import { connectPeers, createPeer } from "../testing/connected_peers.ts";
import { settle } from "../testing/observe.ts";
import { execRequest, idOf, malformedMessages, SERVER_READY } from "../testing/wire_messages.ts";
import { handleRequest } from "./legacy_requests.ts";

/**
 * The data picks the outcome: an `Error`, a thrown string, an answer that lacks its required field
 * and so can't be serialized, or a plain echo.
 */
function echo({ data }: EchoMessage): EchoMessage {
  if (data === "throw") throw new Error("broken");
  if (data === "throw text") throw data;
  return data === "answer badly" ? JSON.parse("{}") : { data };
}

/**
 * Registering on a peer that is passed in lets a test add the service to one end of a pair, or
 * twice to one registry.
 */
function createServer(peer = createPeer()) {
  // `connectEcho` is there so that a request can name a method that exists but is of the wrong
  // kind.
  registerGuestService(peer.registry, EchoService, { echo, connectEcho: () => NEVER });
  return peer;
}

describe("serving calls", () => {
  // The request names "body" in `d` and carries its payload there. The answer names its own key,
  // "data", and isn't bound to the request's choice.
  it("reads the payload under the key that the envelope names", async () => {
    const { bus } = createServer();
    bus.receive({ "A?": "K", a: "r1", b: "EchoService", c: "echo", d: "body", body: { A: "hi" } });
    await settle();
    expect(bus.posted).toEqual([{ "A?": "L", a: "r1", d: "data", data: { A: "hi" } }]);
  });

  // Code C stands for an unknown service, D for a method that is missing or of the wrong kind, E
  // for data that doesn't fit the message, and F for a failure while executing. A wrong name is
  // only answered, while the failures after the lookup are also reported on the serving side.
  it.each([
    ["Other", "echo", {}, "C", 'Service "Other" not found.', false],
    ["EchoService", "other", {}, "D", 'Method "other" not found on service "EchoService".', false],
    ["EchoService", "connectEcho", {}, "D", 'Method "connectEcho" is not a request/response method.', false],
    ["EchoService", "echo", undefined, "E", "Expected raw message to have data value for key 'data'.", true],
    ["EchoService", "echo", "text", "F", "Expected data value to be an 'object'; received a 'string'", true],
    ["EchoService", "echo", { A: 1 }, "E", expect.stringContaining("found: number"), true],
    ["EchoService", "echo", { A: "throw" }, "F", "broken", true],
    ["EchoService", "echo", { A: "throw text" }, "F", "Failed to execute method.", true],
    ["EchoService", "echo", { A: "answer badly" }, "E", expect.stringContaining("found: undefined"), true],
  ])("answers %s.%s(%j) with error %s", async (serviceName, methodName, data, letter, text, isReported) => {
    const { bus, errors } = createServer();
    bus.receive(execRequest(serviceName, methodName, data));
    await settle();
    // A failed answer still carries an empty payload under the key it names.
    expect(bus.posted).toEqual([{ "A?": "L", a: "r1", b: letter, c: text, d: "data", data: {} }]);
    const tags = new Map(Object.entries({ requestId: "r1", serviceName, methodName }));
    expect(errors.reports.map(({ params }) => params)).toEqual(isReported ? [{ tags }] : []);
  });

  it("refuses a second service of one name", () => {
    // The inner call has already registered the service on this peer, so the outer one meets its
    // own name in the registry.
    expect(() => createServer(createServer())).toThrow("invalid state");
  });

  // In this form the payload is JSON text, and the outcome is A with the result or B with a code
  // and a message. A method that throws gives a code without its text, unlike in the newer form.
  it.each([
    ["echo", '{"A":"hi"}', { "A?": "A", A: '{"A":"hi"}' }],
    ["other", "{}", { "A?": "B", A: "D", B: 'Method "other" not found on service "EchoService".' }],
    ["echo", "{", { "A?": "B", A: "A", B: "Failed to parse request JSON" }],
    ["echo", '{"A":"throw"}', { "A?": "B", A: "E" }],
  ])("answers %s(%s) in the older form", async (methodName, jsonData, wire) => {
    const { registry, errors } = createServer();
    const result = await handleRequest(
      { serviceName: "EchoService", methodName, jsonData },
      { registry, errorService: errors },
    );
    expect(LegacyExecResult.serialize(result)).toEqual(wire);
  });
});

describe("making calls", () => {
  // The second call is answered before the first, so matching by order would swap the results.
  it("matches answers by id, and drops those that nobody awaits", async () => {
    const { bus, bridge } = createPeer();
    const calls = [
      bridge.exec("S", "first", {}, { traceContext: "00-1-2-01" }),
      bridge.exec("S", "second", {}),
    ];
    expect(bus.posted[0]).toEqual({
      "A?": "K",
      a: expect.any(String),
      b: "S",
      c: "first",
      d: "data",
      e: "00-1-2-01",
      data: {},
    });

    bus.receive({ "A?": "L", a: "unknown", d: "data", data: {} });
    // A message text without an error type in `b` doesn't make a failure, so this call still
    // resolves with its data.
    bus.receive({
      "A?": "L",
      a: idOf(bus.posted[1]),
      c: "no failure without a type",
      d: "data",
      data: { A: 2 },
    });
    bus.receive({ "A?": "L", a: idOf(bus.posted[0]), d: "data", data: { A: 1 } });
    expect(await Promise.all(calls)).toEqual([{ A: 1 }, { A: 2 }]);
    // Still just the two requests: the answer with an unknown id caused no complaint to the peer.
    expect(bus.posted).toHaveLength(2);
  });

  // A type sent by the peer is turned into the older `type` as well, so G, the gone bridge,
  // becomes TIMEOUT. The last two rows fail while the answer is read: absent data gives an
  // `ExecError`, but data of the wrong kind gives a plain error without a type.
  it.each([
    [{ b: "C", c: "gone" }, "[ExecError:SERVICE_NOT_FOUND:m] gone", ExecErrorType.SERVICE_NOT_FOUND],
    [{ b: "A", c: "odd" }, "[ExecError:UNKNOWN:m] odd", ExecErrorType.UNKNOWN],
    [
      { b: "F", c: "Request Failed for Proto Login {password: x}" },
      "[ExecError:METHOD_EXECUTION_ERROR:m] Request Failed for Proto, with sensitive data",
      ExecErrorType.METHOD_ERROR,
    ],
    [
      { b: "G", c: "Request Failed for Proto A\npassword" },
      "[ExecError:BRIDGE_GONE:m] Request Failed for Proto A\npassword",
      ExecErrorType.TIMEOUT,
    ],
    [
      {},
      "[ExecError:METHOD_SERIALIZATION_ERROR:m] Expected raw message to have data value for key 'data'.",
      ExecErrorType.METHOD_ERROR,
    ],
    [{ data: 1 }, "Expected data value to be an 'object'; received a 'number'", undefined],
  ])("fails a call that is answered with %j", async (fields, message, type) => {
    const { bus, bridge, errors } = createPeer();
    // The handler is attached before the answer arrives and reduces the error to the two fields
    // that are compared.
    const call = bridge.exec("S", "m", {}).catch((error) => [error.message, error.type]);
    bus.receive({ "A?": "L", a: idOf(bus.posted[0]), d: "data", ...fields });
    expect(await call).toEqual([message, type]);
    // The caller gets the failure by rejection, so the bridge doesn't report it a second time.
    expect([bridge.pendingCount, errors.reports]).toEqual([0, []]);
  });

  // A function can't be cloned, so posting throws after the call was set up. Its entry must go,
  // since no answer would ever remove it.
  it("forgets a call that can't be posted", async () => {
    const { bridge } = createPeer();
    await expect(bridge.exec("S", "m", { uncopyable() {} })).rejects.toThrow("could not be cloned");
    expect(bridge.pendingCount).toBe(0);
  });

  // A ready message from the server means that a new peer has taken the old one's place, and the
  // new one knows nothing of earlier calls.
  it.each(["replaced", "destroyed"])("fails pending calls once the peer is %s", async (reason) => {
    const { bus, bridge } = createPeer();
    const call = bridge.exec("S", "m", {}).catch((error) => error);
    if (reason === "replaced") bus.receive(SERVER_READY);
    else bus.destroyPeer();

    const error = await call;
    // Here the error names service and method, S:m, where a failure that the peer answered names
    // the method alone.
    expect(error.message).toBe(
      `[ExecError:BRIDGE_GONE:S:m] EXEC_REQUEST failed to be completed by server that has already been ${reason}.`,
    );
    expect([isBridgeGone(error), error.type2, bridge.pendingCount]).toEqual([
      true,
      ExecErrorType2.BRIDGE_GONE,
      0,
    ]);
  });

  it("marks the span of a failed call with the type of its error", async () => {
    const span = new NoopSpan();
    const setAttribute = vi.spyOn(span, "setAttribute");
    const tracer = new NoopTracer();
    // The callback is the last argument, whether or not options come before it, so the stub
    // accepts both forms and runs it with the watched span.
    tracer.runRootAsync = (_name, ...args) => (args.length === 1 ? args[0] : args[1])(span);
    await expect(connectPeers({ tracer }).page.bridge.exec("S", "m", {})).rejects.toThrow("not found");
    expect(setAttribute).toHaveBeenCalledWith("error.type", "6");
  });
});

describe("other messages", () => {
  // The first two rows are probes, whose answers repeat the id. The others can't be read or have
  // no receiver, and are answered with a complaint, Q, that carries the reason.
  it.each([
    [
      { "A?": "O", a: "r1" },
      { "A?": "P", a: "r1" },
    ],
    [
      { "A?": "M", a: "r1" },
      { "A?": "N", a: "r1" },
    ],
    [{ "A?": "Z" }, { "A?": "Q", a: expect.stringContaining("Unknown oneof") }],
    [
      { "A?": "K", a: "r1", b: "S", c: "m", data: {} },
      { "A?": "Q", a: expect.stringContaining('key "d"') },
    ],
    [{ type: "PROXIED_SERVER_MESSAGE" }, { "A?": "Q", a: expect.any(String) }],
  ])("answers %j at once", (message, answer) => {
    const { bus } = createPeer();
    bus.receive(message);
    expect(bus.posted).toEqual([answer]);
  });

  // Answering a complaint with a complaint would let two peers go on forever. The second message
  // has no text, so a default is reported.
  it("reports the peer's complaint, and neither throws nor answers it", () => {
    const { bus, errors } = createPeer();
    bus.receive({ "A?": "Q", a: "unreadable" });
    bus.receive({ "A?": "Q" });
    expect([errors.messages, bus.posted]).toEqual([["unreadable", "Invalid message."], []]);
  });

  // With a receiver in place, the message that drew a complaint above is passed on and gets no
  // answer.
  it("hands a proxied message to its receiver", () => {
    const proxied: object[] = [];
    const { bus } = createPeer({ handleProxiedServerMessage: (message) => proxied.push(message) });
    bus.receive({ type: "PROXIED_SERVER_MESSAGE" });
    expect([proxied, bus.posted]).toEqual([[{ type: "PROXIED_SERVER_MESSAGE" }], []]);
  });

  // The host may complain about the bad messages, but the exchange must die out for `settle` to
  // leave both peers idle.
  it("never lets malformed messages start an endless exchange between two peers", async () => {
    const { host, page } = connectPeers();
    createServer(host);
    for (const message of malformedMessages(2000)) page.bus.postMessage(message);
    await settle();
    // A normal call afterwards shows that the flood left both bridges in working order.
    expect(await createGuestClient(EchoService, page.bridge).echo({ data: "hi" })).toEqual({ data: "hi" });
    expect([host.bridge.pendingCount, page.bridge.pendingCount]).toEqual([0, 0]);
  });
});
