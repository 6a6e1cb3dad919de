import { defineEvent } from "./definition.ts";

export interface InterfaceScaleInfo {
  scaleFrom: number;
  scaleTo: number;
}

export const DesktopAppActionInteractedEvent = defineEvent<{
  action: string;
  triggeredBy?: string;
  tabIds?: readonly string[];
  interfaceScaleInfo?: InterfaceScaleInfo;
}>("desktop_app_action_interacted");

export const InterfaceScaleChangedEvent = defineEvent<InterfaceScaleInfo>("interface_scale_changed");

export const DesktopAppTrayInteractedEvent = defineEvent<{
  action: "new_recording" | "new_design" | "open";
}>("desktop_app_tray_interacted");

export const AppStoreReviewPromptShownEvent = defineEvent<{
  source?: string;
  analyticsCorrelationId?: string;
}>("app_store_review_prompt_shown");

export const OpenFileWithPelkoTriggeredEvent = defineEvent<{
  fileType?: string;
}>("open_file_with_pelko_triggered");

export const ResetAppDataTriggeredEvent = defineEvent("reset_app_data_triggered");

export const HardwareAccelerationToggledEvent = defineEvent<{
  isEnabled: boolean;
}>("hardware_acceleration_toggled");

export const SafeStorageAccessDeniedEvent = defineEvent<{
  accessedPreviously: boolean;
}>("safe_storage_access_denied");

export const NotificationCenterReadEvent = defineEvent<{
  page?: string;
  notificationId?: string;
  notificationType?: string;
  triggeringUserId?: string;
}>("notification_center_read");

export const NotificationCenterClickedEvent = defineEvent<{
  page?: string;
  action?: string;
  notificationId?: string;
  notificationType?: string;
  notificationGroupIds?: readonly string[];
  groupCloseSource?: string;
  triggeringUserId?: string;
  notificationActionedCount?: number;
}>("notification_center_clicked");
