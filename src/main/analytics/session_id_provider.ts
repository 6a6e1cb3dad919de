import { ulid } from "ulid";
import type { AnalyticsSession } from "#services/analytics/contexts.ts";
import type { SessionController } from "../foundation/session/session_controller.ts";

export type SessionCookie = Pick<SessionController, "getSessionId" | "setSessionId" | "clearSessionId">;

/** Keeps the analytics session in the service's cookie, so that the main process and the pages share it. */
export class SessionIdProvider {
  constructor(private readonly deps: { sessionController: SessionCookie }) {}

  /** Prolongs the session, or starts one. */
  async getSessionId(): Promise<AnalyticsSession> {
    const { sessionController } = this.deps;
    const current = sessionController.getSessionId();
    const id = current || ulid();
    await sessionController.setSessionId(id);
    return { id, isNewlyGenerated: id !== current };
  }

  resetSessionId(): Promise<void> {
    return this.deps.sessionController.setSessionId(ulid());
  }

  clearSessionId(): Promise<void> {
    return this.deps.sessionController.clearSessionId();
  }
}
