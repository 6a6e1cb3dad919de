/*
 * Answers requests for two kinds of address: the upload address itself, and that address followed
 * by a recording's id. A request is routed by method and address to storing, serving or a bare
 * preflight answer. Refusals and thrown errors become JSON answers, and whatever comes out then
 * gets its CORS headers and the session id in one place. The endpoint keeps no state of its own:
 * the id returned for an upload is the storage's file token, and a later GET finds the file by it.
 */
import { openAsBlob } from "node:fs";
import { stat } from "node:fs/promises";
import { STATUS_CODES } from "node:http";
import { uuidV4 } from "#base/ids.ts";
import type { RemoteRoutes } from "#main/foundation/routes/remote_routes.ts";
import type { TemporaryFileStorage } from "#main/foundation/temporary_file_storage.ts";
import { RecordingUploadResponse } from "#schemas/host_services/recording/recording_controls.ts";
import type { ErrorService } from "#services/errors/error_service.ts";
import { corsHeaders, initiatorOf, isLocalPageOrigin, type SchemeRequest } from "./cross_origin.ts";

interface Collaborators {
  errorService: Pick<ErrorService, "errorException">;
  logInfo(message: string): void;
  recordingApiAuthToken: string;
  remoteRoutes: Pick<RemoteRoutes, "isServiceUrl">;
  /**
   * Compared whole for uploads and used as a prefix, with a slash added, for fetching, so it has
   * to come without a trailing slash.
   */
  saveRecordingUrl: string;
  /**
   * Read anew for each answer, because the value behind it changes whenever a studio opens or
   * closes.
   */
  studio: { readonly recordingSessionId: string };
  temporaryFileStorage: Pick<
    TemporaryFileStorage,
    "getFileMeta" | "getFiles" | "markFetched" | "putFile" | "removeFile" | "whenReady"
  >;
}

/**
 * Matched against the whole header, so a type with parameters, such as video/webm;codecs=vp9, is
 * answered with 415.
 */
const ACCEPTED_TYPES = ["video/x-matroska", "video/webm"];
/**
 * Checks only the length and the characters: 36 hex digits or hyphens, as in a written UUID. The
 * anchors keep out a further path segment or a query. Whether such a recording exists is for the
 * storage to tell.
 */
const RECORDING_ID = /^[0-9a-f-]{36}$/i;

/**
 * Carries a recording between two pages that have no files: mission control posts it with this run's token,
 * and the service's editor fetches it by its id.
 */
export class RecordingEndpoint {
  constructor(private readonly deps: Collaborators) {}

  /** Never fails: whatever goes wrong is an answer too. */
  async handleRecordingRequest(request: SchemeRequest): Promise<Response> {
    // Since route is async, a throw before its first await also arrives here as a rejection, so
    // one catch covers storing, serving and refusing.
    const response = await this.route(request).catch((error) => this.fail(request, error));
    const headers = {
      ...this.corsHeadersFor(request),
      "X-Recording-SessionId": this.deps.studio.recordingSessionId,
    };
    // Set on the finished response, so that a 401 or a 500 carries these headers just as a served
    // recording does.
    for (const [name, value] of Object.entries(headers)) response.headers.set(name, value);
    return response;
  }

  private async route(request: SchemeRequest): Promise<Response> {
    const { method, url } = request;
    // The whole address has to match: with a query added it is no upload address, and a POST to it
    // ends as a 404.
    const isUploadUrl = url === this.deps.saveRecordingUrl;
    const recordingId = this.recordingIdIn(url);
    if (method === "POST" && isUploadUrl) return this.save(request);
    if (method === "GET" && recordingId) return this.serve(request, recordingId);
    // A 204 must have a null body, or the Response constructor throws. The headers that a
    // preflight asks about are added by handleRecordingRequest.
    if (method === "OPTIONS" && (isUploadUrl || recordingId)) return new Response(null, { status: 204 });

    this.log(request, "not found");
    return this.refuse(request, 404, `The requested resource '${url}' was not found on this server.`);
  }

  private async save(request: SchemeRequest): Promise<Response> {
    this.log(request, "save recording");
    // Checked before the body is read, so a refused upload leaves no file. A missing header is
    // null, which equals no string.
    if (request.headers.get("Authorization") !== `Bearer ${this.deps.recordingApiAuthToken}`) {
      this.log(request, "unauthorized");
      return this.refuse(request, 401, "Invalid auth token");
    }
    // A missing header becomes an empty string, which is not in the list and so ends as a 415 like
    // any other type.
    const type = request.headers.get("Content-Type") ?? "";
    if (!ACCEPTED_TYPES.includes(type)) {
      this.log(request, "invalid content-type header");
      // With the two types above this reads: 'video/x-matroska', or 'video/webm'.
      const accepted = ACCEPTED_TYPES.map((each) => `'${each}'`).join(", or ");
      return this.refuse(request, 415, `Content-Type '${type}' is not supported. Expected ${accepted}`);
    }
    // Two cases end as "empty": no body at all, which gives null here, and a stream without a
    // single byte, for which store gives undefined.
    const recordingId = request.body && (await this.store(request.body));
    if (!recordingId) {
      this.log(request, "invalid request body");
      return this.refuse(request, 400, "Request body is empty");
    }

    this.log(request, "saved recording");
    return Response.json(RecordingUploadResponse.serialize({ recordingId }), { statusText: "OK" });
  }

