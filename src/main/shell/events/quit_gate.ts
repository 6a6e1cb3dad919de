import type { ErrorService } from "#services/errors/error_service.ts";

interface Studio {
  readonly isStudioOpen: boolean;
  /** Answers whether it has closed, which takes as long as a recording is being saved or the user decides about it. */
  closeForQuit(): Promise<boolean>;
}

/** For this long, another application may still keep the user's session from ending. */
const SESSION_END_MS = 120_000;

/** macOS repeats a shortcut that is held down. Only a quit that comes so long after the last is a second one. */
const REPEAT_MS = 1000;

/**
 * Every quit passes here before a window closes, so that no recording is lost without a word. Only the first attempt
 * waits for the studio: a second one gets through, and so does the end of the user's session.
 */
export class QuitGate {
  /** Absent where the screen cannot be recorded. */
  studio: Studio | undefined;
  private isAsking = false;
  private heldUpAt = 0;
  private sessionEndsUntil = 0;

  constructor(private readonly deps: { errorService: Pick<ErrorService, "errorException"> }) {}

  get isOpen(): boolean {
    const isSecond = this.isAsking && performance.now() - this.heldUpAt >= REPEAT_MS;
    return isSecond || performance.now() < this.sessionEndsUntil || !this.studio?.isStudioOpen;
  }

  /** Runs `end` at once, or else when the studio has closed for it. If the user goes on recording, it never runs. */
  pass(end: () => void): void {
    if (this.isOpen) {
      end();
    } else {
      this.heldUpAt = performance.now();
      if (!this.isAsking) this.askStudio(end).catch((error) => this.deps.errorService.errorException(error));
    }
  }

  letSessionEnd(): void {
    this.sessionEndsUntil = performance.now() + SESSION_END_MS;
  }

  private async askStudio(end: () => void): Promise<void> {
    this.isAsking = true;
    try {
      if (await this.studio?.closeForQuit()) end();
    } finally {
      this.isAsking = false;
    }
  }
}
