/*
 * Checks the life of a channel: opening it, passing values both ways, and ending it by completion,
 * failure or loss of the peer. A channel joins two streams, one for each direction, and the cases
 * observe the receiving end of both. They also check what stays behind, since a channel that ended
 * must keep neither a pending entry nor a subscription to its sources. Cases with a lone peer feed
 * in raw messages and compare the answers.
 */
import { BehaviorSubject, NEVER, type Observable, of, Subject } from "rxjs";
import { describe, expect, it } from "vitest";
import { type EchoMessage, EchoService } from "#schemas/host_services/diagnostics/echo.ts";
import { createGuestClient } from "../client.ts";
import { isBridgeGone } from "../errors.ts";
import { registerGuestService } from "../service_definition.ts";
import { connectPeers, createPeer, serve } from "../testing/connected_peers.ts";
import { observe, settle } from "../testing/observe.ts";
import { channelRequest, idOf, SERVER_READY } from "../testing/wire_messages.ts";

const echo = (request: EchoMessage) => request;
/**
 * Parsing gets an object without its required field past the type checker. It fails only when it
 * is serialized.
 */
const UNWRITABLE: EchoMessage = JSON.parse("{}");

/** An open channel whose four streams the test holds. */
async function openChannel(toClient: Subject<EchoMessage> = new Subject()) {
  const { host, page } = connectPeers();
  const toServer = new Subject<EchoMessage>();
  // Resolves once the host has run `connectEcho`, with a record of what reaches the server.
  const opened = Promise.withResolvers<ReturnType<typeof observe<EchoMessage>>>();
  registerGuestService(host.registry, EchoService, {
    echo,
    connectEcho(_request, inbound) {
      // Observing at once, before returning, means that no inbound value can be missed.
      opened.resolve(observe(inbound));
      return toClient;
    },
  });
  const atClient = observe(createGuestClient(EchoService, page.bridge).connectEcho({}, toServer));
  const atServer = await opened.promise;
  await settle();
  // The host's first message is its answer to the opening request, whose `b` holds the id of the
  // new channel.
  const channelId: unknown = Reflect.get(Object(host.bus.posted[0]), "b");
  // Zero means that neither bridge has anything pending and that both source streams have lost
  // their subscriber.
  const leftovers = () =>
    host.bridge.pendingCount +
    page.bridge.pendingCount +
    Number(toClient.observed) +
    Number(toServer.observed);
  return { host, page, channelId, toClient, toServer, atClient, atServer, leftovers };
}