  /** Gives nothing for a stream that turns out to be empty. */
  private async store(body: AsyncIterable<Uint8Array>): Promise<string | undefined> {
    const { temporaryFileStorage } = this.deps;
    // The fresh UUID only names the file. What identifies it from here on is the token that
    // putFile returns.
    const fileToken = await temporaryFileStorage.putFile(uuidV4(), body);
    const file = temporaryFileStorage.getFileMeta(fileToken);
    // A stream does not tell its length beforehand, so it is written first and measured on disk. A
    // file of 0 bytes, or one without metadata, is removed again.
    if (file && (await stat(file.path)).size > 0) return fileToken;
    await temporaryFileStorage.removeFile(fileToken);
    return undefined;
  }

  private async serve(request: SchemeRequest, recordingId: string): Promise<Response> {
    this.log(request, "get recording");
    const origin = initiatorOf(request);
    // Decided before the storage is asked, so another origin gets the same 403 whether or not the
    // recording exists.
    if (!this.isServiceOrigin(origin)) {
      this.log(request, `forbidden (initiatorOrigin: ${origin})`);
      return this.refuse(request, 403, "Requests must originate from the trusted Pelko app origin.");
    }
    const { errorService, temporaryFileStorage } = this.deps;
    // A restored tab may ask for an earlier run's recording as soon as the application has started.
    await temporaryFileStorage.whenReady();
    const file = temporaryFileStorage.getFileMeta(recordingId);
    if (!file) {
      this.log(request, "recording not found");
      await this.logStoredFiles();
      return this.refuse(request, 404, `The requested recording file '${recordingId}' was not found.`);
    }

    // A failure to note the fetch is reported but does not keep the recording from being sent.
    await temporaryFileStorage.markFetched(recordingId).catch((error) => errorService.errorException(error));
    // If the storage knows the file but it is gone from disk, this rejects, and the answer is a
    // 500 rather than a 404.
    const { birthtime } = await stat(file.path);
    this.log(request, `retrieved recording ${file.path}`);
    this.log(request, `recording file created timestamp ${birthtime.toISOString()}`);
    // The blob is read as it is sent: a long recording is about a gigabyte.
    return new Response(await openAsBlob(file.path), {
      statusText: "OK",
      headers: { "Content-Type": "video/webm", "X-Recording-Filename": birthtime.toISOString() },
    });
  }

  private async logStoredFiles(): Promise<void> {
    // Only a help in reading the log, which must not change the answer.
    const files = await this.deps.temporaryFileStorage.getFiles().catch(() => []);
    // JSON.stringify drops undefined members, so a file without a token gets a visible
    // placeholder.
    const listed = files.map(({ fileName, fileToken }) => ({
      id: fileToken ?? "__undefined__",
      name: fileName,
    }));
    this.deps.logInfo(`Files in temporary storage: ${JSON.stringify(listed)}`);
  }

  private fail(request: SchemeRequest, error: unknown): Response {
    this.log(request, `error: ${error}`);
    this.deps.errorService.errorException(error, {
      errorMessagePrefix: "RecordingController.handleRecordingRequest",
      extra: new Map(Object.entries(this.describe(request))),
    });
    // Anything can be thrown, so a value that is no Error is turned into text instead of being
    // asked for a message.
    return this.refuse(request, 500, error instanceof Error ? error.message : `Unknown error: ${error}`);
  }

  /**
   * The status text comes from Node's table, so 415 becomes "Unsupported Media Type" without being
   * spelled out by the callers.
   */
  private refuse(request: SchemeRequest, status: number, reason: string): Response {
    return Response.json({ ...this.describe(request), reason }, { status, statusText: STATUS_CODES[status] });
  }

  private describe({ method, url }: SchemeRequest) {
    return { method, recordingSessionId: this.deps.studio.recordingSessionId, url };
  }

  /** The local pages may upload, and the service's pages may do the fetching. */
  private corsHeadersFor(request: SchemeRequest): Record<string, string> {
    const origin = initiatorOf(request);
    // Only the exact upload address is judged by the local-page rule. Other addresses, unknown
    // ones included, go by the service rule. An origin that fails its rule gets no CORS headers.
    if (request.url === this.deps.saveRecordingUrl)
      return isLocalPageOrigin(origin) ? corsHeaders(request, "POST") : {};
    return this.isServiceOrigin(origin) ? corsHeaders(request, "GET") : {};
  }

  /**
   * A request without a known initiator does not count as the service's.
   */
  private isServiceOrigin(origin: string | undefined): boolean {
    return origin !== undefined && this.deps.remoteRoutes.isServiceUrl(origin);
  }

  private recordingIdIn(url: string): string | undefined {
    // The slash belongs to the prefix, so the bare upload address yields no id. The slice means
    // something only if the address starts with the prefix, which is why both are tested together
    // below.
    const prefix = `${this.deps.saveRecordingUrl}/`;
    const id = url.slice(prefix.length);
    return url.startsWith(prefix) && RECORDING_ID.test(id) ? id : undefined;
  }

  private log({ method, url }: SchemeRequest, outcome: string): void {
    this.deps.logInfo(`${method} ${url} ${outcome}`);
  }
}
