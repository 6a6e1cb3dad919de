/*
 * Answers questions about the top frame from the state that the navigation keeps, and runs scripts
 * through the page. Nothing is stored here, so one object serves for document after document, and
 * the answers change with each commit. Once the page has closed, most members throw.
 */
import { checkState } from "#base/preconditions.ts";
import { ignoreIfGone } from "../chromium/connection.ts";
import type { Navigation } from "./navigation.ts";
import type { Page } from "./page.ts";

/** A page's top frame, through all its documents. */
export class MainFrame
  implements Pick<Electron.WebFrameMain, "url" | "origin" | "parent" | "detached" | "executeJavaScript">
{
  readonly parent = null;
  readonly detached = false;
  readonly #page: Page;
  readonly #navigation: Navigation;

  constructor(page: Page, navigation: Navigation) {
    this.#page = page;
    this.#navigation = navigation;
  }

  get url(): string {
    this.#checkAlive();
    return this.#navigation.url;
  }

  /**
   * A blank document has no origin in its address, so that of its scripts is used. Files need
   * their own case because URL gives "null" for them.
   */
  get origin(): string {
    const { isSandboxed, scriptOrigin, showsFailure } = this.#navigation;
    const isBlank = this.url === "" || this.url.startsWith("about:blank");
    const url = URL.parse(isBlank ? scriptOrigin : this.url);
    if (!url || showsFailure || isSandboxed) return "null";
    return url.protocol === "file:" ? "file://" : url.origin;
  }

  get top(): MainFrame {
    this.#checkAlive();
    return this;
  }

  get framesInSubtree(): { readonly origin: string }[] {
    const embedded = this.#navigation.embeddedOrigins.values();
    // An embedded origin that does not parse as an address, as an opaque one does not, is given as
    // "null".
    return [this, ...embedded.map((origin) => ({ origin: URL.parse(origin)?.origin ?? "null" }))];
  }

  isDestroyed(): boolean {
    return this.#page.isClosed;
  }

  /** Does not wait for the document to load. Like Electron's, it never settles when the document goes first. */
  async executeJavaScript(expression: string, userGesture = false): Promise<unknown> {
    this.#checkAlive();
    const outcome =
      !this.#page.isCrashed &&
      (await this.#page
        .send("Runtime.evaluate", { expression, userGesture, awaitPromise: true, returnByValue: true })
        .catch(ignoreIfGone));
    if (!outcome) return new Promise(() => {});
    const { result, exceptionDetails } = outcome;
    // An error thrown by the script comes inside a successful reply, so it has to be turned into a
    // rejection here.
    if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
    return result.value;
  }

  #checkAlive(): void {
    checkState(!this.isDestroyed(), "Render frame was disposed before WebFrameMain could be accessed");
  }
}
