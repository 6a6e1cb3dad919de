import * as Proto from "#base/proto/proto.ts";
import {
  declareHostService,
  declareService,
  Empty,
  optionalMethod,
  requiredMethod,
  unservedMethod,
} from "../declaration.ts";

export enum DownloadFileErrorCode {
  UNKNOWN_DOWNLOAD_FILE_ERROR = 1,
  INVALID_URL_ERROR,
  UNSAFE_URL_ERROR,
  INVALID_TOKEN_ERROR,
  INVALID_BLOB_ERROR,
}
export const DownloadFileErrorCodeUtil = Proto.createEnumUtil(DownloadFileErrorCode);

export enum GenerateDownloadUrlErrorCode {
  UNKNOWN_ERROR = 1,
  INVALID_TOKEN_ERROR,
}
export const GenerateDownloadUrlErrorCodeUtil = Proto.createEnumUtil(GenerateDownloadUrlErrorCode);

export enum ShowInFileManagerErrorCode {
  DOWNLOAD_FAILED = 1,
  DOWNLOAD_INCOMPLETE,
  DOWNLOAD_NOT_FOUND,
  FILE_NOT_FOUND,
  UNKNOWN,
}
export const ShowInFileManagerErrorCodeUtil = Proto.createEnumUtil(ShowInFileManagerErrorCode, {
  numbers: [5, 1, 2, 3, 4],
});

export enum FileManagerName {
  FINDER = 1,
  EXPLORER,
}
export const FileManagerNameUtil = Proto.createEnumUtil(FileManagerName);

/** Every case but "IN_PROGRESS" is final. */
export const DownloadStatus = Proto.createOneof("type", () => {
  const common = { id: Proto.requiredString(1) };
  return [
    { type: Proto.constantString(2, "SUCCESS"), ...common },
    { type: Proto.constantString(3, "IN_PROGRESS"), ...common },
    { type: Proto.constantString(4, "FAILED"), ...common, message: Proto.requiredString(27) },
    { type: Proto.constantString(5, "NOT_FOUND"), ...common },
    { type: Proto.constantString(6, "CANCELLED"), ...common },
  ];
});
export type DownloadStatus = Proto.Infer<typeof DownloadStatus>;

export const DownloadUrlRequest = Proto.createMessage(() => ({ url: Proto.requiredString(1) }));
export type DownloadUrlRequest = Proto.Infer<typeof DownloadUrlRequest>;

/** Names a file that the host holds, such as the result of a local export. */
export const DownloadTokenRequest = Proto.createMessage(() => ({ token: Proto.requiredString(1) }));
export type DownloadTokenRequest = Proto.Infer<typeof DownloadTokenRequest>;

/** `data` holds the file's bytes in base 64. */
export const DownloadFileByBlobRequest = Proto.createMessage(() => ({
  data: Proto.requiredString(1),
  mimeType: Proto.requiredString(2),
  fileName: Proto.requiredString(3),
}));
export type DownloadFileByBlobRequest = Proto.Infer<typeof DownloadFileByBlobRequest>;

export const DownloadFileResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT"), id: Proto.optionalString(1) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, DownloadFileErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type DownloadFileResponse = Proto.Infer<typeof DownloadFileResponse>;

export const GenerateDownloadUrlResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT"), url: Proto.requiredString(1) },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, GenerateDownloadUrlErrorCodeUtil),
    message: Proto.requiredString(2),
  },
]);
export type GenerateDownloadUrlResponse = Proto.Infer<typeof GenerateDownloadUrlResponse>;

export const ShowInFileManagerRequest = Proto.createMessage(() => ({ id: Proto.requiredString(1) }));
export type ShowInFileManagerRequest = Proto.Infer<typeof ShowInFileManagerRequest>;

export const ShowInFileManagerResponse = Proto.createOneof("type", () => [
  { type: Proto.constantString(1, "RESULT") },
  {
    type: Proto.constantString(2, "ERROR"),
    code: Proto.requiredStringEnum(1, ShowInFileManagerErrorCodeUtil),
    message: Proto.optionalString(2),
  },
]);
export type ShowInFileManagerResponse = Proto.Infer<typeof ShowInFileManagerResponse>;

/** Names a download or a batch of them. */
export const DownloadStatusRequest = Proto.createMessage(() => ({ requestId: Proto.requiredString(1) }));
export type DownloadStatusRequest = Proto.Infer<typeof DownloadStatusRequest>;

export const DownloadStatusResponse = Proto.createMessage(() => ({
  status: Proto.requiredObject(1, DownloadStatus),
}));
export type DownloadStatusResponse = Proto.Infer<typeof DownloadStatusResponse>;

export const GetFileManagerNameResponse = Proto.createMessage(() => ({
  name: Proto.requiredStringEnum(1, FileManagerNameUtil),
}));
export type GetFileManagerNameResponse = Proto.Infer<typeof GetFileManagerNameResponse>;

export const StartBatchDownloadRequest = Proto.createMessage(() => ({ urls: Proto.repeatedString(1) }));
export type StartBatchDownloadRequest = Proto.Infer<typeof StartBatchDownloadRequest>;

export const BatchDownloadResponse = Proto.createMessage(() => ({
  requestId: Proto.requiredString(1),
  statuses: Proto.repeatedObject(2, DownloadStatus),
}));
export type BatchDownloadResponse = Proto.Infer<typeof BatchDownloadResponse>;

/** Saves files on the user's computer, and reports how that is going. */
export const DownloadService = declareHostService(
  "DownloadService",
  { key: "download", tag: 41 },
  {
    downloadFileByUrl: requiredMethod(2, DownloadUrlRequest, DownloadFileResponse),
    downloadFileByToken: optionalMethod(3, DownloadTokenRequest, DownloadFileResponse),
    generateDownloadUrl: optionalMethod(4, DownloadTokenRequest, GenerateDownloadUrlResponse),
    getDownloadByUrlStatus: optionalMethod(5, DownloadStatusRequest, DownloadStatusResponse),
    startDownloadByUrl: optionalMethod(6, DownloadUrlRequest, DownloadStatusResponse),
    downloadFileByBlob: optionalMethod(7, DownloadFileByBlobRequest, DownloadFileResponse),
    getFileManagerName: optionalMethod(8, Empty, GetFileManagerNameResponse),
    showInFileManager: optionalMethod(9, ShowInFileManagerRequest, ShowInFileManagerResponse),
    getDownloadRecords: unservedMethod(10),
    startBatchDownload: optionalMethod(11, StartBatchDownloadRequest, BatchDownloadResponse),
    getBatchDownloadStatus: optionalMethod(12, DownloadStatusRequest, BatchDownloadResponse),
  },
);

/** Served by the window chrome, which holds the list of recent downloads. */
export const GuestDownloadService = declareService("GuestDownloadService", {
  showDownloads: requiredMethod(2, Empty, Empty),
});
