/*
 * Checks that a channel's end affects that channel alone, for each of the three ways in which a
 * page's stream can end. Two channels are opened, one is ended between two broadcasts, and the log
 * and error reports are compared.
 */
import { Subject } from "rxjs";
import { expect, it } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { BridgeGoneError } from "#services/host_rpc/errors.ts";
import { BroadcastChannels } from "./broadcast_channels.ts";

it.each<[string, (page: Subject<void>) => void, string[]]>([
  ["completed", (page) => page.complete(), []],
  ["bridge gone", (page) => page.error(new BridgeGoneError()), []],
  ["error", (page) => page.error(new Error("Broken")), ["Broken"]],
])("drops only the channel that has ended (%s)", (reason, end, reported) => {
  const errorService = new RecordingErrorService();
  const log: string[] = [];
  const channels = new BroadcastChannels({ errorService, logInfo: (text) => log.push(text), name: "News" });
  const open = () => {
    const page = new Subject<void>();
    const heard: string[] = [];
    channels.connect(page).subscribe(({ type }) => heard.push(type));
    return { heard, page };
  };

  // Sent while no channel is open, so neither page may hear it later: nothing is replayed.
  channels.broadcast({ type: "EARLY" });
  const [leaving, staying] = [open(), open()];
  channels.broadcast({ type: "FIRST" });
  end(leaving.page);
  channels.broadcast({ type: "SECOND" });

  // "FIRST" proves that the leaving channel was connected, and the missing "SECOND" that it was
  // dropped.
  expect([leaving.heard, staying.heard]).toEqual([["FIRST"], ["FIRST", "SECOND"]]);
  expect(log).toContain(`News — Disconnected (reason: ${reason}).`);
  expect(errorService.messages).toEqual(reported);
});
