/*
 * Drives NetEngine without a network: event emitters stand for Electron's request and response,
 * and the tests emit their events by hand. `send` starts the exchange and hands out both sides
 * with the pending result. The tests cover a full answer, the ways either side can fail, the time
 * limit, and requests that are refused.
 */
import { EventEmitter } from "node:events";
import type { ClientRequest } from "electron";
import { describe, expect, it, vi } from "vitest";
import { type EngineRequest, NetworkRequestError, TimeoutError } from "#services/http/engine.ts";
import { NetEngine } from "./net_engine.ts";

/** Starts a request whose events the test then plays by hand. */
function send(overrides: Partial<EngineRequest> = {}) {
  const outgoing = Object.assign(new EventEmitter(), {
    abort: vi.fn(),
    setHeader: vi.fn(),
    write: vi.fn(),
    end: vi.fn(),
  });
  const incoming = Object.assign(new EventEmitter(), {
    statusCode: 500,
    headers: { etag: "v1", "set-cookie": ["a", "b"] },
  });
  // The engine uses no more of a request than this.
  const request = vi.fn(() => outgoing as EventEmitter as ClientRequest);
  // Tests emit as soon as `send` returns, so the engine must have attached its listeners by then.
  // An "error" event without a listener would throw out of `emit`.
  const result = new NetEngine({ net: { request } }).requestText({
    method: "POST",
    url: "https://a.example/",
    ...overrides,
  });
  return { request, outgoing, incoming, result };
}

describe("NetEngine", () => {
  it("sends with the session's cookies and resolves for any status, decoding across chunks", async () => {
    const { request, outgoing, incoming, result } = send({
      withCredentials: true,
      headers: { a: "1", b: undefined },
      body: "text",
    });
    outgoing.emit("response", incoming);
    // "é" takes two bytes and "€" three, so the text arrives as five chunks that are not valid
    // UTF-8 on their own. Decoding them one by one would garble it.
    for (const byte of Buffer.from("é€")) incoming.emit("data", Buffer.of(byte));
    incoming.emit("end");
    const response = await result;

    expect(request).toHaveBeenCalledWith(
      expect.objectContaining({ useSessionCookies: true, credentials: "include" }),
    );
    expect([outgoing.setHeader.mock.calls, outgoing.write.mock.calls, outgoing.end.mock.calls]).toEqual([
      [["a", "1"]],
      [["text"]],
      [[]],
    ]);
    expect(response).toMatchObject({ status: 500, body: "é€" });
    // Three cases: a name is found whatever its case, a header with a list of values gives null,
    // and an absent one gives undefined.
    expect(["ETag", "set-cookie", "age"].map(response.getResponseHeader)).toEqual(["v1", null, undefined]);
  });

  it.each([
    ["outgoing", "error", new Error("net::ERR_FAILED"), new NetworkRequestError("net::ERR_FAILED")],
    ["outgoing", "error", new RangeError("other"), new RangeError("other")],
    ["outgoing", "abort", undefined, new Error("NetEngine request aborted.")],
    ["incoming", "aborted", undefined, new Error("NetEngine response aborted.")],
    ["incoming", "error", new RangeError("cut off"), new RangeError("cut off")],
  ] as const)("fails on the %s side's %s (%s)", async (side, event, argument, expected) => {
    const exchange = send();
    exchange.outgoing.emit("response", exchange.incoming);
    exchange[side].emit(event, argument);
    await expect(exchange.result).rejects.toStrictEqual(expected);
  });

  it.each([
    ["", 1],
    ["a long upload", 0],
  ])("treats a time-out of 0 as a limit, and still delivers a body (%j)", async (body, aborts) => {
    const { incoming, outgoing, result } = send({ body, timeout: 0 });
    // Aborting makes the request emit "abort", whose handler rejects too. The caller must still
    // see the TimeoutError.
    outgoing.abort.mockImplementation(() => outgoing.emit("abort"));
    await expect(result).rejects.toStrictEqual(new TimeoutError("NetEngine"));
    // Without a body the request is aborted at once. With one, the caller gets the error but the
    // upload goes on, and the abort waits for the response emitted below.
    expect(outgoing.abort).toHaveBeenCalledTimes(aborts);

    outgoing.emit("response", incoming);
    await Promise.resolve();
    expect(outgoing.abort).toHaveBeenCalledOnce();
  });

  it.each([{ onUploadProgress() {} }, { body: new Blob() }])(
    "refuses %o before sending",
    async (unsupported) => {
      const { request, result } = send(unsupported);
      await expect(result).rejects.toThrow("NetEngine does not support");
      expect(request).not.toHaveBeenCalled();
    },
  );
});
