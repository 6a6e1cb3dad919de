import type { Observable, Observer, Unsubscribable } from "rxjs";
import { messageOf } from "#base/guards.ts";
import {
  ChannelErrorCode,
  type ChannelMessage,
  ChannelSource,
  DATA_PROPERTY_NAME,
  type Envelope,
} from "#schemas/bridge/envelopes.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { BridgeGoneError } from "../errors.ts";
import { getMessageData, MissingMessageDataError, type PostMessage } from "./payloads.ts";

/** The two ends of a channel work alike. These are the points in which they differ. */
interface ChannelRole {
  readonly source: ChannelSource;
  /** What the peer is told of a message without its payload. */
  missingPayloadText(dataPropertyName: string): string;
  /** What our own inbound stream fails with, after an unreadable payload and after a failure on our side. */
  readonly invalidPayloadText: string;
  readonly terminatedText: string;
  readonly reportsOutboundErrors: boolean;
}

export const CLIENT_ROLE: ChannelRole = {
  source: ChannelSource.CLIENT,
  missingPayloadText: () => "Expected data to exist.",
  invalidPayloadText: "an invalid payload was received from the server",
  terminatedText: "the connection was terminated, due to an error",
  reportsOutboundErrors: true,
};

export const SERVER_ROLE: ChannelRole = {
  source: ChannelSource.SERVER,
  missingPayloadText: (key) => `Expected data to exist under property name: ${key}.`,
  invalidPayloadText: "Failed to deserialize inbound payload.",
  terminatedText: "Connection terminated.",
  reportsOutboundErrors: false,
};

interface ChannelOptions<Inbound> {
  channelId: string;
  post: PostMessage;
  inbound: Observer<Inbound>;
  deserialize(payload: object): Inbound;
}

interface ChannelContext {
  role: ChannelRole;
  errorService: Pick<ErrorService, "errorException">;
}

/** One end of an open channel. Each direction completes by itself; a failure ends both. */
class Channel<Inbound> {
  isReceiving = true;
  private isSending = true;
  private subscription: Unsubscribable | undefined;

  constructor(private readonly deps: ChannelOptions<Inbound> & ChannelContext & { onEnded(): void }) {}

  /** Sends the peer all that the stream emits. */
  send<Outbound>(outbound: Observable<Outbound>, serialize: (value: Outbound) => object): void {
    const { channelId, role, post, errorService } = this.deps;
    const address = { channelId, source: role.source };
    this.subscription = outbound.subscribe({
      next: (value) =>
        this.whileSending(() =>
          post(
            { type: "CHANNEL_PAYLOAD_MESSAGE", ...address, dataPropertyName: DATA_PROPERTY_NAME },
            serialize(value),
          ),
        ),
      complete: () =>
        this.whileSending(() => {
          post({ type: "CHANNEL_COMPLETE_MESSAGE", ...address });
          this.isSending = false;
          if (!this.isReceiving) this.deps.onEnded();
        }),
      error: (error) => {
        if (!this.isSending) return;
        if (role.reportsOutboundErrors) errorService.errorException(error);
        this.terminate(error);
      },
    });
    // The channel may have failed on a value that the stream emitted at once.
    if (!this.isSending) this.subscription.unsubscribe();
  }

  receivePayload(message: Envelope<"CHANNEL_PAYLOAD_MESSAGE">, raw: unknown): void {
    const { role, inbound, deserialize } = this.deps;
    try {
      inbound.next(deserialize(getMessageData(message, raw)));
    } catch (error) {
      const text =
        error instanceof MissingMessageDataError
          ? role.missingPayloadText(message.dataPropertyName)
          : "Failed to deserialize payload.";
      this.fail(ChannelErrorCode.INVALID_PAYLOAD_CHANNEL_ERROR, text, role.invalidPayloadText);
    }
  }

  receiveCompletion(): void {
    this.isReceiving = false;
    if (!this.isSending) this.deps.onEnded();
    this.deps.inbound.complete();
  }

  /** Ends both directions on this side, and tells the peer nothing. */
  close(error: Error): void {
    this.isReceiving = false;
    this.isSending = false;
    this.deps.onEnded();
    // In this order, so that an outbound stream derived from the inbound one still sees the error.
    this.deps.inbound.error(error);
    this.subscription?.unsubscribe();
  }

  /** RxJS would rethrow a subscriber's error from a timer, where nobody can catch it. */
  private whileSending(send: () => void): void {
    if (!this.isSending) return;
    try {
      send();
    } catch (error) {
      this.deps.errorService.errorException(error);
      this.terminate(error);
    }
  }

  private terminate(cause: unknown): void {
    this.fail(
      ChannelErrorCode.UNKNOWN_CHANNEL_ERROR,
      messageOf(cause) ?? "An unknown error occurred.",
      this.deps.role.terminatedText,
    );
  }

  private fail(code: ChannelErrorCode, textForPeer: string, ownText: string): void {
    const { channelId, role, post, errorService } = this.deps;
    try {
      post({ type: "CHANNEL_ERROR_MESSAGE", channelId, source: role.source, code, message: textForPeer });
    } catch (error) {
      errorService.errorException(error);
    }
    this.close(new Error(ownText));
  }
}

/** The open channels in which this peer has one role. */
export class ChannelTable {
  private readonly channels = new Map<string, Omit<Channel<unknown>, "send">>();

  constructor(private readonly context: ChannelContext) {}

  get size(): number {
    return this.channels.size;
  }

  /** The channel receives from now on, and sends once it is given its outbound stream. */
  open<Inbound>(options: ChannelOptions<Inbound>): Pick<Channel<Inbound>, "send"> {
    const onEnded = () => this.channels.delete(options.channelId);
    const channel = new Channel({ ...options, ...this.context, onEnded });
    this.channels.set(options.channelId, channel);
    return channel;
  }

  handleMessage(message: ChannelMessage, raw: unknown, post: PostMessage): void {
    const { type, channelId } = message;
    const channel = this.channels.get(channelId);
    if (type === "CHANNEL_ERROR_MESSAGE") {
      // Never answered, or two peers could trade errors for ever.
      channel?.close(toChannelError(message.code, message.message));
    } else if (!channel?.isReceiving) {
      post({
        type: "CHANNEL_ERROR_MESSAGE",
        channelId,
        source: this.context.role.source,
        code: ChannelErrorCode.NOT_FOUND_CHANNEL_ERROR,
        message: `Received ${type} with unrecognized channel ID: ${channelId}`,
      });
    } else if (type === "CHANNEL_PAYLOAD_MESSAGE") {
      channel.receivePayload(message, raw);
    } else {
      channel.receiveCompletion();
    }
  }

  closeAllWithError(code: ChannelErrorCode, message: string): void {
    for (const channel of [...this.channels.values()]) channel.close(toChannelError(code, message));
  }
}

function toChannelError(code: ChannelErrorCode, message: string): Error {
  return code === ChannelErrorCode.BRIDGE_GONE_CHANNEL_ERROR
    ? new BridgeGoneError(message)
    : new Error(message);
}
