import { action, observableRef } from "mobx";
import { makeObservable } from "#base/observable/make_observable.ts";
import type { HttpClientConfig } from "#schemas/bootstrap/http_client_config.ts";
import type { EngineResponse } from "./engine.ts";
import { RequestHeader } from "./header_names.ts";

/** What the service sends in place of a token that it withdraws. */
const CLEARED = "!";

/** Who is asking, as told to the service with every request. Several clients may share one store. */
export class ClientContextStore {
  authToken: string | undefined;
  authzToken: string | undefined;
  readonly analyticsContext: string | undefined;
  readonly activeUserToken: string | undefined;
  readonly userRestriction: string | undefined;
  readonly brandRestriction: string | undefined;
  readonly localeRestriction: string | undefined;
  readonly app: string | undefined;
  readonly buildName: string | undefined;
  readonly buildSha: string | undefined;

  constructor(config: Partial<HttpClientConfig> = {}) {
    this.authToken = config.authToken;
    this.authzToken = config.authzToken;
    this.analyticsContext = config.analyticsContext;
    this.activeUserToken = config.activeUserToken;
    this.userRestriction = config.userRestriction;
    this.brandRestriction = config.brandRestriction;
    this.localeRestriction = config.localeRestriction;
    this.app = config.app;
    this.buildName = config.buildName;
    this.buildSha = config.buildSha;
    makeObservable(this, { authToken: observableRef, authzToken: observableRef, refreshHeaders: action });
  }

  /** Takes over the tokens that a successful response renews or withdraws. */
  refreshHeaders(response: EngineResponse): void {
    this.authToken = renewed(this.authToken, response.getResponseHeader(RequestHeader.AUTH));
    this.authzToken = renewed(this.authzToken, response.getResponseHeader(RequestHeader.AUTHZ));
  }
}

function renewed(current: string | undefined, header: string | null | undefined): string | undefined {
  return header === CLEARED ? undefined : (header ?? current);
}
