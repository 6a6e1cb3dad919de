import { UnhandledCaseError } from "#base/preconditions.ts";
import type { NavigationAction } from "#base/url/navigation_action.ts";
import {
  type NavigateToEditorRequest,
  NavigationTarget,
} from "#schemas/host_services/navigation/base_navigation.ts";
import type { BaseNavigationActions } from "./base_navigation.ts";
import {
  buildCreateDesignUrl,
  type CreateDesignUrlParams,
  type UnitUrlValue,
  urlValueToDimensionUnit,
} from "./create_design_url.ts";

type LinkTarget = "_blank" | "_self";

interface NewDesignRequest {
  analyticsCorrelationId?: string;
  /** The state in which the editor opens, as `encodeEditorUiState` writes it. */
  ui?: string;
  locale?: string;
}

/** Opens the editor on a new design. Its methods can be handed out alone. */
export class HostNavigation {
  constructor(
    private readonly deps: {
      editor: BaseNavigationActions<"navigateToEditor">;
      /** Without one, the host decides where the design opens. */
      target?: LinkTarget | (() => LinkTarget);
      referralSource?(): string | undefined;
    },
  ) {}

  readonly createDesignAction = (
    request: NewDesignRequest & { doctype: string; category: string | undefined },
  ): NavigationAction =>
    this.deps.editor.navigateToEditorAction(
      this.editorRequest(request, { doctype: request.doctype, category: request.category }),
    );

  readonly navigateToCreateDesign = async (
    request: NewDesignRequest & { width: number; height: number; units: UnitUrlValue },
  ): Promise<void> => {
    const dimensions = {
      width: request.width,
      height: request.height,
      units: urlValueToDimensionUnit(request.units),
    };
    await this.deps.editor.navigateToEditor(this.editorRequest(request, { dimensions }));
  };

  private editorRequest(
    { analyticsCorrelationId, ui, locale }: NewDesignRequest,
    design: CreateDesignUrlParams,
  ): NavigateToEditorRequest {
    const { target, referralSource } = this.deps;
    return {
      path: buildCreateDesignUrl({
        mode: "relative",
        ...design,
        analyticsCorrelationId,
        ui,
        locale,
        referralSource: referralSource?.(),
      }),
      target: toNavigationTarget(typeof target === "function" ? target() : target),
    };
  }
}

function toNavigationTarget(target: LinkTarget | undefined): NavigationTarget | undefined {
  switch (target) {
    case undefined:
      return undefined;
    case "_blank":
      return NavigationTarget.BLANK;
    case "_self":
      return NavigationTarget.SELF;
    default:
      throw new UnhandledCaseError(target);
  }
}
