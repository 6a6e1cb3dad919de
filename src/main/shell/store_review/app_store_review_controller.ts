/*
 * Turns hints from pages into rare review prompts. Each call is first counted in the persisted
 * state, then checked against the version, crash, yearly and interval limits. A prompt that
 * succeeds is tracked and recorded, which starts the count anew. The factory reads the settings
 * once and picks the store address by distribution channel.
 */
import { uuidV4 } from "#base/ids.ts";
import type { Logger } from "#base/logger.ts";
import * as Proto from "#base/proto/proto.ts";
import { type Clock, systemClock } from "#base/time/clock.ts";
import type { AppBootstrap } from "#main/foundation/bootstrap/app_bootstrap.ts";
import type { DynamicConfig } from "#main/foundation/dynamic_config/dynamic_config.ts";
import { PersistedMessage } from "#main/foundation/stores/persisted_message.ts";
import type { PersistedStoreController } from "#main/foundation/stores/persisted_store_controller.ts";
import type { AppStoreReviewSettings } from "#schemas/api/desktop/desktop_configuration.ts";
import type { AnalyticsClient } from "#services/analytics/analytics_client.ts";
import { AppStoreReviewPromptShownEvent } from "#services/analytics/events/shell_events.ts";
import { isBridgeGone } from "#services/host_rpc/errors.ts";

const DAY_MS = 86_400_000;

/**
 * The numbers identify the fields in state that is already saved, so they must not change or be
 * reused. The version is absent until the first prompt, and so differs from any current one.
 */
export const AppStoreReviewState = Proto.createMessage(() => ({
  appVersionLastPrompted: Proto.optionalString(2),
  /** Since the last prompt. */
  maybePromptReviewCallsCount: Proto.requiredInt32(3),
  /** Oldest first. */
  shownPromptTimestamps: Proto.repeatedInt64(4),
}));

interface PromptRequest {
  source?: string;
  showAppStoreReviewPrompt(prompt: { analyticsCorrelationId: string; storeUrl: string }): Promise<unknown>;
}

interface Context {
  analyticsService: AnalyticsClient;
  appVersion: string;
  didCrashOnCurrentVersion(): boolean;
}

export function createAppStoreReviewController({
  appStoreReview,
  dynamicConfig,
  logger,
  persistedStoreController,
  ...context
}: Context & {
  appStoreReview: NonNullable<AppBootstrap["appStoreReview"]>;
  dynamicConfig: Pick<DynamicConfig, "getAppStoreReviewSettings">;
  logger: Logger;
  persistedStoreController: PersistedStoreController;
}): AppStoreReviewController {
  const state = new PersistedMessage(
    persistedStoreController.createStore({ name: "app-store-review-state" }),
    AppStoreReviewState,
  );
  logger.info("Loaded app review prompt states: ", state.get());
  const settings = dynamicConfig.getAppStoreReviewSettings();
  const storeUrl =
    appStoreReview.distributionChannel === "mac-app-store"
      ? settings.macAppStoreUrl
      : settings.windowsMicrosoftStoreUrl;
  return new AppStoreReviewController({ ...context, clock: systemClock, settings, state, storeUrl });
}

/** Pages say when the moment is good to ask for a review; this keeps the asking rare. */
export class AppStoreReviewController {
  /**
   * Lives in memory alone and guards against overlapping calls, because the persisted state does
   * not show a prompt until it has finished.
   */
  private isPrompting = false;

  constructor(
    private readonly deps: Context & {
      clock: Clock;
      settings: Omit<AppStoreReviewSettings, `${string}Url`>;
      state: PersistedMessage<Proto.Infer<typeof AppStoreReviewState>>;
      storeUrl: string;
    },
  ) {}

  async maybePromptReview(request: PromptRequest): Promise<void> {
    // Counting comes before the checks, so calls that are turned away still bring the next prompt
    // closer. Those made while a prompt is open are wiped by its reset if it succeeds.
    this.countCall();
    if (this.isPrompting || !this.shouldTriggerAppStoreReviewPrompt()) return;
    // Must be set before the first `await`, or a second call could pass the check above while the
    // prompt is open.
    this.isPrompting = true;
    try {
      await this.prompt(request);
    } catch (error) {
      // The window closed first. The next call tries again.
      if (!isBridgeGone(error)) throw error;
    } finally {
      this.isPrompting = false;
    }
  }

  private countCall(): void {
    const { clock, state } = this.deps;
    const { maybePromptReviewCallsCount, shownPromptTimestamps } = state.get();
    // The last prompted version is left out and has to survive this write, since the check for a
    // repeated version depends on it. Timestamps exactly 365 days old are dropped: a prompt of day
    // 0 counts on day 364 but not on day 365.
    state.set({
      maybePromptReviewCallsCount: maybePromptReviewCallsCount + 1,
      shownPromptTimestamps: shownPromptTimestamps.filter((time) => time > clock.now() - 365 * DAY_MS),
    });
  }

  private shouldTriggerAppStoreReviewPrompt(): boolean {
    // `didCrashOnCurrentVersion` is called detached from its object, so an implementation must not
    // rely on `this`.
    const { appVersion, clock, didCrashOnCurrentVersion, settings, state, storeUrl } = this.deps;
    const { appVersionLastPrompted, maybePromptReviewCallsCount, shownPromptTimestamps } = state.get();
    // With no timestamp left the difference is Infinity, so the interval check passes. Otherwise
    // the last entry is the newest, because prompts are appended.
    const daysSinceLastPrompt = (clock.now() - (shownPromptTimestamps.at(-1) ?? -Infinity)) / DAY_MS;
    return (
      storeUrl !== "" &&
      !didCrashOnCurrentVersion() &&
      appVersionLastPrompted !== appVersion &&
      shownPromptTimestamps.length < settings.maximumPromptPerYear &&
      daysSinceLastPrompt >= settings.minimumDaysSinceLastPrompt &&
      maybePromptReviewCallsCount >= settings.minimumPromptActivationCount
    );
  }

  private async prompt({ showAppStoreReviewPrompt, source }: PromptRequest): Promise<void> {
    const { analyticsService, appVersion, clock, state, storeUrl } = this.deps;
    const analyticsCorrelationId = uuidV4();
    // Recording waits for this call to succeed. If it fails, nothing is tracked and the count is
    // kept, so a later call can prompt at once. The page and the analytics event share the
    // correlation id.
    await showAppStoreReviewPrompt({ analyticsCorrelationId, storeUrl });
    analyticsService.track(AppStoreReviewPromptShownEvent, { source, analyticsCorrelationId });
    // The state is read again here because calls made during the prompt may have pruned the list,
    // and an older copy would bring the dropped entries back.
    state.set({
      appVersionLastPrompted: appVersion,
      maybePromptReviewCallsCount: 0,
      shownPromptTimestamps: [...state.get().shownPromptTimestamps, clock.now()],
    });
  }
}