describe("an open channel", () => {
  it("delivers what the server emits on subscription", async () => {
    // `of` emits both values and completes during the subscription itself, the earliest moment at
    // which a server can send.
    const { connectEcho } = serve(EchoService, { echo, connectEcho: () => of({ data: "1" }, { data: "2" }) });
    const seen = observe(connectEcho({}, NEVER));
    await settle();
    expect(seen).toEqual({ values: [{ data: "1" }, { data: "2" }], isComplete: true });
  });

  // Each direction completes by itself. In the first row the server is done, yet a value from the
  // client still reaches it, and the channel ends only when the client completes too.
  it.each([
    ["toClient", "toServer", "atServer"],
    ["toServer", "toClient", "atClient"],
  ] as const)("outlives the completion of %s, and ends with that of %s", async (first, second, receiver) => {
    const channel = await openChannel();
    channel[first].complete();
    await settle();
    channel[second].next({ data: "still there" });
    channel[second].complete();
    await settle();
    expect(channel[receiver]).toEqual({ values: [{ data: "still there" }], isComplete: true });
    expect(channel.leftovers()).toBe(0);
  });

  type Channel = Awaited<ReturnType<typeof openChannel>>;
  // Builds a raw payload message. `d` names the sender, B for the client and C for the server, and
  // without data the key that `b` names holds nothing.
  const payload = ({ channelId }: Channel, source: string, data?: unknown) => ({
    "A?": "U",
    a: channelId,
    b: "data",
    d: source,
    data,
  });
  const CLIENT_ENDED = "the connection was terminated, due to an error";

  // A failure on one side has to end the receiving stream on both, though with different texts,
  // since each side learns of it in its own way. `reports` adds up both error services: a failing
  // server stream is passed on unreported, while a failing client stream or an unwritable value is
  // reported once.
  it.each<[string, (channel: Channel) => void, { server: unknown; client: unknown; reports: number }]>([
    [
      "the server's stream fails",
      (c) => c.toClient.error(new Error("broken")),
      { server: "Connection terminated.", client: "broken", reports: 0 },
    ],
    [
      "the client's stream fails",
      (c) => c.toServer.error("text"),
      { server: "An unknown error occurred.", client: CLIENT_ENDED, reports: 1 },
    ],
    [
      "the server emits what can't be written",
      (c) => c.toClient.next(UNWRITABLE),
      { server: "Connection terminated.", client: expect.stringContaining("found: undefined"), reports: 1 },
    ],
    [
      "the client emits what can't be written",
      (c) => c.toServer.next(UNWRITABLE),
      { server: expect.stringContaining("found: undefined"), client: CLIENT_ENDED, reports: 1 },
    ],
    [
      "the server gets an unreadable payload",
      (c) => c.host.bus.receive(payload(c, "B", { A: 1 })),
      {
        server: "Failed to deserialize inbound payload.",
        client: "Failed to deserialize payload.",
        reports: 0,
      },
    ],
    [
      "the server gets no payload",
      (c) => c.host.bus.receive(payload(c, "B")),
      {
        server: "Failed to deserialize inbound payload.",
        client: "Expected data to exist under property name: data.",
        reports: 0,
      },
    ],
    [
      "the client gets no payload",
      (c) => c.page.bus.receive(payload(c, "C")),
      {
        server: "Expected data to exist.",
        client: "an invalid payload was received from the server",
        reports: 0,
      },
    ],
  ])("ends on both sides when %s", async (_title, spoil, expected) => {
    const channel = await openChannel();
    spoil(channel);
    await settle();
    const { atServer, atClient, host, page } = channel;
    const reports = host.errors.reports.length + page.errors.reports.length;
    expect({ server: atServer.error?.message, client: atClient.error?.message, reports }).toEqual(expected);
    expect(channel.leftovers()).toBe(0);
  });

  it("lets go of a stream whose very first value can't be written", async () => {
    // A `BehaviorSubject` emits its value during `subscribe`, so the failure comes before the
    // subscription has been handed back, and it must be released all the same.
    expect((await openChannel(new BehaviorSubject(UNWRITABLE))).leftovers()).toBe(0);
  });

  it("fails, and throws nothing, when the bus refuses its messages", async () => {
    const { host, toClient, atServer } = await openChannel();
    // From here on the host can't even tell its peer that the channel failed.
    host.bus.postMessage = () => {
      throw new Error("no page");
    };
    // Were the error of the bus to escape, it would surface here, in the code that emits.
    toClient.next({ data: "lost" });
    // There is no `settle` before this, so the channel must have ended within the call to `next`.
    expect([atServer.error?.message, host.bridge.pendingCount]).toEqual(["Connection terminated.", 0]);
    expect(host.errors.messages).toContain("no page");
  });

  it("ends without a word to the peer when that is gone", async () => {
    const { host, page, atServer, atClient, leftovers } = await openChannel();
    const postedBefore = host.bus.posted.length + page.bus.posted.length;
    // Each side loses its peer in a different way: the page sees it replaced, the host sees it
    // destroyed.
    page.bus.receive(SERVER_READY);
    host.bus.destroyPeer();
    expect(atClient.error?.message).toBe("The Kivo communication bridge has been replaced.");
    expect(atServer.error?.message).toBe("The Kivo communication bridge has been destroyed.");
    expect([isBridgeGone(atServer.error), leftovers()]).toEqual([true, 0]);
    // A notice about the end would go to a page that is gone, or to a newcomer that doesn't know
    // the channel.
    expect(host.bus.posted.length + page.bus.posted.length).toBe(postedBefore);
  });
});

