import type { ErrorService } from "#services/errors/error_service.ts";

/** Regular expressions from the server, compiled once. One that is invalid is reported and left out. */
export class MatcherList {
  /** The texts of the valid ones. */
  readonly sources: string[] = [];
  private readonly expressions: RegExp[] = [];

  constructor(sources: readonly string[], errorService: Pick<ErrorService, "errorException">) {
    for (const source of sources) {
      try {
        this.expressions.push(new RegExp(source));
        this.sources.push(source);
      } catch (error) {
        errorService.errorException(error, "Skipping an invalid route matcher:");
      }
    }
  }

  test(text: string): boolean {
    return this.expressions.some((expression) => expression.test(text));
  }

  /** What `read` makes of the first match that it accepts. */
  extract(text: string, read: (match: RegExpExecArray) => string | undefined): string | undefined {
    for (const expression of this.expressions) {
      const match = expression.exec(text);
      const value = match ? read(match) : undefined;
      if (value !== undefined) return value;
    }
    return undefined;
  }
}
