/*
 * Connects Electron's login event to the handler that decides on password challenges, and that
 * handler to the window that asks the user.
 */
import type { App } from "electron";
import type { AppWindow } from "#main/tabs/window/app_window.ts";
import { BasicAuthLoginHandler } from "./basic_auth_login_handler.ts";
import { type BasicAuthWindowDeps, getBasicAuthCreds } from "./basic_auth_window.ts";

/** Lets the application through the password in front of the test servers. Nothing of it is stored or logged. */
export function installBasicAuthLogin({
  app,
  initialPassword: password,
  initialUsername: username,
  ...deps
}: BasicAuthWindowDeps & {
  app: Pick<App, "exit" | "on">;
  getAppWindow: () => AppWindow | undefined;
  initialPassword?: string;
  initialUsername?: string;
}): void {
  // One handler serves all login events, because it remembers whether the initial credentials were
  // used and whether a prompt is open.
  const handler = new BasicAuthLoginHandler({
    ...deps,
    exitApp: () => app.exit(0),
    getBasicAuthCreds: () => getBasicAuthCreds(deps),
    initialCreds: username !== undefined && password !== undefined ? { username, password } : undefined,
    loginRealm: "Pelko",
    loginScheme: "basic",
  });

  app.on("login", (event, _page, { url }, { isProxy, realm, scheme }, completeLogin) => {
    handler
      .handleLogin({
        authUrl: new URL(url),
        isProxy,
        realm,
        scheme,
        // Electron heeds preventDefault only while the event is being dispatched, so the handler
        // must call this before its first await.
        beginLogin: () => event.preventDefault(),
        completeLogin,
      })
      .catch((error) => deps.errorService.errorException(error));
  });
}
