/*
 * Sends one payload through a real bridge for each row and looks at whether a telemetry notice
 * went out besides the call. The rows sit on both sides of the size threshold, the depth limit and
 * the sampling rate.
 */
import { expect, it, vi } from "vitest";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { KivoBridge } from "../peer/kivo_bridge.ts";
import { LargePayloadTracker } from "./large_payload_tracker.ts";

const LARGE = "x".repeat(10_485_760);
/**
 * `nested(n)` puts the string n levels below the payload's root, which itself is level 0.
 */
const nested = (depth: number): object => (depth === 1 ? [LARGE] : [nested(depth - 1)]);

// In the first row 10,485,759 characters and the one of "x" reach the threshold exactly, and the
// number adds nothing. A draw of 0.1 is already outside the sample, as the comparison is strict.
it.each([
  { title: "at the threshold", payload: { A: LARGE.slice(1), B: ["x", 1] }, draw: 0, isTracked: true },
  { title: "below it", payload: { A: LARGE.slice(1) }, draw: 0, isTracked: false },
  { title: "eight levels deep", payload: nested(8), draw: 0, isTracked: true },
  { title: "nine levels deep", payload: nested(9), draw: 0, isTracked: false },
  { title: "outside the sample", payload: { A: LARGE }, draw: 0.1, isTracked: false },
])("a payload $title is tracked: $isTracked", async ({ payload, draw, isTracked }) => {
  vi.stubGlobal("flags", { aa11e14: true });
  const errorService = new RecordingErrorService();
  const largePayloadTracker = new LargePayloadTracker({ errorService, random: () => draw });
  await largePayloadTracker.init({ serviceName: "Telemetry", trackUserOperationStarted: "track" });
  // Unlike a real bus, this one does not copy the megabytes that it is given.
  const posted: unknown[] = [];
  const messageBus = { setListener() {}, postMessage: (message: unknown) => void posted.push(message) };
  void new KivoBridge({ errorService, largePayloadTracker, messageBus }).exec("S", "m", payload);

  // The call itself is posted last and cut off by the slice, so an untracked payload must leave an
  // empty list.
  const notice = { b: "Telemetry", c: "track", data: { A: "kivo.large_payload.inbound", B: "S.m:10485760" } };
  expect(posted.slice(0, -1)).toMatchObject(isTracked ? [notice] : []);
});
