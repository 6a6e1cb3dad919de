/*
 * Drives a whole `TestStudio` through its presenter, and checks what the user is shown, what is
 * tracked, reported and posted, and which tracks are still live. `startRecording` brings a studio
 * to a running recording. From there the tests let time pass with `elapse`, break a track or the
 * platform's recorder, and reply to notifications with `studio.answer`. Many of them check that
 * `liveTracks` is empty, because a track left live would keep the screen or the microphone in use.
 */
import { describe, expect, it, vi } from "vitest";
import { checkExists } from "#base/preconditions.ts";
import { OverlayNotificationKind as Kind, OverlayNotificationAction } from "../channels/messages.ts";
import { elapse, TestStudio } from "../mission_control/testing/test_studio.ts";

const { ACCEPT, DECLINE } = OverlayNotificationAction;

async function startRecording() {
  const studio = new TestStudio();
  await studio.open();
  await studio.record();
  // `openCaptureStream` opens the screen before the microphone, so the screen's track is the
  // first.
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

function throwBroken(): never {
  throw new Error("Broken");
}

/**
 * `Response` reads a stream as well as a blob, so both ways of sending can be compared as text.
 */
function postedBodies({ fetch }: TestStudio): Promise<string[]> {
  return Promise.all(fetch.mock.calls.map(([, request]) => new Response(request?.body).text()));
}

describe("finishing", () => {
  it("saves once, hands the recording over and closes the studio, without counting pauses", async () => {
    const { studio, presenter } = await startRecording();
    await elapse(10_000);
    presenter.pauseRecording();
    // The recording lasts 10 seconds before this pause and 5 after it, so 15 is tracked and not
    // 135. The pause alone is twice the limit of 60 seconds, which it would have set off if it
    // counted.
    await elapse(120_000);
    presenter.resumeRecording();
    await elapse(5000);

    void presenter.finishRecording();
    // The first stop is already under way, so this one is turned down with an error and nothing is
    // posted twice.
    const secondStop = await studio.control.recorder.stopRecording();
    await expect.poll(() => studio.host.closeRecordingStudio).toHaveBeenCalled();

    expect(secondStop).toMatchObject({ error: { kind: "InvalidRecordingState", state: "finished" } });
    // `fetch` demands `duplex: "half"` for a body that is a stream.
    expect(studio.fetch).toHaveBeenCalledExactlyOnceWith("local://save", {
      method: "POST",
      headers: { Authorization: "Bearer token", "Content-Type": "video/webm" },
      body: expect.any(ReadableStream),
      duplex: "half",
    });
    // These differ from the 1920 by 1080 that `dimensions` falls back to, which shows that the
    // size comes from the track.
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
    const refusal = new Response(null, { status: 401, statusText: "Unauthorized" });
    // One save makes two attempts, first with the stream and then with the whole blob, so it takes
    // two refusals for the save to fail.
    studio.fetch.mockResolvedValueOnce(refusal).mockResolvedValueOnce(refusal);
    // Meets the hand-over that follows the second save, which itself succeeds.
    studio.host.createAndUploadRecording.mockRejectedValueOnce(new Error("No window"));

    void presenter.finishRecording();
    await studio.answer(ACCEPT);
    await expect.poll(() => studio.notifications).toEqual([Kind.RECORDING_FAILED, Kind.RECORDING_FAILED]);
    // In order: the stream that was refused, the save that failed with it, and the hand-over.
    expect(studio.errorService.messages).toEqual([
      expect.stringContaining("sending it whole"),
      "Failed to save recording. Status: 401 - Unauthorized",
      "No window",
    ]);
    expect(studio.host.closeRecordingStudio).not.toHaveBeenCalled();

    await studio.answer(ACCEPT);
    await expect.poll(() => studio.host.closeRecordingStudio).toHaveBeenCalledOnce();
    // Twice in vain, and not again for the second hand-over.
    expect(await postedBodies(studio)).toEqual(["frames", "frames", "frames"]);
  });

  it.each<[string, () => Promise<Response>]>([
    ["fails", () => Promise.reject(new TypeError("Failed to fetch"))],
    ["is refused", async () => new Response(null, { status: 400 })],
  ])("sends the plain blob when the stream %s", async (_name, answer) => {
    const { studio, presenter } = await startRecording();
    // Only the first request goes wrong. The second carries the blob and succeeds, so the user is
    // told nothing.
    studio.fetch.mockImplementationOnce(answer);
    void presenter.finishRecording();
    await expect.poll(() => studio.host.closeRecordingStudio).toHaveBeenCalled();

    expect(studio.fetch.mock.calls.map(([, request]) => request?.body)).toEqual([
      expect.any(ReadableStream),
      expect.any(Blob),
    ]);
    expect(studio.notifications).toEqual([]);
  });

  // Both cases report an error and start over, but only the recorder that was still running leads
  // to a notification.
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
      // `MediaRecording` keeps no chunk of size zero, so its `finish` resolves to `undefined` for
      // a recorder without data.
      platformRecorder.data = "";
      // Stopped directly and not through the presenter, so that Finish meets a recorder that is
      // already inactive.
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
  // The question itself pauses the recording, and a no does not resume it. Both tracks stay live,
  // as the recording can still go on.
  expect([studio.state, platformRecorder.state]).toEqual(["paused", "paused"]);
  expect(studio.media.liveTracks).toHaveLength(2);

  void presenter.discardRecording();
  await studio.answer(ACCEPT);
  expect([studio.state, platformRecorder.state]).toEqual(["pre-recording", "inactive"]);
  expect(studio.media.liveTracks).toEqual([]);
  // The request that was declined leaves no action behind, and the 12 seconds are those before the
  // first question.
  expect(studio.trackedActions).toEqual(["start_recording", "discard 12"]);
});

describe("closing", () => {
  it("by the system asks about a running recording, and is refused while one is on offer", async () => {
    const { studio, presenter, microphoneTrack } = await startRecording();
    // The reply comes at once and not after the user's answer: `false` keeps the window open while
    // the question is up.
    expect(presenter.requestClose()).toBe(false);
    await studio.answer(DECLINE);
    microphoneTrack.lose();
    await elapse();
    expect(presenter.requestClose()).toBe(false);
    // To decline the offer is to discard the recording. Nothing is left to lose then, so the next
    // request to close is granted.
    await studio.answer(DECLINE);
    // The request to close during the offer was refused without a question of its own.
    expect(studio.notifications).toEqual([Kind.CONFIRM_CANCEL, Kind.MICROPHONE_LOST]);
    expect(studio.host.closeRecordingStudio).not.toHaveBeenCalled();
    expect(presenter.requestClose()).toBe(true);

    await studio.record();
    presenter.requestClose();
    await studio.answer(ACCEPT);
    // The earlier request was refused, so after the yes the studio has to close itself.
    expect(studio.host.closeRecordingStudio).toHaveBeenCalledOnce();
  });

  it("for a quit is refused while anything recorded still needs the user", async () => {
    const { studio, presenter, microphoneTrack } = await startRecording();
    const answers: boolean[] = [];
    // Does not wait for the reply, which can stay open until the user has decided.
    const quit = async () => {
      void presenter.requestQuit().then((mayQuit) => answers.push(mayQuit));
      await elapse();
    };
    await quit();
    presenter.requestClose();
    await studio.answer(DECLINE);
    // `splice(0)` also empties the list, so that each step sees only the replies that came since
    // the last one.
    expect(answers.splice(0)).toEqual([false]);

    await quit();
    microphoneTrack.lose();
    await elapse();
    // The lost microphone takes the place of the question, and the quit that waited for it is
    // refused.
    expect(answers.splice(0)).toEqual([false]);

    await quit();
    // Each request fails from here on, so the yes to saving ends in RECORDING_FAILED, and the quit
    // is refused once more.
    studio.fetch.mockRejectedValue(new Error("No room"));
    await studio.answer(ACCEPT);
    await expect.poll(() => answers.splice(0)).toEqual([false]);

    await quit();
    // The quit stays open until the user chooses. Once the recording is discarded, nothing stands
    // in its way.
    expect(answers).toEqual([]);
    await studio.answer(DECLINE);
    expect(answers).toEqual([true]);
    // The first quit, the close and the second quit each ask CONFIRM_CANCEL. The third and the
    // fourth quit show the notification that is already up once more, which is why the other kinds
    // come twice.
    expect(studio.notifications).toEqual([
      ...[Kind.CONFIRM_CANCEL, Kind.CONFIRM_CANCEL, Kind.CONFIRM_CANCEL],
      ...[Kind.MICROPHONE_LOST, Kind.MICROPHONE_LOST],
      ...[Kind.RECORDING_FAILED, Kind.RECORDING_FAILED],
    ]);
  });

  it("for a quit is not refused because a countdown ends before the last event is sent", async () => {
    const studio = new TestStudio();
    await studio.open();
    // An event whose sending never ends, so that only the time allowed for it can let the quit go
    // on.
    studio.analyticsClient.trackImmediate = () => new Promise(() => {});
    studio.control.presenter.startRecording();
    const answer = studio.control.presenter.requestQuit();
    studio.overlay.sendCountdownComplete();
    await elapse(1000);
    // The quit was requested during the countdown, with nothing recorded yet, and stays granted
    // although the recording has begun by the time the second is over.
    expect([studio.state, await answer]).toEqual(["recording", true]);
  });

  it("waits for its last event, though for no more than a second", async () => {
    const studio = new TestStudio();
    studio.analyticsClient.trackImmediate = () => new Promise(() => {});
    void studio.control.presenter.backToEditing();
    await elapse(900);
    expect(studio.host.closeRecordingStudio).not.toHaveBeenCalled();
    // With the 900 milliseconds before, this makes the full second, after which the studio closes
    // without the event.
    await elapse(100);
    expect(studio.host.closeRecordingStudio).toHaveBeenCalledOnce();
  });
});

describe("the time limit", () => {
  // Both answers come after the same stop at 60 seconds. Only ACCEPT saves the recording and ends
  // it, while DECLINE leads back to the start.
  it.each([
    [ACCEPT, "finished", ["finish_recording 60", "end_recording 60"]],
    [DECLINE, "pre-recording", ["discard 60"]],
  ])("stops the recording, and answer %s leads to %s", async (answer, state, actions) => {
    const { studio } = await startRecording();
    await elapse(59_500);
    expect(studio.state).toBe("recording");
    await elapse(500);
    expect(studio.notifications).toEqual([Kind.TIME_LIMIT_REACHED]);
    // The devices are let go at the limit itself, before the user has answered.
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
    // With the 240 milliseconds before, this makes 60,040, so the limit is passed by 40 when the
    // pause comes. No tick has noticed it yet, and the state is still `paused`.
    await elapse(59_800);
    presenter.pauseRecording();
    expect(studio.state).toBe("paused");

    presenter.resumeRecording();
    // Leaves time for a second stop to show itself, as another notification or as a reported
    // error.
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
        // The recorder fails before the track ends, yet the user is told once, and of the lost
        // screen as the more exact cause.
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
    // The data from before the failure was kept, and one request is enough to save it.
    expect(await postedBodies(studio)).toEqual(["frames"]);
  });

  it.each<[string, () => void]>([
    ["is missing", () => vi.stubGlobal("MediaRecorder", undefined)],
    ["throws at its start", () => vi.spyOn(MediaRecorder.prototype, "start").mockImplementation(throwBroken)],
    [
      "fails in place of starting",
      () =>
        vi.spyOn(MediaRecorder.prototype, "start").mockImplementation(function (this: MediaRecorder) {
          // Comes while `MediaRecording.start` waits for a `start` event that never arrives, so
          // only its `onError` callback can tell of the failure.
          setTimeout(() => this.dispatchEvent(new Event("error")));
        }),
    ],
  ])("says that nothing was recorded when the platform's recorder %s", async (_name, cause) => {
    const studio = new TestStudio();
    await studio.open();
    cause();
    await studio.record();
    expect([studio.notifications, studio.media.liveTracks]).toEqual([[Kind.NOTHING_RECORDED], []]);
    expect(studio.errorService.messages).toHaveLength(1);

    await studio.answer(DECLINE);
    expect(studio.state).toBe("pre-recording");
  });

  it("lets go of the devices, and can record again, when the platform's recorder throws at its stop", async () => {
    const { studio, presenter, platformRecorder } = await startRecording();
    // `release` stops the tracks in its `finally`, so they end even though this throws.
    platformRecorder.stop = throwBroken;
    void presenter.finishRecording();
    await studio.answer(DECLINE);
    expect([studio.notifications, studio.media.liveTracks]).toEqual([[Kind.NOTHING_RECORDED], []]);
    // The step's error describes its cause with `Object.prototype.toString`, hence `[object
    // Error]` and not `Broken`.
    expect(studio.errorService.messages).toContain(
      "Error stopping recording when clicking Finish Error stopping recording. [object Error]",
    );
    expect(studio.fetch).not.toHaveBeenCalled();

    await studio.record();
    expect(studio.state).toBe("recording");
  });

  it("takes any microphone where the chosen one refuses", async () => {
    const studio = new TestStudio();
    await studio.open();
    // Turns down the request that insists on one device. The looser one after it, with a bare
    // `deviceId`, is only a preference, so the platform may give another microphone.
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
      // The screen is requested with `audio: false`, so this refuses the microphone alone.
      studio.media.refuses = ({ audio }) => what === "no microphone opens" && Boolean(audio);
      studio.control.presenter.startRecording();
      await elapse();
      // The screen is already captured during the countdown, so it can be lost before the
      // recording starts.
      if (what === "the screen is lost") studio.media.liveTracks[0]?.lose();
      studio.overlay.sendCountdownComplete();
      await studio.answer(DECLINE);

      expect(studio.notifications).toEqual([Kind.NOTHING_RECORDED]);
      expect(studio.state).toBe("pre-recording");
      // No recorder is made at all, since `MediaRecording.start` throws for a track that has ended
      // before it creates one, and without a microphone there is no stream to give it.
      expect(studio.media.recorders).toEqual([]);
      expect(studio.media.liveTracks).toEqual([]);
    },
  );
});
