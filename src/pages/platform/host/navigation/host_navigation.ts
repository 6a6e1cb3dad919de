/*
 * Turns a request for a new design into a call to the host's editor navigation. Both public
 * methods go through `editorRequest`, which builds a relative link and chooses the target; one
 * wraps the result in an action for a link, and the other navigates at once. They differ in how
 * the design is described: by doctype and category, or by dimensions.
 */
import { UnhandledCaseError } from "#base/preconditions.ts";
import type { NavigationAction } from "#base/url/navigation_action.ts";
import {
  type NavigateToEditorRequest,
  NavigationTarget,
} from "#schemas/host_services/navigation/base_navigation.ts";
import type { CreateDesignLink } from "#services/links/link_options.ts";
import { type UnitText, urlValueToDimensionUnit } from "#services/links/link_params.ts";
import { WebLinkBuilder } from "#services/links/web_link_builder.ts";
import type { BaseNavigationActions } from "./base_navigation.ts";

type LinkTarget = "_blank" | "_self";

interface NewDesignRequest {
  analyticsCorrelationId?: string;
  /** The state in which the editor opens, as `encodeEditorUiState` writes it. */
  ui?: string;
  locale?: string;
}

/** Opens the editor on a new design. Its methods can be handed out alone. */
export class HostNavigation {
  /** It writes only relative links, and so needs no origin. */
  private readonly links = new WebLinkBuilder("");

  constructor(
    private readonly deps: {
      /**
       * Not optional, so the caller has to make sure beforehand that the host offers
       * `navigateToEditor`.
       */
      editor: BaseNavigationActions<"navigateToEditor">;
      /** Without one, the host decides where the design opens. */
      target?: LinkTarget | (() => LinkTarget);
      /**
       * Called anew for each request, so the value may change during the life of the instance.
       */
      referralSource?(): string | undefined;
    },
  ) {}

  /**
   * The path, target and referral source are fixed when the action is made, not when its link is
   * followed.
   */
  readonly createDesignAction = (
    request: NewDesignRequest & { doctype: string; category: string | undefined },
  ): NavigationAction =>
    this.deps.editor.navigateToEditorAction(
      this.editorRequest(request, { doctypeId: request.doctype, categoryId: request.category }),
    );

  /**
   * Being async, it turns an error from the unit conversion or the link builder into a rejection.
   * It resolves once the host's call has resolved.
   */
  readonly navigateToCreateDesign = async (
    request: NewDesignRequest & { width: number; height: number; units: UnitText },
  ): Promise<void> => {
    const dimensions = {
      width: request.width,
      height: request.height,
      units: urlValueToDimensionUnit(request.units),
    };
    await this.deps.editor.navigateToEditor(this.editorRequest(request, { dimensions }));
  };

  /**
   * `design` holds whichever description the caller has, and it is spread among the parameters
   * that both kinds share.
   */
  private editorRequest(
    { analyticsCorrelationId, ui, locale }: NewDesignRequest,
    design: CreateDesignLink,
  ): NavigateToEditorRequest {
    const { target, referralSource } = this.deps;
    return {
      path: this.links.getCreateDesignUrl({
        mode: "relative",
        ...design,
        analyticsCorrelationId,
        uiState: ui,
        locale,
        referralSource: referralSource?.(),
      }),
      target: toNavigationTarget(typeof target === "function" ? target() : target),
    };
  }
}

/**
 * With a `target` of `() => "_self"`, `editorRequest` calls the function first, and this gives
 * `NavigationTarget.SELF`.
 */
function toNavigationTarget(target: LinkTarget | undefined): NavigationTarget | undefined {
  switch (target) {
    // Passed through as undefined, which leaves the choice to the host.
    case undefined:
      return undefined;
    case "_blank":
      return NavigationTarget.BLANK;
    case "_self":
      return NavigationTarget.SELF;
    default:
      // Reached only by a value outside `LinkTarget`, which fails here and so isn't sent to the
      // host.
      throw new UnhandledCaseError(target);
  }
}
