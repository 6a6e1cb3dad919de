import { describe, expect, it } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { OverlayNotificationKind as Kind, OverlayNotificationAction } from "../channels/messages.ts";
import { elapse, TestStudio } from "../mission_control/testing/test_studio.ts";

const { ACCEPT, DECLINE } = OverlayNotificationAction;

async function startRecording() {
  const studio = new TestStudio();
  await studio.open();
  await studio.record();
  const { liveTracks, recorders } = studio.media;
  expect(studio.state).toBe("recording");
  return {
    studio,
    presenter: studio.control.presenter,
    platformRecorder: checkExists(recorders[0]),
    screenTrack: checkExists(liveTracks[0]),
    microphoneTrack: checkExists(liveTracks[1]),
  };
}
type Running = Awaited<ReturnType<typeof startRecording>>;

function postedBodies({ fetch }: TestStudio): Promise<string[]> {
  return Promise.all(fetch.mock.calls.map(([, request]) => new Response(request?.body).text()));
}

describe("finishing", () => {
  it("saves once, hands the recording over and closes the studio, without counting pauses", async () => {
    const { studio, presenter } = await startRecording();
    await elapse(10_000);
    presenter.pauseRecording();
    await elapse(120_000);
    presenter.resumeRecording();
    await elapse(5000);

    void presenter.finishRecording();
    const secondStop = await studio.control.recorder.stopRecording();
    await expect.poll(() => studio.host.closeRecordingStudio).toHaveBeenCalled();

    expect(secondStop).toMatchObject({ error: { kind: "InvalidRecordingState", state: "finished" } });
    expect(studio.fetch).toHaveBeenCalledExactlyOnceWith("local://save", {
      method: "POST",
      headers: { Authorization: "Bearer token", "Content-Type": "video/webm" },
      body: expect.any(Blob),
    });
    expect(studio.host.createAndUploadRecording).toHaveBeenCalledWith({
      recordingId: "saved-1",
      videoDimensions: { height: 900, width: 1440 },
    });
    expect(studio.trackedActions).toEqual([
      "start_recording",
      "pause",
      "resume",
      "finish_recording 15",
      "end_recording 15",
    ]);
    expect(studio.analyticsClient.events[0]?.properties).toEqual({
      source: "screen_recorder",
      location: "mission_control",
      recording_session_id: "session-1",
      action: "start_recording",
      is_camera_mirrored: false,
      is_camera_off: false,
    });
    expect(studio.media.liveTracks).toEqual([]);
  });

  it("keeps the recording and the studio through a failed save and a failed hand-over", async () => {
    const { studio, presenter } = await startRecording();
    studio.fetch.mockResolvedValueOnce(new Response(null, { status: 401, statusText: "Unauthorized" }));
    studio.host.createAndUploadRecording.mockRejectedValueOnce(new Error("No window"));

    void presenter.finishRecording();
    await studio.answer(ACCEPT);
    await expect.poll(() => studio.notifications).toEqual([Kind.RECORDING_FAILED, Kind.RECORDING_FAILED]);
    expect(studio.errorService.messages).toEqual([
      "Failed to save recording. Status: 401 - Unauthorized",
      "No window",
    ]);
    expect(studio.host.closeRecordingStudio).not.toHaveBeenCalled();

    await studio.answer(ACCEPT);
    await expect.poll(() => studio.host.closeRecordingStudio).toHaveBeenCalledOnce();
    expect(await postedBodies(studio)).toEqual(["frames", "frames", "frames"]);
  });

  it.each([
    [
      "running",
      "Error stopping recording when clicking Finish No data available for recording",
      [Kind.NOTHING_RECORDED],
    ],
    [
      "inactive",
      "Error stopping recording when clicking Finish with unexpected MediaRecorder state: inactive",
      [],
    ],
  ])(
    "starts over, with every track stopped, when a %s recorder has no data",
    async (state, report, shown) => {
      const { studio, presenter, platformRecorder } = await startRecording();
      platformRecorder.data = "";
      if (state === "inactive") platformRecorder.stop();
      void presenter.finishRecording();
      await elapse();

      expect(studio.errorService.messages).toContain(report);
      expect(studio.notifications).toEqual(shown);
      expect(studio.state).toBe("pre-recording");
      expect(studio.media.liveTracks).toEqual([]);
    },
  );
});