describe("opening a channel", () => {
  // Throws before there is any stream, so the failure belongs to the opening and not to the
  // channel.
  function connectEcho(): Observable<EchoMessage> {
    throw new Error("broken");
  }

  // A refusal repeats the request's id and has a code and a text, but no channel id. Null counts
  // as absent data, while 1 is present but unreadable, and both give E. Only F, the server's own
  // failure, is reported as well.
  it.each([
    ["Other", "connectEcho", {}, "C", 'Service "Other" not found.'],
    ["EchoService", "other", {}, "D", 'Method "other" not found on service "EchoService".'],
    ["EchoService", "echo", {}, "B", 'Method "echo" is not a channel-based method.'],
    ["EchoService", "connectEcho", null, "E", 'Expected data to exist under property name "data".'],
    ["EchoService", "connectEcho", 1, "E", "Failed to deserialize the initial request."],
    ["EchoService", "connectEcho", {}, "F", "broken"],
  ])("refuses %s.%s(%j) with code %s", (serviceName, methodName, data, code, message) => {
    const { bus, registry, errors } = createPeer();
    registerGuestService(registry, EchoService, { echo, connectEcho });
    bus.receive(channelRequest(serviceName, methodName, data));
    expect(bus.posted).toEqual([{ "A?": "T", a: "r1", c: code, d: message }]);
    expect(errors.messages).toEqual(code === "F" ? ["broken"] : []);
  });

  // An answer without a code must bring a channel id, or the opening fails too. In the last row
  // the peer is replaced before it answers, the one case that counts as a gone bridge.
  it.each([
    [{ "A?": "T", c: "C", d: "refused" }, "refused"],
    [{ "A?": "T" }, "expected channel id to exist"],
    [SERVER_READY, "CREATE_CHANNEL_REQUEST failed to be completed by server that has already been replaced."],
  ])("fails the client's stream, and reports it, on %j", (answer, message) => {
    const { bus, bridge, errors } = createPeer();
    const seen = observe(createGuestClient(EchoService, bridge).connectEcho({}, NEVER));
    // The id of the posted request is added, so that the answer finds the pending opening.
    bus.receive({ ...answer, a: idOf(bus.posted[0]) });
    expect([seen.error?.message, errors.messages, bridge.pendingCount]).toEqual([message, [message], 0]);
    expect(isBridgeGone(seen.error)).toBe(answer === SERVER_READY);
  });

  // The client lacks the method altogether, so callers can test for it. A request from the peer
  // gets no answer, but is reported on this side.
  it("is neither offered nor answered without the stream library", () => {
    const { bus, bridge, errors } = createPeer({ streamLibrary: undefined });
    bus.receive(channelRequest("EchoService", "connectEcho", {}));
    expect([createGuestClient(EchoService, bridge).connectEcho, bus.posted]).toEqual([undefined, []]);
    expect(errors.reports).toHaveLength(1);
  });
});

describe("a message for an unknown channel", () => {
  // The error names as its source the opposite of the sender, so a payload from B is answered as
  // C.
  const notFound = (source: string, text: string) => [
    { "A?": "W", a: "c1", b: "C", c: `Received ${text}`, d: source },
  ];

  // A late answer that brings a channel id is refused by that id, c1, so that the peer can end
  // what it opened. Without one there is nothing to end. Channel errors, W, are never answered,
  // whichever side they name, or two peers could trade them endlessly.
  it.each([
    [
      { "A?": "U", a: "c1", b: "data", d: "B", data: {} },
      notFound("C", "CHANNEL_PAYLOAD_MESSAGE with unrecognized channel ID: c1"),
    ],
    [
      { "A?": "V", a: "c1", d: "C" },
      notFound("B", "CHANNEL_COMPLETE_MESSAGE with unrecognized channel ID: c1"),
    ],
    [
      { "A?": "T", a: "r1", b: "c1" },
      notFound("B", "CREATE_CHANNEL_RESPONSE with unrecognized request ID: r1"),
    ],
    [{ "A?": "T", a: "r1" }, []],
    [{ "A?": "W", a: "c1", b: "B", c: "failed", d: "B" }, []],
    [{ "A?": "W", a: "c1", b: "B", c: "failed", d: "C" }, []],
  ])("%j is answered with %j", (message, answers) => {
    const { bus } = createPeer();
    bus.receive(message);
    expect(bus.posted).toEqual(answers);
  });
});
