/*
 * Groups the host's navigation calls into one object with an entry per destination. A client is
 * created from the host's offer, and `destination` picks the calls for each entry and adds an
 * action form to each, made by `createNavigationAction`. Callers test whether an entry is there
 * and can then use all of its members.
 */
import type { Capabilities } from "#schemas/host_services/declaration.ts";
import { BaseNavigationService } from "#schemas/host_services/navigation/base_navigation.ts";
import { type Client, createClient } from "#services/host_rpc/client.ts";
import type { HostRpcService } from "#services/host_rpc/host_rpc_service.ts";
import { createNavigationAction, type NavigationActionFactory } from "./create_navigation_action.ts";

/**
 * `Required` drops the optional marks, since an entry exists only when its calls do.
 */
type Calls = Required<Client<typeof BaseNavigationService>>;
type NavigateName = Exclude<keyof Calls, "connectNavigationEvents">;

/** Navigation calls, each beside its action form: `navigateToHome` and `navigateToHomeAction`. */
export type BaseNavigationActions<Names extends NavigateName> = Pick<Calls, Names> & {
  /**
   * The action takes the same request type as its call, so the two can't drift apart.
   */
  readonly [Name in Names as `${Name}Action`]: NavigationActionFactory<Parameters<Calls[Name]>[0]>;
};

export type BaseNavigationBindings = ReturnType<typeof bindBaseNavigation>;

/** Sorts the host's navigation calls by destination. One whose calls are not all offered is absent. */
export function bindBaseNavigation(
  hostRpc: HostRpcService,
  capabilities: Capabilities<typeof BaseNavigationService>,
) {
  const client = createClient(BaseNavigationService, hostRpc, capabilities);
  const { connectNavigationEvents } = client;

  // Names are all or nothing: if the host offers `navigateToLoggedInLogin` but not
  // `navigateToLoggedOutLogin`, `login` is undefined and the offered call isn't exposed either.
  function destination<Names extends NavigateName>(
    ...names: Names[]
  ): BaseNavigationActions<Names> | undefined {
    const members: Record<string, unknown> = {};
    for (const name of names) {
      // The calls take different requests; a parameter of type `never` lets one variable hold
      // whichever of them `name` selects.
      const navigate: ((request: never) => Promise<unknown>) | undefined = client[name];
      if (!navigate) return undefined;
      members[name] = navigate;
      // This key has to match the pattern in `BaseNavigationActions`, because the cast below hides
      // a mismatch from the compiler.
      members[`${name}Action`] = createNavigationAction(navigate);
    }
    // The members were made from `Names`, which the compiler cannot follow.
    return members as BaseNavigationActions<Names>;
  }

  return {
    events: connectNavigationEvents && { connectNavigationEvents },
    editor: destination("navigateToEditor"),
    designViewer: destination("navigateToDesignViewer"),
    loggedInHelp: destination("navigateToLoggedInHelp"),
    loggedOutHelp: destination("navigateToLoggedOutHelp"),
    home: destination("navigateToHome"),
    login: destination("navigateToLoggedInLogin", "navigateToLoggedOutLogin"),
    settings: destination("navigateToSettings"),
    checkout: destination("navigateToCheckout"),
    cart: destination("navigateToCart"),
    invoice: destination("navigateToInvoice"),
    sequenceViewer: destination("navigateToSequenceViewer"),
    websiteDomainSearch: destination("navigateToWebsiteDomainSearch"),
  };
}