it("asks before it discards, stays paused for a no, and stops everything for a yes", async () => {
  const { studio, presenter, platformRecorder } = await startRecording();
  await elapse(12_000);
  void presenter.discardRecording();
  await studio.answer(DECLINE);
  expect([studio.state, platformRecorder.state]).toEqual(["paused", "paused"]);
  expect(studio.media.liveTracks).toHaveLength(2);

  void presenter.discardRecording();
  await studio.answer(ACCEPT);
  expect([studio.state, platformRecorder.state]).toEqual(["pre-recording", "inactive"]);
  expect(studio.media.liveTracks).toEqual([]);
  expect(studio.trackedActions).toEqual(["start_recording", "discard 12"]);
});

describe("the time limit", () => {
  it.each([
    [ACCEPT, "finished", ["finish_recording 60", "end_recording 60"]],
    [DECLINE, "pre-recording", ["discard 60"]],
  ])("stops the recording, and answer %s leads to %s", async (answer, state, actions) => {
    const { studio } = await startRecording();
    await elapse(59_500);
    expect(studio.state).toBe("recording");
    await elapse(500);
    expect(studio.notifications).toEqual([Kind.TIME_LIMIT_REACHED]);
    expect(studio.media.liveTracks).toEqual([]);

    await studio.answer(answer);
    await expect
      .poll(() => studio.trackedActions)
      .toEqual(["start_recording", "timer_elapsed 60", ...actions]);
    expect(studio.state).toBe(state);
  });

  it("stops once when a resume finds the time used up", async () => {
    const { studio, presenter } = await startRecording();
    // Puts the ticks out of step with the seconds, so that the limit passes between two of them.
    await elapse(240);
    presenter.pauseRecording();
    presenter.resumeRecording();
    await elapse(59_800);
    presenter.pauseRecording();
    expect(studio.state).toBe("paused");

    presenter.resumeRecording();
    await elapse(2000);
    expect(studio.state).toBe("finished");
    expect(studio.notifications).toEqual([Kind.TIME_LIMIT_REACHED]);
    expect(studio.errorService.messages).toEqual([]);
  });
});

describe("failures", () => {
  it.each<[string, Kind, (running: Running) => void]>([
    ["a lost microphone", Kind.MICROPHONE_LOST, ({ microphoneTrack }) => microphoneTrack.lose()],
    [
      "a recorder that stops itself",
      Kind.RECORDING_FAILED,
      ({ platformRecorder }) => platformRecorder.fail(),
    ],
    [
      "a lost screen that takes the recorder with it",
      Kind.SCREEN_LOST,
      ({ platformRecorder, screenTrack }) => {
        platformRecorder.fail();
        screenTrack.lose();
      },
    ],
  ])("after %s, what was recorded can be saved", async (_name, kind, cause) => {
    const running = await startRecording();
    const { studio } = running;
    cause(running);
    await elapse();
    expect(studio.notifications).toEqual([kind]);
    expect(studio.media.liveTracks).toEqual([]);

    await studio.answer(ACCEPT);
    expect(await postedBodies(studio)).toEqual(["frames"]);
  });

  it("takes any microphone where the chosen one refuses", async () => {
    const studio = new TestStudio();
    await studio.open();
    studio.media.refuses = ({ audio }) => JSON.stringify(audio).includes("exact");
    await studio.record();
    expect(studio.media.liveTracks.map(({ constraints }) => constraints)).toEqual([
      {
        mandatory: {
          chromeMediaSource: "desktop",
          chromeMediaSourceId: "screen:1",
          maxWidth: 5120,
          maxHeight: 3200,
        },
      },
      { deviceId: "built-in" },
    ]);
  });

  it.each(["no microphone opens", "the screen is lost"])(
    "records nothing if %s during the countdown",
    async (what) => {
      const studio = new TestStudio();
      await studio.open();
      studio.media.refuses = ({ audio }) => what === "no microphone opens" && Boolean(audio);
      studio.control.presenter.startRecording();
      await elapse();
      if (what === "the screen is lost") studio.media.liveTracks[0]?.lose();
      studio.overlay.sendCountdownComplete();
      await studio.answer(DECLINE);

      expect(studio.notifications).toEqual([Kind.NOTHING_RECORDED]);
      expect(studio.state).toBe("pre-recording");
      expect(studio.media.recorders).toEqual([]);
      expect(studio.media.liveTracks).toEqual([]);
    },
  );
});
