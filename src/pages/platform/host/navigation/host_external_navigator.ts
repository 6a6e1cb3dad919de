/*
 * Sends requests to open external addresses to the host and adds to each result that the
 * navigation wasn't blocked. The older call is there on every instance, while the V2 call exists
 * only if the client has it.
 */
import {
  type ExternalNavigationService,
  type ExternalNavigationTarget,
  type ExternalNavigationTargetV2,
  NavigateToExternalUriRequest,
  NavigateToExternalUriV2Request,
  type NavigateToExternalUriV2Response,
} from "#schemas/host_services/navigation/external_navigation.ts";
import type { Client } from "#services/host_rpc/client.ts";
import { createNavigationAction } from "./create_navigation_action.ts";

export interface ExternalUriRequest<Target = ExternalNavigationTarget> {
  url: URL;
  /** Embedded, unless given. */
  target?: Target;
}

/** Only a browser blocks a navigation. The host is never known to. */
const NOT_BLOCKED = { navigationWasBlocked: false };

/** Has the host open addresses outside the web service. */
export class HostExternalNavigator {
  /**
   * Undefined when the host doesn't offer it, so callers test for it before use.
   */
  readonly navigateToExternalUriV2?: (
    request: ExternalUriRequest<ExternalNavigationTargetV2>,
  ) => Promise<NavigateToExternalUriV2Response & typeof NOT_BLOCKED>;
  /**
   * The arrow function looks up `this` only when the action is followed. Since the request has no
   * `path`, the action's `url` is undefined.
   */
  readonly navigateToExternalUriAction = createNavigationAction((request: ExternalUriRequest) =>
    this.navigateToExternalUri(request),
  );

  constructor(private readonly client: Client<typeof ExternalNavigationService>) {
    const { navigateToExternalUriV2: navigate } = client;
    // The spread of `NOT_BLOCKED` comes last, so its value wins over a field of that name in the
    // host's answer.
    this.navigateToExternalUriV2 =
      navigate &&
      (async ({ url, target }) => ({
        ...(await navigate(NavigateToExternalUriV2Request.create({ uri: url.href, target }))),
        ...NOT_BLOCKED,
      }));
  }

  async navigateToExternalUri({ url, target }: ExternalUriRequest): Promise<typeof NOT_BLOCKED> {
    // A rejected host call is passed on to the caller; the result below is reached only after
    // success.
    await this.client.navigateToExternalUri(NavigateToExternalUriRequest.create({ uri: url.href, target }));
    return NOT_BLOCKED;
  }
}
