/*
 * Runs a page's start in order: read the bootstrap, create error reporting and tracing, let the
 * page's set-up choose the content, then render it. The set-up and `PageRoot` share two observable
 * boxes, so what is shown can still be swapped after the first render. A set-up that fails in a
 * client mode leads to a dialog drawn by the same path as a page. Other failures of the start, and
 * those in a server mode, go to the host. One span covers the set-up and the render.
 */
import { type IObservableValue, observable, runInAction } from "mobx";
import { observer } from "mobx-react-lite";
import { type ComponentType, type ReactElement, StrictMode } from "react";
import { type BaseBootstrap, RenderModeUtil, Runtime } from "#schemas/bootstrap/base_bootstrap.ts";
import type {
  BootstrapTimings,
  PageBootstrap,
  TimedPageBootstrap,
} from "#services/bootstrap/read_page_bootstrap.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { type Span, SpanStatus } from "#services/telemetry/tracing/span.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import { UiBootstrapProvider } from "#ui/base/provider/ui_bootstrap_provider.tsx";
import { PageUrlQrCodePanel } from "#ui/infra/page_url_qr_code/page_url_qr_code_panel.tsx";
import { installClientDeviceAttributesCookie } from "#ui/server/client_device_attributes_cookie.ts";
import { initSsrBreakpoint } from "#ui/server/ssr_breakpoint.ts";
import { createErrorService } from "../errors/create_error_service.ts";
import { loadTracerProvider } from "../telemetry/load_tracer_provider.ts";
import { reportToHost } from "./host_callbacks.ts";
import { prefetchLinksWhenIdle } from "./idle.ts";
import { chunkRuntimeReady, uiBootstrap } from "./prelude.ts";
import { isServerMode, renderInMode } from "./render_modes.ts";
import { createReactRootErrorHandlers } from "./root_error_handlers.ts";

/** Holds the component that draws the page. */
export type PageContent = IObservableValue<ComponentType>;

export interface PageSetupOptions {
  readonly errorService: ErrorService;
  readonly tracerProvider: TracerProvider;
  /** Rendered beside the content. */
  readonly extraContent: IObservableValue<ReactElement | undefined>;
  /** For the set-up to fill with the chunks that a render ahead of time has used. */
  readonly usedSsrChunks: string[];
  readonly bootstrapTimings: BootstrapTimings;
  /**
   * Nothing is prefetched until the set-up calls this, so it decides when the links may be
   * fetched.
   */
  startPrefetch(): void;
}

/** Builds a page's services and sets its content. The first render follows at once when it has finished. */
export type PageSetup<Page> = (
  content: PageContent,
  bootstrap: PageBootstrap<Page>,
  options: PageSetupOptions,
) => void | Promise<void>;

interface BootOptions {
  /** What the page is called in its error reports. */
  appName?: string;
  /** Each is made from the bootstrap unless it is given. */
  tracerProvider?: TracerProvider;
  errorService?: ErrorService;
  skipDeviceAttributesCookie?: boolean;
}

