/*
 * Presses two buttons of the recording bar and checks that both events carry the id of a single
 * session.
 */
import { expect, test } from "#e2e/fixtures.ts";
import { button, openStudio } from "#e2e/recording/studio.ts";
import { eventsNamed } from "./sent_events.ts";

/** The studio's windows are not offered the host's analytics. */
const HOSTLESS_LIBRARY = "analytics-web";

test("the recording bar's events share one session, though its page can keep no cookie", async ({
  app,
  service,
}) => {
  // Reads the service anew at each call, so the poll below sees events as they arrive.
  const interactions = () =>
    eventsNamed(service, "recording_studio_interacted").filter(({ library }) => library === HOSTLESS_LIBRARY);
  const { bar } = await openStudio(app);
  await button(bar, "Record").click();
  await button(bar, "Pause").click();
  await expect
    .poll(() => interactions().map(({ properties }) => properties.action))
    .toEqual(["start_recording", "pause"]);

  const starts = eventsNamed(service, "session_started").filter(
    ({ library }) => library === HOSTLESS_LIBRARY,
  );
  // With exactly one start, its id can stand for the session that both interactions must name.
  expect(starts).toHaveLength(1);
  expect(interactions()).toMatchObject([
    { sessionId: starts[0]?.sessionId },
    { sessionId: starts[0]?.sessionId },
  ]);
});
