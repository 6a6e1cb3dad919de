import { EventEmitterBase } from "#base/event_emitter.ts";
import type { ActiveUserProfile } from "../session/cookie_values.ts";
import type { SessionEvents } from "../session/session_controller.ts";
import type { UserSource } from "../session/user_context.ts";

/** Stands in for the session where only its user matters. User "A" is signed in at first. */
export class FakeUserSource extends EventEmitterBase<SessionEvents> implements UserSource {
  private profile: ActiveUserProfile | undefined = { userId: "A", brandId: "team" };

  getCurrentUserProfile(): ActiveUserProfile | undefined {
    return this.profile;
  }

  changeTo(profile: ActiveUserProfile | undefined): void {
    const previous = this.profile;
    this.profile = profile;
    this.emit("active-user-cookie-changed", profile, previous);
  }
}
