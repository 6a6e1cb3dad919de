import type { PageContent } from "#pages/platform/boot/render_page_root.tsx";
import type { BaseBootstrap } from "#schemas/bootstrap/base_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";

/** What the page of every mode is mounted with, besides its own bootstrap. */
export interface PageContext {
  readonly base: BaseBootstrap;
  readonly content: PageContent;
  /** Named after the page, and aware of the user and of the recording session. */
  readonly errorService: ErrorService;
  readonly recordingSessionId: string;
}
