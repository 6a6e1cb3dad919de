/** A document whose cookies stay as they are given, like those of a page that is opened as a file. */
export class CookieDocument {
  readonly written: string[] = [];

  constructor(private readonly cookies = "") {}

  get cookie(): string {
    return this.cookies;
  }

  set cookie(text: string) {
    this.written.push(text);
  }
}
