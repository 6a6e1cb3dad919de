/*
 * Receives the host's calls to the page and passes them to callbacks that the page supplies. The
 * app chrome handler unwraps each request and hands on the bare value, and the app store handler
 * hands on the whole request.
 */
import type {
  GuestAppChromeService,
  SetStateRequest,
  SetTitleBarGradientRequest,
  TitleBarGradientStop,
} from "#schemas/host_services/app/app_chrome.ts";
import type {
  GuestAppStoreService,
  ShowAppReviewPromptRequest,
} from "#schemas/host_services/app/app_store.ts";
import type { Server } from "#schemas/host_services/declaration.ts";

/**
 * Each callback is optional, so a page supplies just those it can act on.
 */
export interface AppChromeCallbacks {
  setIsActive?(state: boolean): void;
  setWindowControlsSpacingVisibility?(state: boolean): void;
  setHighColorContrast?(state: boolean): void;
  setTitleBarGradient?(stops: readonly TitleBarGradientStop[]): void;
}

/** Serves every method, so that the host's call succeeds even where the page has no use for it. */
export class GuestAppChromeServiceHandler implements Server<typeof GuestAppChromeService> {
  constructor(private readonly callbacks: AppChromeCallbacks) {}

  setIsActive({ state }: SetStateRequest): void {
    // With no callback given, the call does nothing and still returns normally.
    this.callbacks.setIsActive?.(state);
  }

  setWindowControlsSpacingVisibility({ state }: SetStateRequest): void {
    this.callbacks.setWindowControlsSpacingVisibility?.(state);
  }

  setHighColorContrast({ state }: SetStateRequest): void {
    this.callbacks.setHighColorContrast?.(state);
  }

  setTitleBarGradient({ stops }: SetTitleBarGradientRequest): void {
    this.callbacks.setTitleBarGradient?.(stops);
  }
}

export class GuestAppStoreServiceHandler implements Server<typeof GuestAppStoreService> {
  /**
   * Unlike the chrome callbacks this one is required, so a prompt request reaches the page's code
   * whenever the host makes one.
   */
  constructor(private readonly onPrompt: (prompt: ShowAppReviewPromptRequest) => void) {}

  /** Answers at once: the host does not wait for the user. */
  showAppReviewPrompt(request: ShowAppReviewPromptRequest): void {
    this.onPrompt(request);
  }
}