/** Starts a page. Where its set-up fails, the user sees a dialog that says so in its place. */
export async function renderPageRoot<Page>(
  readBootstraps: () => TimedPageBootstrap<Page>,
  setUpPage: PageSetup<Page>,
  options: BootOptions = {},
): Promise<void> {
  // Declared out here so that `catch` and `finally` can reach it. It is still undefined if reading
  // the bootstrap or creating the services fails.
  let span: Span | undefined;
  try {
    const { bootstrap, bootstrapTimings } = readBootstraps();
    const { base } = bootstrap;
    const { errorService, tracerProvider } = await createReporting(base, options);
    initSsrBreakpoint();
    if (!options.skipDeviceAttributesCookie && !isServerMode(base.renderMode)) {
      installClientDeviceAttributesCookie();
    }

    // The empty `div` shows if the set-up sets nothing. `deep: false` makes MobX keep the
    // component function as it is; a deep box may convert what it is given, functions included.
    const content: PageContent = observable.box(() => <div />, { deep: false });
    const extraContent = observable.box<ReactElement | undefined>(undefined, { deep: false });
    // The same array goes to the set-up and then to `renderInMode`, so the set-up has to push into
    // it. SERVER_FULL is the one mode that reads it.
    const usedSsrChunks: string[] = [];
    span = tracerProvider
      .getTracer("pages.main")
      .startRootSpan(
        "page_init_render",
        new Map([["renderMode", RenderModeUtil.serialize(base.renderMode)]]),
      );

    try {
      await setUpPage(content, bootstrap, {
        errorService,
        tracerProvider,
        extraContent,
        usedSsrChunks,
        bootstrapTimings,
        startPrefetch: () => prefetchLinksWhenIdle(base.prefetchAssets),
      });
    } catch (error) {
      // Rethrown to the outer `catch`, so the host hears of a failure and does not get the
      // dialog's markup as if it were the page.
      if (isServerMode(base.renderMode)) throw error;
      // Reported first, so that the cause is known even if the dialog cannot be loaded.
      span.setStatus(SpanStatus.ERROR);
      errorService.errorException(error);
      const dialog = await loadStartErrorDialog(base.runtime, error);
      // Replaces whatever content the set-up had chosen before it failed. Extra content that it
      // had set still renders beside the dialog.
      runInAction(() => content.set(dialog));
    }

    // The bootstrap's hostname counts in FAKE mode alone, and there an absent or empty one falls
    // back to the page's own address.
    const hostname = (base.mode === "FAKE" && base.hostname) || location.hostname;
    await renderInMode(base.renderMode, {
      root: (
        <StrictMode>
          <PageRoot {...{ hostname, content, extraContent }} />
        </StrictMode>
      ),
      errorHandlers: createReactRootErrorHandlers(errorService, span),
      usedSsrChunks,
    });
  } catch (error) {
    span?.setStatus(SpanStatus.ERROR);
    // The error stops here: unless the reporting itself throws, the returned promise resolves even
    // though the start failed, so a caller cannot tell from it.
    reportToHost(error);
  } finally {
    span?.end();
  }
}

/**
 * The error service comes first because loading the tracer provider needs it. The wait for the
 * chunk runtime, which yields the error integrations, happens even when both services are given.
 */
async function createReporting(base: BaseBootstrap, given: BootOptions) {
  const { errorIntegrations: integrations } = await chunkRuntimeReady;
  const errorService =
    given.errorService ??
    createErrorService({ bootstrap: base.errorService, appName: given.appName ?? "main", integrations });
  const tracerProvider =
    given.tracerProvider ?? (await loadTracerProvider(base.telemetryService, errorService));
  return { errorService, tracerProvider };
}

async function loadStartErrorDialog(runtime: Runtime, error: unknown): Promise<ComponentType> {
  const { PageInitializationErrorDialog, PageInitializationRefreshDialog } = await import(
    "./page_initialization_error_dialog.tsx"
  );
  // Content is rendered without props, so a closure carries the error. It is made once and kept in
  // the box; a new function at each render would count as a new component and remount the dialog.
  return runtime === Runtime.BROWSER
    ? PageInitializationRefreshDialog
    : () => <PageInitializationErrorDialog error={error} />;
}

const PageRoot = observer(function PageRoot(props: {
  /** Under which other devices reach the page. */
  hostname: string;
  content: PageContent;
  extraContent: PageSetupOptions["extraContent"];
}) {
  // Reading the boxes during the render is what subscribes this observer to them. If
  // `renderPageRoot` passed their values instead, a later `set` would change nothing on screen.
  const Content = props.content.get();
  return (
    <UiBootstrapProvider bootstrap={uiBootstrap}>
      <PageUrlQrCodePanel hostname={props.hostname} />
      {props.extraContent.get()}
      <Content />
    </UiBootstrapProvider>
  );
});
