// Envelopes as another implementation would write them, without our formats.
import fc from "fast-check";

export const SERVER_READY = { "A?": "R" };

export function execRequest(serviceName: string, methodName: string, data: unknown) {
  return { "A?": "K", a: "r1", b: serviceName, c: methodName, d: "data", data };
}

export function channelRequest(serviceName: string, methodName: string, data: unknown) {
  return { ...execRequest(serviceName, methodName, data), "A?": "S" };
}

/** The id of a request, which a test needs in order to answer it. */
export function idOf(request: unknown): unknown {
  return Reflect.get(Object(request), "a");
}

/**
 * Repeatable messages that range from noise to envelopes of the echo service with one field or the payload
 * spoilt. None opens a channel or announces a new peer, either of which would hide what the others leave behind.
 */
export function malformedMessages(count: number): unknown[] {
  const noise = fc.jsonValue({ maxDepth: 2 });
  const envelope = fc.constantFrom<object>(
    execRequest("EchoService", "echo", { A: "text" }),
    execRequest("EchoService", "connectEcho", {}),
    channelRequest("EchoService", "echo", {}),
    { "A?": "L", a: "r1", b: "F", c: "failed", d: "data", data: {} },
    { "A?": "M", a: "r1" },
    { "A?": "N", a: "r1" },
    { "A?": "O", a: "r1" },
    { "A?": "P", a: "r1" },
    { "A?": "Q", a: "unreadable" },
    { "A?": "T", a: "r1", b: "c1" },
    ...["B", "C"].flatMap((source) => [
      { "A?": "U", a: "c1", b: "data", d: source, data: { A: "text" } },
      { "A?": "V", a: "c1", d: source },
      { "A?": "W", a: "c1", b: "B", c: "failed", d: source },
    ]),
  );
  const key = fc.constantFrom("a", "b", "c", "d", "e", "data");
  const value = fc.oneof(
    noise,
    fc.record({ A: noise }),
    fc.constantFrom(undefined, "__proto__", "constructor"),
  );
  const spoilt = fc
    .tuple(envelope, key, value)
    .map(([fields, name, spoiler]) => ({ ...fields, [name]: spoiler }));
  const unknownKind = fc.record({ "A?": noise.filter((kind) => kind !== SERVER_READY["A?"]) });
  return fc.sample(fc.oneof(noise, unknownKind, { arbitrary: spoilt, weight: 8 }), {
    numRuns: count,
    seed: 1,
  });
}
