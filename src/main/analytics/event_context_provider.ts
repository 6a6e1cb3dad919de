/*
 * Builds the context that goes with an analytics event from the session cookie, the signed-in
 * profile, the locale and the flags. Values are read anew for each context, and nothing is cached
 * here.
 */
import { uuidV4, uuidV7 } from "#base/ids.ts";
import { Channel } from "#schemas/api/analytics/event_context.ts";
import type { ClientEventContext, EventContextRetriever } from "#services/analytics/contexts.ts";
import type { Flags } from "../foundation/flags/flags.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";
import type { SessionIdProvider } from "./session_id_provider.ts";

export interface EventContextSources {
  flags: Pick<Flags, "get" | "getExperimentsInfo">;
  sessionController: Pick<SessionController, "getCurrentUserProfile">;
  translationLocale: string;
}

/** Each event has the experiments that the flags hold at that moment, so a client's own are ignored. */
export class EventContextProvider implements EventContextRetriever {
  constructor(private readonly deps: EventContextSources & { sessionIdProvider: SessionIdProvider }) {}

  async getEventContext(): Promise<ClientEventContext> {
    const { flags, sessionController, sessionIdProvider, translationLocale } = this.deps;
    // This also writes the cookie, so each new context prolongs the session. The profile and the
    // experiments are read after the wait, without a pause between them, so they reflect the same
    // moment.
    const session = await sessionIdProvider.getSessionId();
    const profile = sessionController.getCurrentUserProfile();
    return {
      eventId: this.generateEventId(),
      sessionId: session.id,
      isNewSession: session.isNewlyGenerated,
      createdAt: new Date().toISOString(),
      channel: Channel.CLIENT,
      locale: translationLocale,
      userId: profile?.userId,
      brandId: profile?.brandId,
      experience: "DESKTOP_APP",
      experiments: flags.getExperimentsInfo(),
    };
  }

  cloneWithNewEventId(context: ClientEventContext): ClientEventContext {
    // The copy keeps the session, `createdAt` and experiments of the original, and does not touch
    // the cookie.
    return { ...context, eventId: this.generateEventId() };
  }

  reset(): Promise<void> {
    // Clears and does not replace: the next context finds no id, starts a session and has
    // `isNewSession` true.
    return this.deps.sessionIdProvider.clearSessionId();
  }

  private generateEventId(): string {
    return this.deps.flags.get("ENABLE_ANALYTICS_UUIDV7_EVENT_ID") ? uuidV7() : uuidV4();
  }
}
