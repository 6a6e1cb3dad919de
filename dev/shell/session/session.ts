/*
 * Keeps one Session per partition name, each with its own cookies, request hooks, scheme gateway
 * and browser context. A session is made on first request through fromPartition, and the default
 * one is simply the partition with the empty name. The context opens asynchronously, so contextId
 * is a promise that whoever needs the context must await. Handlers, zoom factors and logins are
 * plain state on the session, while clearing storage goes through the browser.
 */
import { EventEmitter } from "node:events";
import { join } from "node:path";
import { defaultUserAgent } from "../app/identity.ts";
import { appEvents, checkReady } from "../app/life_cycle.ts";
import { browser } from "../chromium/browser.ts";
import { callApplication } from "../emitter.ts";
import { settings } from "../settings.ts";
import { Cookies } from "./cookies.ts";
import { protocol } from "./protocol.ts";
import { openSchemeGateway } from "./scheme_gateway.ts";
import { WebRequest } from "./web_request.ts";

type PermissionHandler = (
  contents: object,
  permission: string,
  callback: (granted: boolean) => void,
  details: object,
) => void;
type DisplayMediaHandler = (request: object, callback: (streams?: Electron.Streams | null) => void) => void;

/** Where the browser keeps what pages download, until the application has chosen a place for it. */
export const DOWNLOAD_STAGING = join(settings.scratch, "downloads");

export class Session extends EventEmitter {
  readonly protocol = protocol;
  readonly webRequest = new WebRequest();
  readonly cookies: Cookies;
  readonly availableSpellCheckerLanguages = ["de", "en-GB", "en-US", "es", "fr"];
  /** The browser's context for this session; none for the default session. */
  readonly contextId: Promise<string | undefined>;
  /**
   * Must stay below webRequest, because fields are initialised in order and the gateway takes that
   * object at once.
   */
  readonly schemeGateway = openSchemeGateway(this.webRequest);
  /** By site. */
  readonly zoomFactors = new Map<string, number>();
  /**
   * Storage is cleared origin by origin, so clearStorageData reaches no origin that is missing
   * here.
   */
  readonly visitedOrigins = new Set<string>();
  /** Accepted logins as "name:password", by origin. */
  readonly logins = new Map<string, string>();
  permissionHandler: PermissionHandler | null = null;
  displayMediaHandler: DisplayMediaHandler | null = null;
  #userAgent = defaultUserAgent;
  #spellChecker = { enabled: true, languages: ["en-US"] };

  constructor(partition: string) {
    super();
    // Zero lifts the limit of ten listeners per event, beyond which Node prints a warning.
    this.setMaxListeners(0);
    this.contextId = openContext(partition);
    // Only the default session starts with the cookies from the settings; a named partition starts
    // with none.
    this.cookies = new Cookies(this.contextId, partition ? [] : settings.cookies);
  }

  getUserAgent(): string {
    return this.#userAgent;
  }
  setUserAgent(userAgent: string): void {
    this.#userAgent = userAgent;
  }
  setPermissionRequestHandler(handler: PermissionHandler | null): void {
    this.permissionHandler = handler;
  }
  /** Pages here only ever ask; they never check. */
  setPermissionCheckHandler(): void {}
  setDisplayMediaRequestHandler(handler: DisplayMediaHandler | null): void {
    this.displayMediaHandler = handler;
  }

  /**
   * Without a list of storages everything goes, cookies first. The other kinds are cleared through
   * a temporary page target in this session's context, which is closed again afterwards.
   */
  async clearStorageData({ storages }: Electron.ClearStorageDataOptions = {}): Promise<void> {
    if (!storages || storages.includes("cookies")) await this.cookies.clear();
    // A list of nothing but cookies is done by now. An empty list also ends here, since every
    // holds for it, and so clears nothing.
    if (storages?.every((storage) => storage === "cookies") || this.visitedOrigins.size === 0) return;
    // Only a page's line to the browser knows which context's storage is meant.
    const { id, session } = await browser.openTarget(await this.contextId);
    const storageTypes = "local_storage,indexeddb,file_systems,cache_storage,service_workers";
    for (const origin of this.visitedOrigins)
      await session.send("Storage.clearDataForOrigin", { origin, storageTypes });
    await browser.session.send("Target.closeTarget", { targetId: id });
  }

  isSpellCheckerEnabled(): boolean {
    return this.#spellChecker.enabled;
  }
  setSpellCheckerEnabled(enabled: boolean): void {
    this.#spellChecker.enabled = enabled;
  }
  getSpellCheckerLanguages(): string[] {
    return [...this.#spellChecker.languages];
  }

  setSpellCheckerLanguages(languages: string[]): void {
    // The check comes before the assignment, so a bad code throws and leaves the former languages
    // in place.
    const unknown = languages.find((language) => !this.availableSpellCheckerLanguages.includes(language));
    if (unknown) throw new Error(`Invalid language code provided: "${unknown}" is not a valid language code`);
    this.#spellChecker.languages = [...languages];
  }

  /** Nothing is checked here, so no word needs keeping. */
  addWordToSpellCheckerDictionary(): boolean {
    return true;
  }
}

/**
 * Waits for the browser's cookies, then creates a context for a named partition. The empty name
 * yields undefined, which stands for the browser's default context in the calls that follow.
 */
async function openContext(partition: string): Promise<string | undefined> {
  await browser.cookiesRestored;
  const browserContextId = partition
    ? (await browser.session.send("Target.createBrowserContext", {})).browserContextId
    : undefined;
  // With allowAndName the browser saves each download under its own identifier instead of the
  // suggested file name.
  browser.session.post("Browser.setDownloadBehavior", {
    browserContextId,
    behavior: "allowAndName",
    downloadPath: DOWNLOAD_STAGING,
    eventsEnabled: true,
  });
  browser.session.post("Browser.grantPermissions", {
    browserContextId,
    permissions: [
      "audioCapture",
      "videoCapture",
      "clipboardReadWrite",
      "clipboardSanitizedWrite",
      "notifications",
      "midi",
      "wakeLockScreen",
    ],
  });
  return browserContextId;
}

const sessions = new Map<string, Session>();

/** Of the partitions, only the default one is kept on disk. */
function fromPartition(partition: string): Session {
  checkReady("A session");
  const known = sessions.get(partition);
  if (known) return known;
  const created = new Session(partition);
  // Stored before the event is emitted, so a listener that asks for the same partition gets this
  // session instead of creating another.
  sessions.set(partition, created);
  callApplication(() => appEvents.emit("session-created", created));
  return created;
}

export const session = {
  fromPartition,
  // A getter, because fromPartition checks for readiness and must not run while the module loads.
  get defaultSession(): Session {
    return fromPartition("");
  },
};
