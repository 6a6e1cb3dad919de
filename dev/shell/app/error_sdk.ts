// What `import … from "@sentry/electron/main"` gives in the stand-in build: the SDK's Node sibling, and in place of
// the native crash reporter the upload of the dumps that lie in the crash-dump folder.
import { readdir, readFile, rm } from "node:fs/promises";
import { basename, join } from "node:path";
import { getIntegrationsToSetup } from "@sentry/core";
import * as Sentry from "@sentry/node";
import { app } from "./app.ts";

export {
  addBreadcrumb,
  extraErrorDataIntegration,
  flush,
  setExtra,
  setExtras,
  setTag,
  setUser,
  withScope,
} from "@sentry/core";

export const IPCMode = { Classic: 1 };

/**
 * Must run before the app is ready. The client is put together by hand, so just the integrations
 * listed here are the defaults, merged with those in the options.
 */
export function init(options: Sentry.NodeOptions & { onFatalError(error: Error): void }): void {
  if (app.isReady())
    throw new Error("Sentry SDK should be initialized before the Electron app 'ready' event is fired");
  const defaultIntegrations = [
    Sentry.eventFiltersIntegration(),
    Sentry.linkedErrorsIntegration(),
    Sentry.onUncaughtExceptionIntegration({ onFatalError: options.onFatalError }),
    Sentry.onUnhandledRejectionIntegration({ mode: "none" }),
  ];
  const client = new Sentry.NodeClient({
    ...options,
    integrations: getIntegrationsToSetup({ ...options, defaultIntegrations }),
    includeServerName: false,
    stackParser: Sentry.defaultStackParser,
    transport: Sentry.makeNodeTransport,
  });
  // Captures go through the current scope's client, so it is set before `init` starts the
  // integrations.
  Sentry.getCurrentScope().setClient(client);
  client.init();
  void app.whenReady().then(uploadDumps);
}

/**
 * Reports each dump left in the folder as a fatal event with the file attached. The folder must
 * exist by then, or `readdir` rejects.
 */
async function uploadDumps(): Promise<void> {
  const folder = app.getPath("crashDumps");
  // Recursive names are relative paths such as "pending/a.dmp", hence the join for reading and the
  // base name for the attachment.
  for (const name of await readdir(folder, { recursive: true })) {
    if (!name.endsWith(".dmp")) continue;
    const data = await readFile(join(folder, name));
    // Deleted before it is captured, so a dump is reported at most once, even if the upload fails.
    await rm(join(folder, name));
    Sentry.captureEvent(
      { level: "fatal", platform: "native", tags: { "event.environment": "native" } },
      { attachments: [{ attachmentType: "event.minidump", filename: basename(name), data }] },
    );
  }
}
