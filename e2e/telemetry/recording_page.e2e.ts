/*
 * The recording studio is opened in the real application, its bar is used, closed or broken, and
 * the service's log shows which events and error reports came out of it. The first test is about
 * events still on their way when the window closes, the second about the session they share and
 * about what an error report may contain.
 */
import type { Service } from "#dev/service/service.ts";
import { errorReports } from "#e2e/error_reports.ts";
import { expect, test } from "#e2e/fixtures.ts";
import { eventsFrom, HOSTLESS_LIBRARY } from "#e2e/sent_events.ts";
import { button, expectNoStudio, openStudio, readMissionControlAddress } from "#e2e/studio.ts";

/**
 * Lists each event by its `action`, or by its name if it has none, as "session_started" does.
 * Sorting makes the order of arrival irrelevant.
 */
function sentActions(service: Service): unknown[] {
  return eventsFrom(service, HOSTLESS_LIBRARY)
    .map(({ name, properties }) => properties.action ?? name)
    .toSorted();
}

test("closing the studio at once loses none of its events", async ({ app, service }) => {
  const { bar } = await openStudio(app);
  // The window waits a second for them, which a busy test machine can miss. The limit has a unit test.
  await bar.evaluate(() => {
    // The original is kept before it is replaced, or `patient` would end up calling itself.
    const { setTimeout } = window;
    // Only a wait of exactly 1000 ms is stretched, to a minute. Other timers keep their time.
    const patient = (run: () => void, ms?: number) => setTimeout(run, ms === 1000 ? 60_000 : ms);
    Object.assign(window, { setTimeout: patient });
  });
  await button(bar, "Close").click();
  // The window has to be gone first, so the events below are complete without any further help
  // from it.
  await expectNoStudio(app);
  await expect.poll(() => sentActions(service)).toEqual(["back_to_editing", "session_started"]);
});

test("the recording bar reports what is done in it, and what goes wrong", async ({ app, service }) => {
  const { bar, overlay } = await openStudio(app);

  await test.step("its events share one session, though its page can keep no cookie", async () => {
    await button(bar, "Record").click();
    await button(bar, "Pause").click();

    await expect.poll(() => sentActions(service)).toEqual(["pause", "session_started", "start_recording"]);
    // The set folds equal ids into one, so a single string means that all events share a session.
    // `any(String)` also rules out a missing id.
    expect([...new Set(eventsFrom(service, HOSTLESS_LIBRARY).map(({ sessionId }) => sessionId))]).toEqual([
      expect.any(String),
    ]);
  });

  await test.step("its error arrives with its user, and without its query", async () => {
    const reports = () => errorReports(service, "desktopRecording");
    // Read while the bar is still intact: the session id must turn up in the report, the token
    // must not.
    const { recordingSessionId, token } = readMissionControlAddress(bar);
    // The damage below would also keep scripts from being added, so the error SDK's comes first.
    await expect.poll(() => bar.evaluate(() => "__SENTRY__" in window)).toBe(true);
    await button(bar, "Cancel recording").click();
    const dialog = overlay.getByRole("dialog");
    await expect(dialog).toBeVisible();
    // The bar then fails inside its own script, at the latest when it draws its pickers again.
    await bar.evaluate(
      () => void Reflect.set(document, "createElement", document.createElement.bind(window)),
    );
    // Confirming makes the bar draw again. `createElement` is now bound to the window, which is no
    // document, so the call throws.
    await button(dialog, "Cancel recording").click();

    await expect.poll(() => reports()).not.toEqual([]);
    expect(reports()[0]).toMatchObject({
      tags: {
        component: expect.stringMatching(/^desktop_recording/),
        isAnonymousUser: false,
        recordingSessionId,
      },
    });
    const sent = JSON.stringify(reports());
    // The shortened script address has to be present. It shows that the report has a stack at all,
    // so the absence of the strings below means something.
    expect(sent).toContain("app:///dist/renderer/");
    for (const secret of [token, "pageBootstrap", "file://"]) expect(sent).not.toContain(secret);
  });
});
