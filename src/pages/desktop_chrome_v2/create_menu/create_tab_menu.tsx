/*
 * Builds the body of the new-tab popover out of long-lived parts and a thin component. The
 * custom-size form and the link entry are made once per call of the factory, outside the
 * component, so their state survives a closing. The design spec presenter is held for one user at
 * a time. Each render looks up that presenter, wraps the current `onClose` in new actions, and
 * passes both to the menu content with the form.
 */
import { observer } from "mobx-react-lite";
import type { ComponentType } from "react";
import { DesignSpecSearchComponent } from "#schemas/api/design_spec/design_spec_search.ts";
import type { TracerProvider } from "#services/telemetry/tracing/tracer.ts";
import type { ChromeServices } from "../services/chrome_services.ts";
import type { CreateTabMenuProps } from "../tab_strip/views/new_tab_button.tsx";
import { CreateTabMenuActions } from "./create_tab_menu_actions.ts";
import { createCustomDimensionsForm } from "./custom_size/create_design_form.tsx";
import { CreateDesignMenuContent } from "./design_specs/create_design_menu_content.tsx";
import { DesignSpecMenuPresenter } from "./design_specs/design_spec_menu_presenter.ts";
import { LinkEntryForm } from "./link_entry/link_entry_form.tsx";
import { LinkEntryPresenter } from "./link_entry/link_entry_presenter.ts";
import { LinkEntryStore } from "./link_entry/link_entry_store.ts";
import { traceFirstOpening } from "./trace_first_opening.ts";

export interface CreateTabMenuDeps
  extends Pick<
    ChromeServices,
    | "analyticsClient"
    | "designSpecClient"
    | "errorService"
    | "externalNavigator"
    | "hostNavigation"
    | "offlineStatusStore"
    | "tabManagementClient"
    | "usagesClient"
  > {
  enableDemoMode: boolean;
  serverHostname: string;
  shortlinkUrlMatchers: readonly string[];
  tracerProvider: TracerProvider;
}

/** The body of the new-tab popover. What the user has typed or loaded in it outlasts each opening. */
export function makeCreateTabMenu(deps: CreateTabMenuDeps): ComponentType<CreateTabMenuProps> {
  const presenterFor = presenterPerUser(deps);
  // The child error service must come after the spread, or the plain one from `deps` would replace
  // it.
  const customSizeForm = createCustomDimensionsForm({
    ...deps,
    errorService: deps.errorService.createChild("CustomDimensions"),
  });
  // Without `createTab2` on the client this is falsy, and the link form below is never rendered.
  const linkEntry =
    deps.tabManagementClient.createTab2 &&
    new LinkEntryPresenter(new LinkEntryStore(deps.serverHostname, deps.shortlinkUrlMatchers), deps);

  const Menu = observer(function CreateTabMenu({ user, onClose }: CreateTabMenuProps) {
    const presenter = presenterFor(user?.userId);
    const actions = new CreateTabMenuActions(deps.hostNavigation, onClose);
    // The link form shows only without a user, and gives way while a custom size is selected.
    return (
      <>
        <CreateDesignMenuContent {...{ presenter, actions, customSizeForm }} />
        {linkEntry && !user && !presenter.store.customSizeSelected && (
          <LinkEntryForm presenter={linkEntry} disabled={deps.enableDemoMode} onSubmitted={onClose} />
        )}
      </>
    );
  });
  return traceFirstOpening(Menu, deps);
}

/** What the service suggests depends on who asks, so another user starts afresh. */
function presenterPerUser(deps: CreateTabMenuDeps): (userId: string | undefined) => DesignSpecMenuPresenter {
  const searchComponent = DesignSpecSearchComponent.EDITOR_CREATE_NEW_DESIGN;
  let held: { userId: string | undefined; presenter: DesignSpecMenuPresenter } | undefined;
  return (userId) => {
    // Having no user is a key of its own, so `held` is tested apart from its `userId`. Only the
    // latest user is held: going from A to B and back to A makes three presenters.
    if (!held || held.userId !== userId) {
      held = { userId, presenter: new DesignSpecMenuPresenter({ ...deps, searchComponent }) };
    }
    return held.presenter;
  };
}
