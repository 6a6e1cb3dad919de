/*
 * Judges the typed text as a link and derives its normal form, its error message and the facts to
 * report.
 */
import { computed, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import { LinkEntryMessages } from "./messages.ts";

/**
 * A D and ten more characters, at the start of the path. The end is open, so
 * `/design/DSpringDeck/edit` matches and yields `DSpringDeck`.
 */
const DESIGN_PATH = /^\/design\/(D[a-zA-Z0-9_-]{10})/;

export interface LinkInfo {
  documentId: string | undefined;
  linkType: "shortlink" | "editor" | undefined;
}

/** The text in the link field. It only has to look like a link to a design: the host finds out the rest. */
export class LinkEntryStore {
  url = "";
  private readonly shortlinkPatterns: readonly RegExp[];

  constructor(
    private readonly serverHostname: string,
    shortlinkUrlMatchers: readonly string[],
  ) {
    this.shortlinkPatterns = shortlinkUrlMatchers.map((matcher) => new RegExp(matcher));
    makeObservable(this, { url: observableRef, normalizedUrl: computed });
  }

  /** The whole link, while the text is a valid one. */
  get normalizedUrl(): string | undefined {
    // Text without a scheme is read as https, so `pelko.example/design/DSpringDeck` will do.
    const link = URL.parse(/^https?:/.test(this.url) ? this.url : `https://${this.url}`);
    if (!link) return undefined;
    const isValid =
      this.isShortlink(link) || (this.isOnServerDomain(link) && DESIGN_PATH.test(link.pathname));
    return isValid ? link.href : undefined;
  }

  get errorMessage(): string | undefined {
    return this.url === "" || this.normalizedUrl ? undefined : LinkEntryMessages.invalidLink();
  }

  linkInfo(link: URL): LinkInfo {
    const documentId = DESIGN_PATH.exec(link.pathname)?.[1];
    // A shortlink pattern takes precedence, even when the path also holds a document id.
    if (this.isShortlink(link)) return { documentId, linkType: "shortlink" };
    return { documentId, linkType: documentId ? "editor" : undefined };
  }

  private isShortlink({ href }: URL): boolean {
    return this.shortlinkPatterns.some((pattern) => pattern.test(href));
  }

  private isOnServerDomain({ hostname }: URL): boolean {
    const domain = hostname.split(".").slice(-2).join(".");
    return `.${this.serverHostname}`.endsWith(`.${domain}`);
  }
}
