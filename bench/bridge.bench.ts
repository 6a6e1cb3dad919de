// A typed call between two peers, against a bare echo of the same payload over the same kind of channel.
import { MessageChannel, type MessagePort } from "node:worker_threads";
import { EchoMessage, EchoService } from "#schemas/host_services/diagnostics/echo.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { createGuestClient } from "#services/host_rpc/client.ts";
import { KivoBridge } from "#services/host_rpc/peer/kivo_bridge.ts";
import { registerGuestService } from "#services/host_rpc/service_definition.ts";
import { compare, type Figure } from "./figure.ts";

const CALLS = 2000;
const MESSAGE: EchoMessage = { data: "https://www.pelko.example/design/DAF1234567890/edit" };

function createBridge(port: MessagePort): KivoBridge {
  return new KivoBridge({
    errorService: new RecordingErrorService(),
    messageBus: {
      setListener: (listener) => port.on("message", listener),
      postMessage: (message) => port.postMessage(message),
    },
  });
}

function connectBridges({ port1, port2 }: MessageChannel) {
  // The peer on port1 answers by handing the request straight back, so the handler adds next to
  // nothing to the time of the call itself.
  registerGuestService(createBridge(port1).registry, EchoService, { echo: (request) => request });
  const client = createGuestClient(EchoService, createBridge(port2));
  return () => client.echo(MESSAGE);
}

function connectBareEcho({ port1, port2 }: MessageChannel) {
  // Serialized once, outside the timed loop, so the floor pays for the channel alone.
  const payload = EchoMessage.serialize(MESSAGE);
  // Holds the resolver of the call in flight. One slot is enough because `repeat` awaits each
  // answer before it makes the next call; overlapping calls would overwrite it and leave the
  // earlier promises pending.
  let answer: (message: unknown) => void;
  port1.on("message", (message) => port1.postMessage(message));
  port2.on("message", (message) => answer(message));
  return () =>
    new Promise((resolve) => {
      answer = resolve;
      port2.postMessage(payload);
    });
}

function repeat(call: () => Promise<unknown>) {
  return async () => {
    // One call at a time, so a sample is the latency of 2000 round trips in a row, not the
    // throughput of parallel ones.
    for (let count = 0; count < CALLS; count++) await call();
  };
}

export async function measure(): Promise<Figure[]> {
  const channels = { ours: new MessageChannel(), floor: new MessageChannel() };
  const times = await compare({
    ours: repeat(connectBridges(channels.ours)),
    floor: repeat(connectBareEcho(channels.floor)),
  });
  // Closing one port closes its partner too. Ports left open with message listeners would keep the
  // process alive.
  for (const { port1 } of Object.values(channels)) port1.close();
  return [{ name: `bridge: ${CALLS} calls`, ...times, budget: 2.25 }];
}
