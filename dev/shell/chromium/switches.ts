import { settings } from "../settings.ts";
import { LEAN_SWITCHES } from "./lean_switches.ts";

export function chromiumSwitches(profile: string): string[] {
  const { service, locale } = settings;
  const hostRules = [
    ...(service ? [`MAP *.example 127.0.0.1:${service.port}`] : []),
    "MAP * ~NOTFOUND",
    "EXCLUDE 127.0.0.1",
    "EXCLUDE localhost",
  ];
  return [
    "--headless",
    "--no-startup-window",
    `--user-data-dir=${profile}`,
    `--lang=${locale}`,
    // The browser ends when this pipe closes, however this process dies. Tests attach to the port.
    "--remote-debugging-pipe",
    "--remote-debugging-port=0",
    `--host-resolver-rules=${hostRules.join(",")}`,
    ...(service ? [`--ignore-certificate-errors-spki-list=${service.spkiHash}`] : []),
    "--no-proxy-server",
    // Its sandbox cannot be set up as root or in most containers, and only loopback can be reached.
    "--no-sandbox",
    "--allow-file-access-from-files",
    "--autoplay-policy=no-user-gesture-required",
    "--use-fake-device-for-media-stream",
    "--use-fake-ui-for-media-stream",
    "--mute-audio",
    "--password-store=basic",
    "--use-mock-keychain",
    "--force-color-profile=srgb",
    "--no-first-run",
    ...LEAN_SWITCHES,
    "--disable-auto-reload",
    "--disable-background-networking",
    "--disable-background-timer-throttling",
    "--disable-backgrounding-occluded-windows",
    "--disable-breakpad",
    "--disable-component-extensions-with-background-pages",
    "--disable-component-update",
    "--disable-default-apps",
    "--disable-extensions",
    "--disable-field-trial-config",
    "--disable-hang-monitor",
    "--disable-ipc-flooding-protection",
    "--disable-popup-blocking",
    "--disable-renderer-backgrounding",
    // Keeps every frame in its page's process, where the page's hooks reach it.
    "--disable-site-isolation-trials",
    "--disable-sync",
  ];
}
