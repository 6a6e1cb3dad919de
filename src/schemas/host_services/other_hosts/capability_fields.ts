import * as Proto from "#base/proto/proto.ts";
import { HostPermissionsService } from "./host_permissions.ts";
import { TelemetryService } from "./telemetry.ts";

const ApiPluginRequest = Proto.createMessage(() => ({
  pluginName: Proto.requiredString(1, "PelkoApiService"),
  request: Proto.requiredString(2, "request"),
  requestV2: Proto.optionalString(3),
}));

type MethodTags = Readonly<Record<string, number>>;

function record(
  tag: number,
  { required = {}, optional = {} }: { required?: MethodTags; optional?: MethodTags },
  nameField = "serviceName",
) {
  const capabilities = Proto.createMessage(() => {
    const fields: Record<string, Proto.Field> = { [nameField]: Proto.requiredString(1) };
    for (const [name, methodTag] of Object.entries(required)) fields[name] = Proto.requiredString(methodTag);
    for (const [name, methodTag] of Object.entries(optional)) fields[name] = Proto.optionalString(methodTag);
    return fields;
  });
  return Proto.optionalObject<object>(tag, capabilities);
}

/** The fields of `HostCapabilities` that only other hosts of the service's pages fill in. */
export const otherHostsCapabilityFields = () => ({
  accessibility: record(86, {
    required: { setTextSizeSettings: 2 },
    optional: {
      connectAutoPlayVideosSettings: 3,
      connectReduceMotionSettings: 4,
      watchIncreaseContrastSettings: 5,
      watchCaptionsSettings: 6,
    },
  }),
  alipayPayment: record(50, {
    required: { processPayment: 2 },
    optional: { processRecurringPayment: 3, processRecurringSignOnly: 4 },
  }),
  appsflyer: record(46, { required: { readProperties: 2, trackEvent: 3 } }),
  assetFetcher: record(
    13,
    { required: { fetchImage: 2 }, optional: { fetchImageWithLocalMediaKey: 3 } },
    "pluginName",
  ),
  authHttp: record(30, { required: { post: 2 } }),
  blobStorage: record(44, {
    required: { putBlob: 2, getBlob: 3, deleteBlob: 4 },
    optional: { getBlobV2: 5, putBlobV2: 6 },
  }),
  buttonHost: record(78, { required: { pollButtonPress: 2, cancelPollButtonPress: 3 } }),
  camera: record(21, { optional: { takePicture: 2, getCapabilities: 3, captureMedia: 5 } }),
  castSetup: record(96, {
    required: {
      connectToDevice: 2,
      disconnectFromDevice: 3,
      getDeviceState: 4,
      fetchWifiNetworks: 5,
      submitNetworkConfig: 6,
      completeSetup: 7,
      getHardwareInfo: 8,
      identifyDevice: 9,
      getSavedWifiNetworks: 10,
      writeVolumeConfig: 11,
      fetchPairingKey: 12,
      controlProvisioningState: 13,
      forgetSavedWifiNetwork: 14,
      resetNetworkConfiguration: 15,
      getEthernetConfig: 16,
      getWifiIpConfig: 17,
      startScanForDevices: 18,
      pollScanForDevices: 19,
      stopScanForDevices: 20,
    },
  }),
  cellular: record(73, {
    required: { getEncryptedPhoneNumber: 2 },
    optional: { getCellularCapabilities: 3, checkHuaweiOneclickLoginAvailability: 4 },
  }),
  clipboard: record(88, { optional: { getClipboardItems: 2, setClipboardItems: 3 } }),
  credentials: record(80, {
    required: { isPublicKeyCredentialAvailable: 2, createPublicKeyCredential: 3, getPublicKeyCredential: 4 },
    optional: { isPasskeyAutofillAvailable: 5 },
  }),
  crossDeviceTransfer: record(92, { optional: { transferAsset: 2 } }),
  drawing: record(72, {
    required: { getDrawingCapabilities: 2, setStrokeTool: 3, unsetStrokeTool: 4, pollDrawingStrokes: 5 },
    optional: { cancelStroke: 6, notifyStrokePersistable: 7, confirmStroke: 8 },
  }),
  drawingShortcut: record(77, { required: { pollDrawingShortcut: 2 } }),
  editorPreload: record(93, {
    required: { preloadShell: 2, clearPreload: 3, getNavigationData: 4, setNavigationData: 5 },
  }),
  exportSession: record(102, {
    required: { notifyExportStarted: 2, notifyExportEnded: 3 },
    optional: { notifyExportAlive: 4 },
  }),
  eyedropper: record(39, {
    required: { startColorPicking: 2, getColorPickingStatus: 3 },
    optional: { startRealTimeColorPicking: 4 },
  }),
  filePicker: record(103, { required: { openFilePicker: 2, releasePickedFiles: 3 } }),
  getuiAnalytics: record(71, { required: { track: 2 }, optional: { notifyAccountEligibility: 3 } }),
  haptics: record(48, { optional: { playHapticFeedback: 2, playHapticPattern: 3 } }),
  hardwareInformation: record(91, {
    optional: {
      getMemoryTotal: 2,
      getMemoryAvailable: 3,
      getCpuInformation: 4,
      getStorageAvailable: 5,
      getGpuInformation: 7,
      getDeviceModel: 8,
      getSocInformation: 9,
      getMediaCodecCapabilities: 10,
      getOsInformation: 11,
    },
  }),
  hostAuth: record(54, { required: { authorize: 2, getHostAuthCapabilities: 3 } }),
  hostPermissions: Proto.optionalObject(HostPermissionsService.tag, HostPermissionsService.capabilities),
  http: Proto.optionalObject(2, ApiPluginRequest),
  inAppPayment: record(3, { required: { processPayment: 2 } }),
  keyboardFocus: record(95, { required: { requestKeyboardFocus: 2 } }),
  localMediaBrowser: record(20, {
    required: { getLocalMedia: 2 },
    optional: {
      getLocalFolders: 3,
      openPermissionSettings: 4,
      openMediaPicker: 5,
      getCapabilities: 6,
      getLocalMediaByUri: 7,
    },
  }),
  localMediaProcessing: record(90, {
    required: { transformVideo: 2 },
    optional: { cleanupProcessedMedia: 3 },
  }),
  localVideoComposition: record(84, { optional: { generateSpritesheet: 2 } }),
  localVideoPlayback: record(89, {
    required: {
      initializePlayer: 2,
      updateDocument: 3,
      updatePlayerBounds: 4,
      showPlayer: 5,
      hidePlayer: 6,
      destroyPlayer: 7,
      getLatestFrame: 8,
    },
    optional: {
      connectOnStateChange: 10,
      prefetchMediaAssets: 11,
      play: 12,
      pause: 13,
      seekToTime: 14,
      getPlaybackCapabilities: 15,
      connectOnCurrentPlaybackTimeUpdate: 16,
      checkNveDocumentSupport: 17,
      setMuted: 18,
      connectNativeCanvas: 19,
      connectOnPerformanceStatsUpdate: 20,
    },
  }),
  locale: record(74, { required: { setLocale: 2 }, optional: { getDeviceLocale: 3 } }),
  nativeCanvas: record(105, {
    required: {
      checkNveDocumentSupport: 2,
      initialize: 3,
      updateDocument: 4,
      updateBounds: 5,
      show: 6,
      hide: 7,
      destroy: 8,
      play: 9,
      pause: 10,
      seekToTime: 11,
    },
    optional: {
      scrubToTime: 12,
      connectOnPlaybackStateChange: 13,
      connectOnCurrentPlaybackTimeUpdate: 14,
      connectCanvasEditingBridge: 15,
      setMuted: 16,
      setVolume: 17,
      getCanvasCapabilities: 18,
    },
  }),
  nativePartnershipConfig: record(37, { required: { getPartnershipConfig: 2 } }),
  nativePublish: record(5, {
    required: { getPublishCapabilities: 2, publish: 3 },
    optional: {
      publishUrl: 4,
      openInDefaultAppCapabilities: 5,
      openInDefaultApp: 6,
      launchShareSheet: 7,
      shareUrl: 8,
    },
  }),
  nativeRequestRiskScoring: record(100, { required: { getCastleToken: 2 } }),
  navigationNotification: record(87, { optional: { connectNavigationNotification: 2 } }),
  networkInformation: record(75, {
    optional: {
      getMetrics: 2,
      watchMetrics: 6,
      watchLowDataModeSetting: 3,
      watchNetworkType: 4,
      getNetworkType: 7,
      watchNetworkType2: 5,
    },
  }),
  oauth: record(7, { required: { requestPermissions: 2 } }),
  orientation: record(53, {
    required: { pollDeviceOrientationChangeStatus: 2, getDeviceOrientation: 3, setAppOrientation: 4 },
  }),
  power: record(76, {
    optional: {
      getBatteryState: 2,
      isPowerSavingEnabled: 3,
      isDeviceSeverelyThermallyThrottled: 4,
      watchLowPowerModeSetting: 5,
    },
  }),
  printWithLocalPrinter: record(94, { required: { requestPrintWithLocalPrinter: 2 } }),
  remoteAsset: record(8, {
    required: { download: 2 },
    optional: { upload: 3, downloadBlob: 4, downloadBlobV2: 5, createUploadUrl: 6, downloadV2: 7 },
  }),
  screenshot: record(42, { required: { startObservingScreenshots: 2, getScreenshotStatus: 3 } }),
  secureStorage: record(99, {
    required: { isSecureStorageAvailable: 2, getItem: 3, setItem: 4, removeItem: 5 },
  }),
  statusBar: record(15, { required: { setStatusBarContentColour: 2 } }),
  telemetry: Proto.optionalObject(TelemetryService.tag, TelemetryService.capabilities),
  templateEngine: record(98, { required: { describeDocument: 2 }, optional: { hydrateDocument: 3 } }),
  tovrinHomeMode: record(101, { required: { applyMode: 2 } }),
  videoDatabase: record(
    14,
    {
      required: { insertVideo: 2, getVideo: 4, getVideoBatch: 5 },
      optional: { importVideo: 6, findVideosByIds: 7 },
    },
    "pluginName",
  ),
  videoPlayback: record(65, {
    required: {
      createPlaybackSession2: 7,
      destroyPlaybackSession: 3,
      seekToTime: 4,
      updatePlaybackSession: 8,
    },
    optional: { prefetchMediaAssets: 9 },
  }),
  wakeLock: record(64, { required: { toggleWakeLock: 2 } }),
  wechatPayment: record(52, {
    required: { processPayment: 2 },
    optional: { processRecurringPayment: 3, processRecurringSignOnly: 4 },
  }),
});
