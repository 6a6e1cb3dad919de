import type { Disposer } from "#base/disposables.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import type { ActiveUserProfile } from "./cookie_values.ts";
import type { SessionController } from "./session_controller.ts";

export type UserSource = Pick<SessionController, "getCurrentUserProfile" | "on">;

/** Keeps the signed-in user and their team on every error report. */
export function trackErrorServiceUserContext({
  errorService,
  sessionController,
  translationLocale,
}: {
  errorService: Pick<ErrorService, "setContext" | "setTag">;
  sessionController: UserSource;
  translationLocale: string;
}): void {
  followUser(sessionController, (profile) => {
    errorService.setContext({ user: profile && { id: profile.userId }, locale: translationLocale });
    errorService.setTag("brandId", profile?.brandId ?? "");
  });
}

/** Keeps the signed-in user and their team on every trace. */
export function trackTracerUserContext({
  sessionController,
  tracerProvider,
}: {
  sessionController: UserSource;
  tracerProvider: Pick<TracerProvider, "setUserContextProvider">;
}): void {
  followUser(sessionController, (profile) =>
    tracerProvider.setUserContextProvider({
      getBrandId: () => profile?.brandId,
      getUserId: () => profile?.userId,
    }),
  );
}

/** Calls back when a user signs out or another takes their place. Signing in and a change of team do not count. */
export function onUserLeft(source: UserSource, listener: () => void): Disposer {
  return source.on("active-user-cookie-changed", (profile, previous) => {
    if (previous && previous.userId !== profile?.userId) listener();
  });
}

function followUser(source: UserSource, apply: (profile: ActiveUserProfile | undefined) => void): void {
  apply(source.getCurrentUserProfile());
  source.on("active-user-cookie-changed", apply);
}
