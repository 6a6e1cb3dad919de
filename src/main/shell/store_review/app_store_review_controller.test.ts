/*
 * Plays a series of application runs over one stored state, with a new controller for each as
 * after a restart. Prompts and analytics events are counted per run and must agree.
 */
import { expect, it, vi } from "vitest";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import { InMemoryStore } from "#main/foundation/stores/store.ts";
import { RecordingAnalyticsClient } from "#services/analytics/testing/recording_analytics_client.ts";
import { AppStoreReviewController, AppStoreReviewState } from "./app_store_review_controller.ts";

it("asks at most once per version, every 60 days and three times a year, and never after a crash", async () => {
  const state = new PersistedMessage(new InMemoryStore(), AppStoreReviewState);
  // Each row builds on those before it. Day 60 with version "1" fails on the version alone. On day
  // 364 the prompts of days 0, 60 and 120 still fill the yearly limit, and on day 365 the first
  // has dropped out.
  const runs: [day: number, version: string, calls: number, prompts: number, crashed?: boolean][] = [
    [0, "1", 1, 0],
    [0, "1", 3, 1],
    [59, "2", 2, 0],
    [60, "1", 1, 0],
    [60, "2", 1, 0, true],
    [60, "2", 1, 1],
    [120, "3", 1, 0],
    [120, "3", 1, 1],
    [364, "4", 2, 0],
    [365, "4", 1, 1],
  ];

  for (const [day, appVersion, calls, prompts, crashed = false] of runs) {
    const analyticsService = new RecordingAnalyticsClient();
    const controller = new AppStoreReviewController({
      analyticsService,
      appVersion,
      clock: { now: () => day * 86_400_000 },
      didCrashOnCurrentVersion: () => crashed,
      settings: { minimumPromptActivationCount: 2, minimumDaysSinceLastPrompt: 60, maximumPromptPerYear: 3 },
      state,
      storeUrl: "store://review",
    });
    const showAppStoreReviewPrompt = vi.fn(async () => {});
    // The calls start without waiting for each other, so in the run of three the last two arrive
    // while the first prompt is open.
    await Promise.all(
      Array.from({ length: calls }, () => controller.maybePromptReview({ showAppStoreReviewPrompt })),
    );
    expect(
      [showAppStoreReviewPrompt.mock.calls.length, analyticsService.events.length],
      `day ${day}, version ${appVersion}`,
    ).toEqual([prompts, prompts]);
  }
});
