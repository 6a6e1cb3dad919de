import { defineEvent } from "./definition.ts";
import { sanitizeUrl } from "./sanitize_url.ts";

export interface HardwareGpu {
  vram?: number;
  model?: string;
}

export interface HardwareInfo {
  gpus: readonly HardwareGpu[];
  cpuClockSpeed?: number;
  cpuLogicalCores?: number;
  cpuPhysicalCores?: number;
  cpuModel?: string;
  motherboardManufacturer?: string;
  motherboardModel?: string;
  totalSystemMemory?: number;
}

interface EventTraceContext {
  appLaunchTraceId?: string;
  screenCreateTraceId?: string;
  screenFocusTraceId?: string;
  pageLoadTraceId?: string;
}

interface UserOperationRecord {
  name: string;
  timestamp?: number;
  type?: string;
}

export const AppOpenedEvent = defineEvent<{
  hardwareInfo?: HardwareInfo;
  webviewUseragent?: string;
  universalLink?: string;
  webviewVersion?: string;
  webviewPackage?: string;
  duration?: number;
  webviewMajorVersion?: number;
  fromDeeplink?: boolean;
  isFirstLaunch?: boolean;
  appInstanceId?: string;
  appLaunchId?: string;
  traceContext?: EventTraceContext;
}>("app_opened", (props) => ({ ...props, universalLink: sanitizeUrl(props.universalLink) }));

export const AppLaunchedEvent = defineEvent<{
  launchReferrerProperties?: string;
  serverDeterminant?: string;
  serverConnected?: string;
  launchReferrer?: string;
  smartDefaultErrors?: readonly string[];
  launchDuration?: number;
  isFirstLaunch?: boolean;
  hardwareInfo?: HardwareInfo;
  appLaunchId?: string;
  traceContext?: EventTraceContext;
  startState?: string;
  startReason?: string;
}>("app_launched");

export const AppClosedEvent = defineEvent<{
  duration?: number;
}>("app_closed");

export const NativeAppCrashedEvent = defineEvent<{
  inForeground?: boolean;
  crashDetails?: string;
  timestamp?: number;
  userOperations?: readonly UserOperationRecord[];
  location?: string;
  navigationCorrelationId?: string;
  designSessionId?: string;
  appLaunchId?: string;
  traceContext?: EventTraceContext;
}>("native_app_crashed");

/** A tab's page process is gone. The name is shared with the mobile applications. */
export const MobileWebviewCrashedEvent = defineEvent<{
  location?: string;
  url?: string;
  applicationState?: string;
  isVisible?: boolean;
  navigationCorrelationId?: string;
  webviewCreatedAt?: number;
  errorDetails?: string;
  timestamp?: number;
  processCrash?: boolean;
  userOperations?: readonly UserOperationRecord[];
  designSessionId?: string;
  designId?: string;
  appLaunchId?: string;
  instanceId?: string;
  isPreloadRelated?: boolean;
  isReloadAfterInvisibleCrash?: boolean;
  msSinceLastBridgeActivity?: number;
  msSinceLastPresentation?: number;
  subpage?: string;
  isLoopRetry?: boolean;
  msSinceLastAppActive?: number;
  msSinceLastAppInactive?: number;
  msSinceLastAppBackground?: number;
  msSinceLastBackgroundMemoryTrim?: number;
  lastUserOperation?: { name: string; msAgo?: number; type?: string };
  traceContext?: EventTraceContext;
}>("mobile_webview_crashed", (props) => ({ ...props, url: sanitizeUrl(props.url) }));
