import type * as Proto from "#base/proto/proto.ts";
import { OverlayChannelMessage, PageStartedMessage, TalkingHeadChannelMessage } from "./messages.ts";

type Send<Message> = (message: Message) => void;

/** A channel stays open for as long as its page. What is sent while nobody listens is lost. */
function channel<Message>(name: string, format: Proto.Codec<Message>) {
  return (onMessage?: (message: Message) => void): Send<Message> => {
    const broadcast = new BroadcastChannel(name);
    if (onMessage) broadcast.addEventListener("message", ({ data }) => onMessage(format.deserialize(data)));
    return (message) => broadcast.postMessage(format.serialize(message));
  };
}

export const openOverlayChannel = channel("mission-control-overlay", OverlayChannelMessage);
export const openTalkingHeadChannel = channel("mission-control-talking-head", TalkingHeadChannelMessage);
export const openPageStartedChannel = channel("mission-control-page-started", PageStartedMessage);
