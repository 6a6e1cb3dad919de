/*
 * Tests the store and echo services through a client made by `serve`, as a page would call them,
 * instead of calling the servers directly. Stubs stand in for the review controller, the tab and
 * the goal client.
 */
import { lastValueFrom, of, toArray } from "rxjs";
import { describe, expect, it, vi } from "vitest";
import { AppStoreAction, AppStoreService } from "#schemas/host_services/app/app_store.ts";
import { EchoService } from "#schemas/host_services/diagnostics/echo.ts";
import { RecordingErrorService } from "#services/errors/testing/recording_error_service.ts";
import { serve } from "#services/host_rpc/testing/connected_peers.ts";
import { AppStoreServiceServer } from "./app_store_server.ts";
import { EchoServiceServer } from "./echo_server.ts";

describe("the store service", () => {
  it("reports goals, and keeps a failed prompt from the page", async () => {
    const errorService = new RecordingErrorService();
    const trackGoal = vi.fn(async () => {});
    const client = serve(
      AppStoreService,
      new AppStoreServiceServer({
        appStoreReviewController: {
          // Awaiting the prompt lets its rejection reach the server's own `catch`; `void` turns
          // the result into undefined.
          maybePromptReview: async (request) =>
            void (await request.showAppStoreReviewPrompt({
              analyticsCorrelationId: "id",
              storeUrl: "store",
            })),
        },
        errorService,
        microsoftUETService: { trackGoal },
        tabView: {
          requestShowAppStoreReviewPrompt: () => Promise.reject(new Error("The guest page is unavailable.")),
        },
      }),
    );
    // This resolves although the prompt fails, and the failure shows up only in the error service.
    await client.maybePromptReview({ source: "editor" });
    await client.track({ action: AppStoreAction.ENTERPRISE_SUBSCRIPTION });
    expect(errorService.messages).toEqual(["The guest page is unavailable."]);
    // The enterprise action is sent under the goal it shares with the ordinary subscription.
    expect(trackGoal.mock.calls).toEqual([[{ ea: "Subscription" }]]);
  });
});

describe("the echo service", () => {
  it("sends a stream back in order, and ends with it", async () => {
    const sent = ["a", "b", "c"].map((data) => ({ data }));
    const received = serve(EchoService, new EchoServiceServer()).connectEcho({}, of(...sent));
    // `toArray` emits only on completion, so this also proves that the end of the stream comes
    // back.
    expect(await lastValueFrom(received.pipe(toArray()))).toEqual(sent);
  });
});
