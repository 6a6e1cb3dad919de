// This module reaches every format of the bridge. Pages don't import it: see `createCapabilitiesMessage`.
import type * as Proto from "#base/proto/proto.ts";
import { AppChromeService } from "../app/app_chrome.ts";
import { AppHostService } from "../app/app_host.ts";
import type { Server } from "../declaration.ts";
import { BaseNavigationService } from "../navigation/base_navigation.ts";
import { ExternalNavigationService } from "../navigation/external_navigation.ts";
import { TabManagementService } from "../tabs/tab_management.ts";
import { createCapabilitiesMessage, declareHostCapabilitiesService } from "./capabilities_service.ts";
import { foreignCapabilityFields } from "./foreign_capabilities.ts";

/** Every service that this host can offer a page. */
export const HOST_SERVICES = [
  AppChromeService,
  AppHostService,
  BaseNavigationService,
  ExternalNavigationService,
  TabManagementService,
] as const;

/** The servers that one page is offered, under the keys of their services. */
export type HostServiceServers = {
  readonly [S in (typeof HOST_SERVICES)[number] as S["key"]]?: Server<S>;
} & { readonly appHost: Server<typeof AppHostService> };

export const HostCapabilities = createCapabilitiesMessage(HOST_SERVICES, foreignCapabilityFields);
export type HostCapabilities = Proto.Infer<typeof HostCapabilities>;

export const HostCapabilitiesService = declareHostCapabilitiesService(HostCapabilities);
